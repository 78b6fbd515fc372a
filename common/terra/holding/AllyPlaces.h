#pragma once

namespace Trelvane::Common
{
    struct PlayerAllies;
    struct PlayerAlly;

    // Those who fight without standing in a line make way for who stands in one.
    namespace AllyPlaces
    {
        bool HasLine(const PlayerAllies& allies, const PlayerAlly& ally); // that is open: an outpost may have fallen
        int CountInWay(const PlayerAllies& allies);
        void MakeWay(PlayerAllies& allies, int places);
    }
}
