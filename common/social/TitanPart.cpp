/*
 * Computes how far a titan's part is and how much a player can deliver to it at once; the delivery
 * itself is not booked here.
 */
#include "common/social/TitanPart.h"

#include <algorithm>

#include "base/Records.h"
#include "common/player/PlayerParams.h"
#include "common/player/goods/AnyItem.h"
#include "common/player/goods/ECurrency.h"

namespace Trelvane::Common
{
    RECORDS(TitanPart)

    TitanPart::TitanPart(Ref<AnyItem> item) : Need(std::move(item)) {}

    const TitanPart& TitanPart::First()
    {
        static const TitanPart part(MakeRef<AnyItem>(ECurrency::Drons, 80));
        return part;
    }

    float TitanPart::GetProgress() const
    {
        // Also keeps the division below from a zero count.
        if (PlayerId.empty() || !Need || Need->Count == 0)
            return 0;
        // With 50 of 200 delivered: 50 * 0.8 / 200 + 0.2 = 0.4.
        return static_cast<float>(Progress) * 0.8f / static_cast<float>(Need->Count) + 0.2f;
    }

    int TitanPart::GetMaxSend() const
    {
        // Rounded down, so a need below 4 allows no delivery.
        return Need ? Need->Count / 4 : 0;
    }

    bool TitanPart::IsCompleted() const
    {
        return Need && Progress >= Need->Count;
    }

    AnyItem TitanPart::GetCanSend(const PlayerParams& pp) const
    {
        if (!Need)
            return {};
        auto send = Need->GetCopy();
        // With 500 owned, 180 of 200 delivered and 50 at most per delivery, 20 remain to send.
        send.Count = std::min({pp.GetCount(*Need), Need->Count - Progress, GetMaxSend()});
        return send;
    }
}
