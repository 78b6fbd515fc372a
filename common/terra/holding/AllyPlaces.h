#pragma once

namespace Trelvane::Common
{
    struct PlayerAllies;

    // Those who fight without standing in a line make way for who stands in one.
    namespace AllyPlaces
    {
        int CountInWay(const PlayerAllies& allies);
        void MakeWay(PlayerAllies& allies, int places);
    }
}
