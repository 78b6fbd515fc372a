/*
 * Reads the selection flags of a prize and draws prizes of crystals or keys from award points.
 */
#include "common/player/rewards/VictoryPrize.h"

#include <algorithm>

#include "base/Records.h"
#include "common/equipment/BaseEquipment.h"
#include "common/player/MainConstants.h"
#include "common/player/goods/ECurrency.h"
#include "common/util/Util.h"

namespace Trelvane::Common
{
    RECORDS(VictoryPrize)

    VictoryPrize::VictoryPrize(Ref<BaseEquipment> piece, int count) : AnyItem(std::move(piece))
    {
        // The base takes the piece alone, so the count is set afterwards.
        Count = count;
    }

    bool VictoryPrize::IsSelected() const
    {
        // Tests one flag, whatever other bits are set beside it.
        return (ToNumber(Selected) & ToNumber(EPrizeSelection::Selected)) != 0;
    }

    bool VictoryPrize::IsOne() const
    {
        return (ToNumber(Selected) & ToNumber(EPrizeSelection::One)) != 0;
    }

    VictoryPrize VictoryPrize::CrystalsOrKeys(int cp)
    {
        const auto currency = Util::Rand(10) < 8 ? ECurrency::Crystal : ECurrency::Keys;
        const int rate = MainConstants::GetGoldCost(currency);
        // The division rounds down: 10 points at a rate of 3 give 20 / 3 = 6. A result of 0 is
        // raised to 1, and a rate of 0 gives 1 without dividing.
        return {currency, rate == 0 ? 1 : std::max(1, 2 * cp / rate)};
    }
}
