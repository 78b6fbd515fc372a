#pragma once

#include "client/battle/bosses/BaseBoss.h"
#include "platform/maths/Vector3.h"

namespace Trelvane::Client
{
    struct TerraDataBehaviour;

    // A beast of prey, the enemy of everybody. It wanders over its terra, moves on to another every five minutes, and
    // runs back to where it came from when it is badly hurt.
    struct BugBossController final : BaseBoss
    {
        static constexpr int TravelSeconds = 300;

        int TravelTimer = TravelSeconds; // seconds since it last moved on

        FIELDS_AFTER(BaseBoss)

        void BrakeRuning() override;

        void OnStart() override;
        void OnFrame() override;

    private:
        Routine Flee();
        Routine TravelAndRoam();
        Routine Travel();

        Vector3 base_;
    };
}
