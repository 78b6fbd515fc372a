/*
 * Runs the loading screen frame by frame, from the start of a load to the moment the player enters
 * the world. The screen learns about the game through statics: the map generator with its model,
 * the load callback, the player links and the world's UI controller. Each test sets those it
 * needs, and the fixture clears up after it. What the screen does is read from its objects, the
 * clock's scale and the game events.
 */
#include "client/core/start/LoadingSystem.h"

#include "ErrorWatch.h"
#include "client/ClientFixture.h"
#include "client/battle/hero/PlayerOriginal.h"
#include "client/battle/units/Person.h"
#include "client/lobby/LoadingTargetController.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/ui/LocalText.h"
#include "client/ui/world/UIPlayController.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/Location.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/buildings/PlayerBuildings.h"
#include "common/terra/holding/TerraPlayer.h"
#include "platform/input/Input.h"

namespace Trelvane::Client
{
    namespace
    {
        class LoadingSystemTest : public ClientFixture
        {
        protected:
            // These statics outlive a test. OnLoadStart above all must go, because the tests give
            // it lambdas that hold references to their own local variables.
            ~LoadingSystemTest() override
            {
                GlobalMapGenerator2::Model = nullptr;
                LoadingSystem::OnLoadStart = nullptr;
                PlayerLinks::OnDestroy();
                GameEvents::IsPlayer = false;
                Clock::SetScale(1);
            }

            // Replaces the model with a fresh one in which nothing but the location is set.
            static void OpenMap(ELocation location)
            {
                GlobalMapGenerator2::Model = MakeRef<BaseTerra>();
                GlobalMapGenerator2::Model->Location = location;
            }

            // The screen as its template fills it.
            static LoadingSystem& OpenScreen()
            {
                auto& screen = Object::Create("Screen").AddComponent<LoadingSystem>();
                screen.LogoRoot = &Object::Create("Logo");
                screen.TutorRoot = &Object::Create("Goals");
                screen.TargetsRoot = &Object::Create("List");
                screen.TargetPrefab = &Object::Create("Goal").AddComponent<LoadingTargetController>();
                screen.TargetPrefabBoss = &Object::Create("Boss goal").AddComponent<LoadingTargetController>();
                screen.ClickText = &Object::Create("Prompt").AddComponent<Text>();
                return screen;
            }

            // Gives up after 500 frames, so a condition that never comes true fails the test and
            // doesn't hang it. The condition is asked once more at the end, so that one met by the
            // very last frame still counts.
            static bool RunUntil(const std::function<bool()>& test)
            {
                for (int i = 0; i < 500 && !test(); ++i)
                    FrameLoop::Current().RunFrame();
                return test();
            }
        };
    }

    TEST_F(LoadingSystemTest, AChapterShowsItsGoals)
    {
        // Each row has a location, the number of goals in its list, and whether it is a chapter. A
        // chapter shows the goals and hides the logo; L5Shahty does the reverse and lists nothing.
        const std::tuple<ELocation, int, bool> locations[] = {
            {ELocation::T4Boss, 1, true}, {ELocation::T5Destroy, 3, true}, {ELocation::L5Shahty, 0, false}};
        for (const auto& [location, goals, isChapter] : locations)
        {
            OpenMap(location);
            auto& screen = OpenScreen();
            screen.ShowLocationInfo();
            EXPECT_EQ(screen.TargetsRoot->ChildCount(), goals) << NameOf(location);
            EXPECT_EQ(screen.TutorRoot->IsActive(), isChapter) << NameOf(location);
            EXPECT_EQ(screen.LogoRoot->IsActive(), !isChapter) << NameOf(location);
            screen.DestroyObject();
        }
    }

    TEST_F(LoadingSystemTest, ATapThatComesBeforeItsFirstFrameDoesNotTurnBack)
    {
        Input input;
        int loads = 0;
        LoadingSystem::OnLoadStart = [&] { ++loads; };
        GlobalMapGenerator2::I = &Object::Create("Map").AddComponent<GlobalMapGenerator2>();
        // No frame has run since the screen was made, and a map is already there. The load must
        // start all the same, and exactly one is waited for.
        OpenScreen().GoBack();
        EXPECT_TRUE(RunUntil([&] { return loads == 1; }));
    }

    TEST_F(LoadingSystemTest, TheWorldWaitsForTheFirstTouch)
    {
        ExpectError("No player");
        Input input;
        int loads = 0;
        // Takes the place of the real load: it counts the call and puts up a map with its terra,
        // but no hero. The screen has to find these in later frames.
        LoadingSystem::OnLoadStart = [&]
        {
            ++loads;
            GlobalMapGenerator2::I = &Object::Create("Map").AddComponent<GlobalMapGenerator2>();
            GlobalMapGenerator2::I->IsWork = false;
            OpenMap(ELocation::L5Shahty);
        };
        Model().Terra = MakeRef<BaseTerra>();
        Model().GetBuildings()->Landing = MakeRef<Building>();
        const auto entries = Count(GameEvents::OnPlayerEnter);
        Link<LoadingSystem> screen = &OpenScreen();

        // The map is there, but no avatar yet: it goes on waiting.
        EXPECT_TRUE(RunUntil([&] { return std::ranges::count(Errors, "No player") > 0; }));
        // Waiting for the hero took further frames, yet the load wasn't started again. Meanwhile
        // the clock runs at a hundredth of its pace.
        EXPECT_EQ(loads, 1);
        EXPECT_EQ(Clock::Scale(), 0.01F);

        // With the hero and his Person linked, the wait is over and the prompt can appear.
        auto& avatar = Object::Create("Hero").AddComponent<PlayerOriginal>();
        avatar.Person = &avatar.GetObject().AddComponent<Person>();
        PlayerLinks::Init(avatar);
        EXPECT_TRUE(RunUntil([&] { return screen->ClickText->Content == LocalText::Get("LandClickToStart"); }));
        // Time alone must not let the player in: without a touch there is still no entry.
        FrameLoop::Current().RunFor(0.01F);
        EXPECT_EQ(*entries, 0);

        // A key that is held starts the game once.
        input.Add({.Kind = InputEvent::EKind::KeyDown, .Key = EKey::Space});
        // The input frame stays open over five game frames, so all of them see the same key press.
        // The count at the end must still be one.
        input.BeginFrame({1280, 720});
        for (int i = 0; i < 5; ++i)
            FrameLoop::Current().RunFrame();
        input.EndFrame([](int) { return false; });
        // The touch alone brings the clock back to its full pace; the world's UI doesn't exist
        // yet.
        EXPECT_EQ(Clock::Scale(), 1);
        auto& world = Object::Create("World screen");
        world.SetActive(false); // the loading only waits for it to be there
        UIPlayController::I = &world.AddComponent<UIPlayController>();
        // Only now is there a UIPlayController, and within this second the entry is told once and
        // IsPlayer is set.
        FrameLoop::Current().RunFor(1);
        EXPECT_EQ(*entries, 1);
        EXPECT_TRUE(GameEvents::IsPlayer);
    }
}
