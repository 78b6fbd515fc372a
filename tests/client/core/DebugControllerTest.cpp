/*
 * Checks that the debug component mirrors the player's state as text while it is enabled, and that
 * the server's data becomes a list of buildings grouped by owner. Game time moves only through the
 * fixture's helper.
 */
#include "client/core/DebugController.h"

#include "client/ClientFixture.h"
#include "common/player/Times.h"
#include "common/terra/buildings/Building.h"

namespace Trelvane::Client
{
    class DebugControllerTest : public ClientFixture
    {
    protected:
        // Moves the clock before each frame, one second at a time, so that code which compares
        // times sees every second and not a single jump.
        static void Pass(int seconds)
        {
            for (int i = 0; i < seconds; ++i)
            {
                Times::TimeFromStartup += 1;
                FrameLoop::Current().RunFrame();
            }
        }

        DebugController& Debug = Object::Create().AddComponent<DebugController>();
    };

    TEST_F(DebugControllerTest, ItFollowsTheGameOnlyWhenItIsSwitchedOn)
    {
        auto& player = *Model().Player;
        // Two flags joined in one value: 2 and 8 must come out as two names, parted by a comma.
        player.Tutorial.Addition = static_cast<ETutorialExpress>(2 + 8);
        player.Unlock.Bonuses.clear();
        player.Unlock.Add(EBonus::ZBox, 3);
        Pass(3);
        EXPECT_EQ(Debug.TutorialExpress, "");

        Debug.SetEnabled(true);
        Pass(1);
        EXPECT_EQ(Debug.TutorialExpress, "Start, Loot");
        EXPECT_EQ(Debug.Unlocks, "ZBox: 3");
    }

    TEST_F(DebugControllerTest, TheServersMapIsSortedByOwners)
    {
        Pass(1);
        DebugData data;
        // The null entry is dropped, so three become two, while an owner without buildings still
        // gets a place in the list.
        data.Buildings["me"] = {MakeRef<Building>(), nullptr, MakeRef<Building>()};
        data.Buildings["you"] = {};
        Receive(EventCode::DebugData, data);
        ASSERT_EQ(Debug.Buildings.size(), 2u);
        EXPECT_EQ(Debug.Buildings[0].OwnerId, "me");
        EXPECT_EQ(Debug.Buildings[0].Buildings.size(), 2u);

        // Empty data replaces the former list; it does not add to it.
        Receive(EventCode::DebugData, DebugData{});
        EXPECT_TRUE(Debug.Buildings.empty());
    }
}
