#include "common/terra/holding/AllyPlaces.h"

#include <algorithm>

#include "common/terra/holding/PlayerAllies.h"

namespace Trelvane::Common
{
    int AllyPlaces::CountInWay(const PlayerAllies& allies)
    {
        int count = 0;
        for (const auto& ally : allies.Allies)
            if (ally->Slot == PlayerAllies::NotInSlot)
                count += ally->InBattle;
        return count;
    }

    void AllyPlaces::MakeWay(PlayerAllies& allies, int places)
    {
        for (const auto& ally : allies.Allies)
            if (const int leaving = std::min(places, ally->InBattle);
                ally->Slot == PlayerAllies::NotInSlot && leaving > 0)
            {
                ally->MoveToBattle(-leaving);
                places -= leaving;
            }
    }
}
