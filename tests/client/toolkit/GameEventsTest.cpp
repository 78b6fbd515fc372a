/*
 * Checks who is called when the player enters the world, and how a building can be refused. A
 * handler that is registered before the entry waits and runs at each one; a handler that comes
 * after it runs at once. The events and flags are static, so the fixture clears them after each
 * test.
 */
#include "client/toolkit/GameEvents.h"

#include <gtest/gtest.h>

#include "ErrorWatch.h"
#include "common/protocol/EEventResult.h"
#include "common/protocol/EServerCommand.h"
#include "common/protocol/results/InfoMessage.h"
#include "common/util/CLog.h"

namespace Trelvane::Client
{
    namespace
    {
        struct GameEventsTest : testing::Test
        {
            ~GameEventsTest() override
            {
                GameEvents::IsMap = GameEvents::IsPlayer = false;
                GameEvents::OnMapGenerated.Clear();
                GameEvents::ClearOnPlayerEnter();
            }
        };

        TEST_F(GameEventsTest, WhoComesLateToTheWorldRunsAtOnceAndOthersAtEveryEntry)
        {
            int early = 0, late = 0;
            GameEvents::DoOnPlayerEnter(Ownerless, [&] { ++early; });
            EXPECT_EQ(early, 0);
            GameEvents::RiseOnPlayerEnter();
            GameEvents::DoOnPlayerEnter(Ownerless, [&] { ++late; });
            EXPECT_EQ(early, 1);
            EXPECT_EQ(late, 1);

            GameEvents::RiseOnPlayerEnter();
            EXPECT_EQ(early, 2);
            // The late one has had its only run when it was registered; it is not kept for the
            // next entry.
            EXPECT_EQ(late, 1);
            GameEvents::ClearOnPlayerEnter();
            GameEvents::RiseOnPlayerEnter();
            EXPECT_EQ(early, 2);
        }

        TEST_F(GameEventsTest, AFailureAtTheEntryIsLoggedAndStopsNobody)
        {
            ExpectError("no door");
            std::string logged;
            // The handler has a name because Remove needs the same object that was added. It
            // writes to a local, so it must be gone before the test ends.
            const Event<const std::string&, EColor>::Handler listen([&](const std::string& text, EColor)
                                                                    { logged = text; });
            CLog::OnError.Add(listen);
            bool isReached = false;
            // The one that throws is registered first, so the second is reached only if the error
            // is caught for each handler by itself.
            GameEvents::DoOnPlayerEnter(Ownerless, [] { throw std::runtime_error("no door"); });
            GameEvents::DoOnPlayerEnter(Ownerless, [&] { isReached = true; });
            GameEvents::RiseOnPlayerEnter();
            CLog::OnError.Remove(listen);
            EXPECT_EQ(logged, "DoOnPlayerEnter error: no door");
            EXPECT_TRUE(isReached);
        }

        TEST_F(GameEventsTest, ABuildingMayBeBuiltUntilSomebodyRefuses)
        {
            // With nobody listening the answer is yes. A listener changes it through the reference
            // that it is handed.
            EXPECT_TRUE(GameEvents::RiseOnPlayerTryBuild(nullptr));
            const Event<const Ref<Building>&, bool&>::Handler refuse([](const Ref<Building>&, bool& isAllowed)
                                                                     { isAllowed = false; });
            GameEvents::OnPlayerTryBuild.Add(refuse);
            EXPECT_FALSE(GameEvents::RiseOnPlayerTryBuild(nullptr));
            GameEvents::OnPlayerTryBuild.Remove(refuse);
        }
    }
}
