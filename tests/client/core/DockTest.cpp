/*
 * Runs the dock's delayed and conditional calls on a loop with steps of a tenth of a second, so
 * that times can be checked without real waiting. The first two tests cover order and ownership of
 * the calls; the last follows the play time into the preferences.
 */
#include "client/core/Dock.h"

#include <gtest/gtest.h>

#include "TemporaryFolder.h"
#include "client/core/player/FolderSave.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "platform/files/Folders.h"
#include "platform/files/Preferences.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Client
{
    TEST(DockTest, DelaysAndConditionsKeepTheirTimes)
    {
        FrameLoop loop(0.1f);
        std::string log;
        int asked = 0;
        Dock::SetDelay(Ownerless, 0, [&] { log += "now "; });
        Dock::SetDelay(Ownerless, 0.5f, [&] { log += "half "; });
        // Asked every 0.3 seconds, the condition holds at the third question, near 0.9 seconds,
        // and so is still open when the loop stops at 0.7.
        Dock::DoWhen(Ownerless, [&] { return ++asked == 3; }, [&] { log += "third "; }, Seconds{0.3f});
        // Without a window there is nothing that could open, and the action is dropped.
        Dock::DoOnOpened(Ownerless, {}, [&] { log += "never "; });
        auto& window = Object::Create("Window");
        window.SetActive(false);
        Dock::DoOnOpened(Ownerless, &window, [&] { log += "opened "; }, 0.2f);
        EXPECT_EQ(log, ""); // nothing runs inside the call
        loop.RunFor(0.7f);
        EXPECT_EQ(log, "now half ");
        window.SetActive(true);
        loop.RunFor(2);
        EXPECT_EQ(log, "now half third opened ");
        // Two more seconds would allow further questions; the count stays at 3 because asking ends
        // with the first yes.
        EXPECT_EQ(asked, 3);
    }

    TEST(DockTest, NothingIsAskedOrCalledOnceTheOwnerIsGone)
    {
        FrameLoop loop(0.1f);
        auto& owner = Object::Create("Stunned");
        int calls = 0;
        // Is false at each call yet counts it, so the questions themselves show in the same number
        // as the actions.
        const auto never = [&] { return ++calls < 0; };
        Dock::SetDelay(&owner, 1, [&] { ++calls; });
        Dock::DoWhen(&owner, never);
        Dock::DoWhen(&owner, never, [&] { ++calls; });
        Dock::DoWaitUntil(&owner, never, [&] { ++calls; });
        loop.RunFor(0.5f);
        EXPECT_GT(calls, 0);
        // The one-second delay is still pending after half a second, so destroying the owner has
        // to cancel it along with the three conditions.
        owner.DestroyNow();
        calls = 0;
        loop.RunFor(2);
        EXPECT_EQ(calls, 0);
    }

    TEST(DockTest, ThePlayTimeIsKeptEveryFifteenSeconds)
    {
        const TemporaryFolder folder;
        Folders::SetData(folder.Path());
        FolderSave::Init(); // keeps the timers
        Preferences::SetInt(Dock::LifeTimePath, 500);
        ServerController::Game = MakeRef<GameClient>(); // the analytics that begin with the dock follow it
        {
            FrameLoop loop(0.1f);
            Object::Create("Dock").AddComponent<Dock>();
            loop.RunFor(10);
            // Ten seconds are less than one interval, so the stored number has not moved yet.
            EXPECT_EQ(Preferences::GetInt(Dock::LifeTimePath), 500);
            loop.RunFor(90);
            // After 100 seconds the true value is 600, but the stored one may lag by up to one
            // interval of 15, hence 585 at least.
            EXPECT_GE(Preferences::GetInt(Dock::LifeTimePath), 585);
            EXPECT_LE(Preferences::GetInt(Dock::LifeTimePath), 600);
            EXPECT_EQ(Dock::I->LifeTime(), 600);
        }
        // The loop has ended with the block above, so the preferences are deleted after the dock's
        // last frame.
        Preferences::DeleteAll();
        Folders::SetData("");
    }
}
