#pragma once

#include "common/terra/ELocation.h"
#include "common/terra/positions/MapPos.h"
#include "roads/ForgeRoad.h"
#include "roads/GameClock.h"

namespace Trelvane::Roads
{
    // Somebody who plays on for days: he taps, drags and waits, earns what the next step costs, and is given nothing.
    class LongPlayRoad : public ForgeRoad
    {
    protected:
        LongPlayRoad();
        void TearDown() override;

        void Begin();
        void Land(Newcomer& player); // behind the story, as soon as he may
        void GoOn(Newcomer& player); // on the land that he has

        static void FlyTo(Newcomer& player, Common::ELocation place); // by the planet's map, which is open
        // The weakest that nobody holds, beside his own; or a stronger one.
        static Common::MapPos NextLand(int stronger = 0);

        void ExpectNoCutClaims() const; // honest play never meets the bounds that are there for cheats

        GameClock Time;
    };

    // What keeps him on his land, one thing at a time: he lands again from the lobby, as soon as he has a life, and
    // mends his capsule by the sign over it. False when there is no need.
    bool HoldOut(Newcomer& player);
}
