/*
 * Creates a titan's parts and derives its state from them. Progress is not stored: GetCP and
 * ToString compute it anew from the parts through GetProgress.
 */
#include "common/social/Titan.h"

#include <fmt/format.h>

#include "base/Records.h"
#include "common/player/goods/AnyItem.h"
#include "common/player/goods/PlayerCollectionTypes.h"
#include "common/social/requests/TitanCommand.h"
#include "common/util/MathExtensions.h"

namespace Trelvane::Common
{
    RECORDS(Titan, TitanCommand)

    Titan::Titan(ETitan id) : Id(id)
    {
        // Collections are numbered from 1 here, so the twelve parts need collections 1 to 12, one
        // kind each.
        for (int i = 1; i <= PartsCount; ++i)
        {
            const auto collection = static_cast<ECollection>(i);
            const int count = PlayerCollectionTypes::Type(collection).Level == 1 ? 200 : 40;
            Parts.push_back(MakeRef<TitanPart>(MakeRef<AnyItem>(collection, count)));
        }
    }

    float Titan::GetProgress() const
    {
        float sum = 0;
        for (const auto& part : Parts)
            sum += part->GetProgress();
        // The plain average, whatever the sizes of the parts: three of twelve just taken, at 0.2
        // each, give 0.05, which GetCP turns into 2500.
        return Parts.empty() ? 0 : sum / static_cast<float>(Parts.size());
    }

    int Titan::GetCP() const
    {
        return MathExtensions::Round(GetProgress() * TitanCP);
    }

    Ref<TitanPart> Titan::GetPart(std::string_view playerId) const
    {
        // Finished parts are skipped, so a player can go on to another one. An empty id finds a
        // part that nobody has taken.
        for (const auto& part : Parts)
            if (part->PlayerId == playerId && !part->IsCompleted())
                return part;
        return nullptr;
    }

    std::string Titan::ToString() const
    {
        return fmt::format("{0} {1:.0f}", NameOf(Id), GetProgress() * 100);
    }

    std::string TitanCommand::ToString() const
    {
        return fmt::format("{0}-{1}", NameOf(Command), Index);
    }
}
