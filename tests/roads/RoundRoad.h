#pragma once

#include "roads/GameClock.h"
#include "roads/WorldRoad.h"

namespace Trelvane::Roads
{
    // A road that a round of the neighbours' map or of the operations would disturb: one has just begun when it starts,
    // and until the player has gone his way none comes by itself.
    class RoundRoad : public WorldRoad
    {
    protected:
        RoundRoad();
        ~RoundRoad() override;

    private:
        GameClock clock_;
    };
}
