/*
 * Decides which allies hold an open line and takes fighters without one out of battle. HasLine is
 * the test that both other functions share, so CountInWay gives the most that MakeWay can free.
 */
#include "common/terra/holding/AllyPlaces.h"

#include <algorithm>

#include "common/terra/holding/PlayerAllies.h"

namespace Trelvane::Common
{
    bool AllyPlaces::HasLine(const PlayerAllies& allies, const PlayerAlly& ally)
    {
        return ally.Slot != PlayerAllies::NotInSlot && ally.Slot < allies.Lines;
    }

    int AllyPlaces::CountInWay(const PlayerAllies& allies)
    {
        int count = 0;
        for (const auto& ally : allies.Allies)
            if (!HasLine(allies, *ally))
                count += ally->InBattle;
        return count;
    }

    void AllyPlaces::MakeWay(PlayerAllies& allies, int places)
    {
        for (const auto& ally : allies.Allies)
            if (const int leaving = std::min(places, ally->InBattle); leaving > 0 && !HasLine(allies, *ally))
            {
                // The negative quantity sends them back to the stack.
                ally->MoveToBattle(-leaving);
                places -= leaving;
            }
    }
}
