// Gates in fences, and pads that lift whoever waits on them.

#include "client/battle/Arena.h"
#include "client/battle/props/FenceGates.h"
#include "client/battle/props/Lift.h"
#include "platform/navigation/Navigation.h"
#include "platform/objects/Clone.h"
#include "platform/scenes/Templates.h"

namespace Trelvane::Client
{
    struct PassagesTest : Arena
    {
    };

    TEST_F(PassagesTest, ATapLiftsAGateForAWhileAndTwoLeaveItAjar)
    {
        auto& gate = *Clone(Templates::Find("Prefabs/Buildings/Walls/Wall"))->GetComponentBelow<FenceWallController>();
        // Asks for the position anew at each call, since the gate moves between the checks.
        const auto height = [&] { return gate.GetTransform().Position().Y; };
        Wait(0.1f);
        gate.OnClick();
        Wait(4.5f);
        EXPECT_GT(height(), 1.8f);
        // No second tap: it has to come down by itself.
        EXPECT_TRUE(WaitUntil([&] { return height() < 0.1f; }, 8));

        gate.OnClick();
        Wait(0.1f);
        // The second tap comes a tenth of a second after the first, while the gate has hardly
        // begun to move. It must then rest at a quarter of its full height and stay there, instead
        // of closing.
        gate.OnClick();
        Wait(7);
        EXPECT_NEAR(height(), FenceWallController::TargetY / 4, 0.05f);
    }

    TEST_F(PassagesTest, AGateClosesAlsoAfterAWindow)
    {
        auto& wall = *Clone(Templates::Find("Prefabs/Buildings/Walls/Wall"));
        auto& gate = *wall.GetComponentBelow<FenceWallController>();
        Wait(0.1f);
        for (const float opened : {2.0f, 5.5f}) // when it still stands open, and when it is coming down
        {
            gate.OnClick();
            Wait(opened);
            // Switching off the whole wall interrupts the gate in mid-course. After its return
            // nobody taps again, so it must find its own way down.
            wall.SetActive(false);
            Wait(1);
            wall.SetActive(true);
            EXPECT_TRUE(WaitUntil([&] { return gate.GetTransform().Position().Y < 0.1f; }, 8)) << opened;
        }
    }

    TEST_F(PassagesTest, ATapSwitchesAWallOfLight)
    {
        auto& wall =
            *Clone(Templates::Find("Prefabs/Buildings/Walls/DForceField"))->GetComponent<FenceWallForcefield>();
        const auto depth = [&] { return wall.GetObject().Child("Field")->GetTransform().Position().Y; };
        // The same wall serves both rounds: the first tap sinks the field by 4, the second brings
        // it back to 0.
        for (const float expected : {-4.0f, 0.0f})
        {
            Wait(0.2f);
            wall.OnClick();
            Wait(1);
            EXPECT_NEAR(depth(), expected, 0.01f);
        }
    }

    TEST_F(PassagesTest, APadCarriesWhoStaysOnIt)
    {
        auto& pad = *Clone(Templates::Find("Prefabs/Enviroment/Lift"))->GetComponent<Lift>();
        for (const bool stays : {false, true})
        {
            auto& unit = Put(EFraction::Player, {});
            pad.OnPersonNear(unit);
            Wait(1.5f);
            // He steps off after the pad has noticed him but before it has carried him; the notice
            // alone must not take him along.
            if (!stays)
                unit.GetTransform().SetPosition({4, 0, 0});
            Wait(3);
            // Compares two truths, so it fails both when one who stayed is left behind and when
            // one who left is carried.
            EXPECT_EQ(unit.GetDistance(pad.TargetPoint->Position()) < 1.5f, stays);
            unit.GetObject().DestroyNow();
        }
    }
}
