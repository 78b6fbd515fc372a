#pragma once

#include "common/terra/EMob.h"
#include "server/Outcome.h"
#include "server/Request.h"

namespace Trelvane::Common
{
    struct MapPos;
    struct TerraBoss;
    struct TerrainDataDescription;
}

namespace Trelvane::Server
{
    // What the requests of a battle do to the bosses who hold land.
    namespace Bosses
    {
        // Who fall and leave a chest each.
        constexpr Allowance::Bounds Champions{.InStore = 6, .RefillsIn = 6 * 3600};

        void Tell(Request& request, const Ref<Common::TerraBoss>& boss); // how he stands now
        // Until their next steps the client counts down, from when it gets the map on, also over a lost connection.
        void BeginTimes(Request& request);
        void SetTimes(Request& request); // what is left now
        // The two pirates are one champion, and either may be the last to fall.
        Common::EMob HolderOf(Common::EMob boss);
        // He leaves the map, and his land is nobody's. False for a boss who holds none.
        bool Remove(Request& request, Common::EMob boss);
        // One attacks that cell just now: without a flag to hold it, it falls to him.
        bool AreAttacking(Request& request, const Common::MapPos& cell);
        // His capsule has fallen, and he is shown out. Else they would begin anew when he comes back.
        void EndAttacks(Request& request);
        // The chests that stood in his last world are not in the new one: he gets what was in them.
        void TakeLeftChests(Request& request);
    }
}
