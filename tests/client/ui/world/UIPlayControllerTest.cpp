#include "client/ui/world/UIPlayController.h"

#include "client/ClientFixture.h"
#include "client/TouchedLand.h"
#include "client/core/Dock.h"
#include "client/core/server/RequestCounts.h"
#include "client/heroes/world/ArtBonusesController.h"
#include "client/lobby/rewards/DefeatUIController.h"
#include "client/lobby/rewards/LootBoxController.h"
#include "client/lobby/rewards/LootBoxesUIController.h"
#include "client/lobby/rewards/LootboxUIController.h"
#include "client/quests/DaylikTaskInformer.h"
#include "client/quests/NotificationPersonController.h"
#include "client/quests/TaskMapControllerBig.h"
#include "client/quests/TaskMapQuestControllerSingle.h"
#include "client/quests/dialog/DialogRightPanelController.h"
#include "client/terrain/view/CameraSystem.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/audio/AudioManager.h"
#include "client/toolkit/audio/AudioTheme.h"
#include "client/toolkit/options/PlayerOptionsExt.h"
#include "client/tutorial/TutorialHelper.h"
#include "client/tutorial/help/CircleHelperController.h"
#include "client/ui/Attention.h"
#include "client/ui/UIController.h"
#include "client/ui/UIObjects.h"
#include "client/ui/WindowShowHideHelper.h"
#include "client/ui/abilities/UsePanelController.h"
#include "client/ui/hud/MultyProgressInformerController.h"
#include "client/ui/hud/PlayerBarController.h"
#include "client/ui/map/MicroMapController.h"
#include "client/ui/world/RightCategoryButtonsContoller.h"
#include "common/player/PlayerOptions.h"
#include "common/player/Times.h"
#include "common/player/progress/EHelp.h"
#include "common/player/rewards/Lootbox.h"
#include "common/protocol/EScreen.h"
#include "common/protocol/ESubScreen.h"
#include "common/protocol/OperationCode.h"
#include "common/protocol/requests/DialogCommand.h"
#include "common/protocol/results/DefeatResult.h"
#include "common/protocol/results/ListContainers.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/DaylikAction.h"
#include "common/quests/dialogs/DialogLine.h"
#include "common/quests/goals/ECodex.h"
#include "common/quests/persons/QuestProfile.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/buildings/EBuilding.h"
#include "common/terra/buildings/PlayerBuildings.h"
#include "common/terra/holding/TerraPlayer.h"
#include "platform/input/Input.h"
#include "platform/interface/Interface.h"
#include "platform/interface/Joystick.h"
#include "platform/interface/Widgets.h"
#include "platform/objects/Clone.h"
#include "platform/scenes/Templates.h"

namespace Trelvane::Client
{
    // Surrounds each test with a pointer, a landscape screen and the UI controller, and puts back
    // the player's options and the battle flag afterwards. Other shared values, such as
    // Times::Now, have to be put back by the test that changes them.
    class UIPlayControllerTest : public ClientFixture
    {
    protected:
        // The members are built before this body runs, so the controller finds the input and the
        // screen in place, and the options have already been copied.
        UIPlayControllerTest() { Clone(Templates::Find("UI/UIController")); }

        ~UIPlayControllerTest() override
        {
            PlayerLinks::IsBattle = false;
            // Members are destroyed after this body, so the copy is still there to be written
            // back.
            PlayerOptions::I() = options_;
        }

        // With the game's own time.
        static void Pass(float seconds)
        {
            // The time is set ahead of each frame, so a frame sees the clock as it stood when the
            // frame began. After the last frame TimeFromStartup is therefore one frame behind the
            // clock.
            for (const float end = Clock::Seconds() + seconds; Clock::Seconds() < end; FrameLoop::Current().RunFrame())
                Times::TimeFromStartup = Clock::Seconds();
        }

        static void AnswerNoBoxes()
        {
            // The answer to GetLootboxes as the client would receive it: the code of the request
            // and an empty list as BSON. It is handed over directly, so no connection is needed,
            // and the second that follows lets the pages react.
            Network::Message noBoxes;
            noBoxes.Code = Network::Operation::Game;
            noBoxes.Parameters = {{ToNumber(Key::ControlCode), ToNumber(OperationCode::GetLootboxes)},
                                  {ToNumber(Key::BsonData), Serialization::ToBsonA(ListContainer<Ref<Lootbox>>())}};
            // The using declaration makes the handler public in this local type, which lets the
            // test call it.
            struct : GameClient
            {
                using GameClient::OnOperationResponse;
            } game;
            game.OnOperationResponse(noBoxes);
            FrameLoop::Current().RunFor(1);
        }

        const Input Pointer;
        // The shape that tests start with. A test that needs another one puts a second Interface
        // on the stack, and this one counts again when that goes out of scope.
        const Interface Screen{{1280, 720}};

    private:
        // Copied when the fixture is built, before a test can change the options.
        PlayerOptions options_ = PlayerOptions::I();
    };

    TEST_F(UIPlayControllerTest, WhoStopsTheAutopilotInABattleSeesTheBattlesPanel)
    {
        // Set before the screen is cloned, because the screen has to begin on autopilot.
        PlayerOptions::I().ShowTarget = true; // he was on autopilot when he left
        auto& screen = *Clone(&Templates::Get<UIPlayController>("UI/OuterUI"));
        FrameLoop::Current().RunFor(1);
        PlayerLinks::IsBattle = true;
        screen.SetBattleMode();
        // Leaving the autopilot brings displays back, and these must be the ones for the battle
        // that began meanwhile, not those from before it.
        screen.LeaveAutoRun();
        EXPECT_TRUE(screen.PlayerBar->WarGroup->IsActive());
    }

    // Each landing shows the displays anew.
    TEST_F(UIPlayControllerTest, OnlyTheEndOfTheAutopilotSwitchesTheConsoleOff)
    {
        auto& screen = *Clone(&Templates::Get<UIPlayController>("UI/OuterUI"));
        FrameLoop::Current().RunFrame();
        auto& options = PlayerOptions::I();
        // Set directly and not through the screen, so the screen has not hidden its displays for
        // the autopilot yet.
        options.AutoRun = true;
        options.AutoTarget = false;
        // True shows the displays and false hides them. Showing what was not hidden must leave
        // both options alone: AutoRun stays on and AutoTarget stays off.
        screen.HideUiMode(true);
        EXPECT_TRUE(options.AutoRun);
        EXPECT_FALSE(options.AutoTarget);
        // Hiding starts the autopilot's view and switches AutoTarget on. The next call with true
        // is then a real end and clears both options.
        screen.HideUiMode(false);
        EXPECT_TRUE(options.AutoTarget);
        screen.HideUiMode(true);
        EXPECT_FALSE(options.AutoRun || options.AutoTarget);
    }

    // A theme waits two seconds, and the first to come cancels the others.
    TEST_F(UIPlayControllerTest, AShortLookIntoAWindowDoesNotLeaveItsMusicOnTheLand)
    {
        auto& audio = *Clone(Templates::Find("Audio/AudioManager"))->GetComponent<AudioManager>();
        auto& screen = *Clone(&Templates::Get<UIPlayController>("UI/OuterUI"));
        Pass(10); // that of the lobby comes by itself
        // Any object with a WindowShowHideHelper will do as a window here, so the test needs none
        // of the game's own pages.
        auto& window = Platform::Widgets::Add(screen.MainCanvas->GetObject(), "Window").GetObject();
        window.AddComponent<WindowShowHideHelper>();
        screen.ShowWindow(ESubScreen::OuterNormal, window);
        // Shorter than the two seconds for which a theme waits, so the music of the window is
        // still pending when the window closes.
        Pass(1);
        screen.CloseCurrentUI();
        // Long enough for a pending theme to start if closing the window had not cancelled it. The
        // land's theme must still be the one in the player.
        Pass(5);
        EXPECT_EQ(audio.ThemePlayer->Clip->Name(), AudioTheme::DayTheme);
        // The opposite check: a change that nothing takes back does come through after the wait,
        // so themes are not simply blocked.
        screen.SetBuildingModeFull(false);
        Pass(5);
        EXPECT_EQ(audio.ThemePlayer->Clip->Name(), AudioTheme::BuildTheme);
        audio.GetObject().DestroyNow();
    }

    // Else he sets off by himself at the next start.
    TEST_F(UIPlayControllerTest, WhatEndsWithTheAutopilotIsNotStored)
    {
        Clone(&Templates::Get<UIPlayController>("UI/OuterUI"));
        FrameLoop::Current().RunFrame();
        // On comes first, so that the second round has to overwrite a stored true and cannot pass
        // on defaults.
        for (const bool isOn : {true, false})
        {
            DaylikTaskInformer::I->ShowPath(isOn);
            // Read back from storage, since the options in memory would be right even if nothing
            // had been saved.
            const auto stored = Saver::I->Load<PlayerOptions>(PlayerOptions::Path);
            ASSERT_TRUE(stored);
            EXPECT_EQ(stored->AutoRun, isOn);
            EXPECT_EQ(stored->AutoTarget, isOn);
        }
    }

    // A hint borrows the group that it points to, and the way out stands in the same place.
    TEST_F(UIPlayControllerTest, TheWayOutOfTheAutopilotComesBackAfterAHintInVain)
    {
        // Longer than a hint waits for a button that cannot be used.
        constexpr float patience = 25;

        auto& screen = *Clone(&Templates::Get<UIPlayController>("UI/OuterUI"));
        FrameLoop::Current().RunFrame();
        screen.HideUiMode(false);
        ASSERT_TRUE(screen.AutoRunGroup->IsActiveSelf());

        auto& closed = Platform::Widgets::Add(*screen.TopLeftGroup, "Closed").GetObject().AddComponent<Button>();
        // With the button closed to taps the hint can end in no other way than by giving up.
        closed.SetInteractable(false);
        TutorialHelper::CircleHelper()->Show(closed);
        // The hint points into TopLeftGroup and needs that group shown, so the button that ends
        // the autopilot gives up its place until the hint is over.
        EXPECT_FALSE(screen.AutoRunGroup->IsActiveSelf());
        Pass(patience);
        EXPECT_FALSE(TutorialHelper::InProcess());
        EXPECT_TRUE(screen.AutoRunGroup->IsActiveSelf());
    }

    // Each that has gone asks for the displays to be hidden, also one that nobody has tapped.
    TEST_F(UIPlayControllerTest, WhatAHintPointsAtStaysWhileTheAutopilotIsOn)
    {
        // Seconds. Reading is longer than untilHidden on purpose: displays that were hidden
        // without regard to the hint would be gone after 16 seconds, while the hint is still up at
        // 20.
        constexpr float reading = 20, untilHidden = 16;

        auto& screen = *Clone(&Templates::Get<UIPlayController>("UI/OuterUI"));
        FrameLoop::Current().RunFrame();
        screen.HideUiMode(false);
        auto& lesson = Platform::Widgets::Add(*screen.TopLeftGroup, "Lesson").GetObject().AddComponent<Button>();
        // The second round is the harder one. The first ring asks for hiding when it goes, and one
        // second later the second ring is up. That request would fall due about 15 seconds into
        // the second reading, so it must not take the lesson away.
        for (int hint = 0; hint < 2; ++hint)
        {
            const auto ring = TutorialHelper::CircleHelper();
            ring->Show(lesson);
            Pass(reading);
            EXPECT_TRUE(lesson.IsActive());
            ring->DestroyObject();
            Pass(1);
        }
        // Now no ring is left. With the second that has already passed this makes 17 seconds,
        // enough for the displays to go and for the way out of the autopilot to stand there again.
        Pass(untilHidden);
        EXPECT_FALSE(lesson.IsActive());
        EXPECT_TRUE(screen.AutoRunGroup->IsActiveSelf());
    }

    // The titan's lesson and the citizens who load the ship wait for its panel.
    TEST_F(UIPlayControllerTest, TheCargoShipIsLookedAfterWhileTheAutopilotHidesItsPanel)
    {
        // Counts the event rather than looking at the panel, because the panel is hidden by the
        // autopilot all the while.
        int shown = 0;
        Listen(GameEvents::OnTitanInfoShown, [&shown](InfoTitanImageController&) { ++shown; });
        // The ship has to be among the buildings before the screen is cloned and starts to look
        // after it.
        const auto ship = MakeRef<Building>();
        ship->Id = EBuilding::TransportShip;
        Model().GetBuildings()->AddBuilding(ship);
        PlayerOptions::I().ShowTarget = true; // he was on autopilot when he left
        auto& screen = *Clone(&Templates::Get<UIPlayController>("UI/OuterUI"));
        PlayerLinks::IsPlayer = true;
        Pass(3);
        // Put back here, since the fixture restores IsBattle but not this flag.
        PlayerLinks::IsPlayer = false;
        // Both halves matter: the group is really hidden, and yet the titan's info was announced
        // at least once.
        EXPECT_FALSE(screen.TopLeftGroup->IsActive());
        EXPECT_GT(shown, 0);
    }

    TEST_F(UIPlayControllerTest, AQuestWaitsUntilAConversationIsOver)
    {
        // An empty object stands for the land. Without one the screen takes the land to be still
        // on its way and shows no conversation.
        UIController::Game3d = &Object::Create("World");
        auto& screen = *Clone(&Templates::Get<UIPlayController>("UI/OuterUI"));
        FrameLoop::Current().RunFrame();
        UIPlayController::IsHorisontal = false; // where a conversation has the screen for itself
        screen.ShowCodex();
        FrameLoop::Current().RunFor(1);
        const auto& panel = TaskMapQuestControllerSingle::I;
        ASSERT_TRUE(TaskMapQuestControllerSingle::IsDialogShown());
        // What the panel shows now. If the quest took the panel over, this state would change.
        const auto talk = panel->State;
        const auto quest = MakeRef<Daylik>(ETask::KillMobs, EDuration::Task);
        quest->Tasks = {{.Type = 300, .Count = 3}};
        screen.OpenDaylik({quest, EDaylikAction::Add});
        EXPECT_EQ(panel->State, talk);
        // The quest is not lost either: it is kept in the queue until the talk is over.
        EXPECT_EQ(Attention::Waiting.size(), 1U);

        // An empty list closes the page of the boxes. Arriving now, it must not close the
        // conversation instead.
        AnswerNoBoxes(); // their list was asked for before it
        EXPECT_TRUE(TaskMapQuestControllerSingle::IsDialogShown());
    }

    // After a night away several story quests end in the same second.
    TEST_F(UIPlayControllerTest, OfTwoQuestsThatHaveRunOutNeitherTakesTheOthersWindow)
    {
        UIController::Game3d = &Object::Create("World");
        auto& screen = *Clone(&Templates::Get<UIPlayController>("UI/OuterUI"));
        FrameLoop::Current().RunFrame();
        UIPlayController::IsHorisontal = false;
        const auto first = MakeRef<Daylik>(ETask::KillMobs, EDuration::Main);
        const auto second = MakeRef<Daylik>(ETask::KillMobs, EDuration::Task);
        // The same task and the same end for both, so that they differ in their duration and in
        // the way they arrive: one is shown directly, the other is reported as timed out.
        for (const auto& quest : {first, second})
        {
            quest->Tasks = {{.Type = 300, .Count = 3}};
            quest->State = EDaylikState::Timeoted;
        }
        screen.ShowDialog(first, false);
        screen.OpenDaylik({second, EDaylikAction::Timeout});
        // The panel still belongs to the first quest and the second one waits in the queue.
        // Checking both shows that it was neither put on top nor dropped.
        EXPECT_TRUE(TaskMapQuestControllerSingle::I->IsAbout(*first));
        EXPECT_EQ(Attention::Waiting.size(), 1U);
    }

    // An upright one lies over all screens.
    TEST_F(UIPlayControllerTest, ATalkNeitherOutlivesItsLandNorStaysForGoodOverTheNextScreen)
    {
        // A Link and not a reference, because the screen is destroyed and cloned again several
        // times below.
        Link<UIPlayController> screen = Clone(&Templates::Get<UIPlayController>("UI/OuterUI"));
        FrameLoop::Current().RunFrame();
        UIPlayController::IsHorisontal = false;
        // Game3d is not set yet, so the call has to be ignored and must not leave a talk for a
        // land that isn't there.
        screen->ShowCodex();
        EXPECT_FALSE(TaskMapQuestControllerSingle::IsDialogShown()) << "the next land is on its way";

        UIController::Game3d = &Object::Create("World");
        const auto quest = MakeRef<Daylik>(ETask::KillMobs, EDuration::Main);
        quest->Tasks = {{.Type = 300, .Count = 3}};
        screen->ShowDialog(quest, false);
        FrameLoop::Current().RunFor(1);
        ASSERT_TRUE(TaskMapQuestControllerSingle::IsDialogShown());
        // Moved out of the screen, so that destroying the screen does not take the panel along
        // with it. What happens to the talk is then a decision of the code and not a side effect
        // of the parent.
        TaskMapQuestControllerSingle::I->GetObject().SetParent(&Object::Create("Cover")); // as in the game
        screen->DestroyObject();                                                          // he opens his hero's menu
        FrameLoop::Current().RunFrame();
        EXPECT_TRUE(TaskMapQuestControllerSingle::IsDialogShown()) << "he is heard out";
        screen = Clone(&Templates::Get<UIPlayController>("UI/OuterUI"));
        FrameLoop::Current().RunFrame();
        // Closing has to work although the screen that opened the talk is gone and another has
        // taken its place.
        TaskMapQuestControllerSingle::Close();
        EXPECT_FALSE(TaskMapQuestControllerSingle::IsDialogShown());

        // A deep copy, so that adding rewards leaves the first quest without them; the quest is
        // used again in the same list.
        const auto accepted = Serialization::DeepClone(quest);
        accepted->Rewards.emplace();
        // Three talks in which nobody is waiting to be heard out: the codex, the quest shown with
        // true, and the quest that has rewards. In contrast to the one above, these have to end
        // with their screen.
        for (const auto& open :
             std::vector<std::function<void()>>{[&] { screen->ShowCodex(); }, [&] { screen->ShowDialog(quest, true); },
                                                [&] { screen->ShowDialog(accepted, false); }})
        {
            // Set anew in each round, because the screen is landscape and a freshly cloned UI may
            // have gone by that.
            UIPlayController::IsHorisontal = false;
            open();
            FrameLoop::Current().RunFor(1);
            ASSERT_TRUE(TaskMapQuestControllerSingle::IsDialogShown());
            screen->DestroyObject();
            // DestroyObject takes effect with the frame loop, so one frame has to run before the
            // result is read.
            FrameLoop::Current().RunFrame();
            EXPECT_FALSE(TaskMapQuestControllerSingle::IsDialogShown()) << "nobody talks";
            screen = Clone(&Templates::Get<UIPlayController>("UI/OuterUI"));
            FrameLoop::Current().RunFrame();
        }
    }

    // Without it nothing would be left on the screen, not even a way out.
    TEST_F(UIPlayControllerTest, APageThatIsOpenedAgainWhileItClosesStays)
    {
        auto& screen = *Clone(&Templates::Get<UIPlayController>("UI/OuterUI"));
        FrameLoop::Current().RunFor(1);
        // Asks for a page and lets the given time pass, which decides how far its opening gets
        // before the next call.
        const auto open = [&screen](ESubScreen page, float seconds)
        {
            screen.ShowShopWithCategory(page);
            FrameLoop::Current().RunFor(seconds);
        };
        // CurrentUI can be null when no page is open, so it is tested before it is used.
        const auto isOpen = [&screen] { return screen.CurrentUI() && screen.CurrentUI()->IsActive(); };
        open(ESubScreen::ShopFastResources, 1);
        screen.CloseCurrentUI();
        // No frame has run since the page was told to close, so the request meets the same page on
        // its way out. The end of the closing must not switch it off again.
        open(ESubScreen::ShopFastResources, 1);
        EXPECT_TRUE(isOpen());
        // After 0.05 seconds the second page has hardly begun to replace the first, so asking for
        // the first again catches it while it leaves.
        open(ESubScreen::ShopFastBonuses, 0.05F);
        open(ESubScreen::ShopFastResources, 1);
        EXPECT_TRUE(isOpen());
    }

    TEST_F(UIPlayControllerTest, WhateverWasOpenBeforeTheBookGoesOnWhereItWasOpened)
    {
        UIController::Game3d = &Object::Create("World");
        for (const Vector2 size : {Vector2{1280, 720}, {800, 1024}})
        {
            // Lives as long as the round, so the screen is cloned, used and destroyed in this
            // shape.
            const Interface shape{size};
            auto& screen = *Clone(&Templates::Get<UIPlayController>("UI/OuterUI"));
            FrameLoop::Current().RunFor(1);
            // The rounds build on each other, as nothing closes the book between them. In the
            // first nothing is open, in the second the book is still open from the first, and in
            // the third the shop is opened after the book.
            for (const auto page :
                 {ESubScreen::None, ESubScreen::OuterMap, ESubScreen::ShopGold}) // nothing, itself, a window
            {
                SCOPED_TRACE(fmt::format("{} on {}", NameOf(page), size.X));
                if (page == ESubScreen::ShopGold)
                    screen.ShowShopWithCategory(page);
                FrameLoop::Current().RunFor(2);
                screen.ShowCodex();
                FrameLoop::Current().RunFor(2);
                EXPECT_TRUE(TaskMapQuestControllerSingle::IsDialogShown());
                // That a conversation is shown is not enough, since it could be a talk from
                // before. LastCodex tells that it is the book.
                EXPECT_EQ(TaskMapQuestControllerSingle::I->LastCodex, ECodex::Codex);
            }
            screen.DestroyObject();
        }
    }

    TEST_F(UIPlayControllerTest, AfterATurnAndBackATalkLooksAsBefore)
    {
        UIController::Game3d = &Object::Create("World");
        auto& screen = *Clone(&Templates::Get<UIPlayController>("UI/OuterUI"));
        FrameLoop::Current().RunFrame();
        // Opens the codex, waits until its panel has come to rest and returns a copy of the
        // corners, which stays comparable after the panel has moved.
        const auto sidePanel = [&screen]
        {
            screen.ShowCodex();
            FrameLoop::Current().RunFor(3);
            return TaskMapQuestControllerSingle::I->RightPanel->GetComponent<Rectangle>()->Corners();
        };
        const auto before = sidePanel();
        {
            // The block is the turn: when it ends, this Interface goes and the landscape shape is
            // back. Each shape gets a second to take effect.
            const Interface upright{{800, 1024}};
            FrameLoop::Current().RunFor(1);
        }
        FrameLoop::Current().RunFor(1);
        // Corners hold both place and size, so leftovers of the upright layout show up in either.
        EXPECT_EQ(sidePanel(), before);
    }

    TEST_F(UIPlayControllerTest, ALateAnswerAboutTheBoxesClosesNoOtherPage)
    {
        auto& screen = *Clone(&Templates::Get<UIPlayController>("UI/OuterUI"));
        FrameLoop::Current().RunFor(1);
        // The list is asked for and the answer held back, so that another page can be opened in
        // between.
        LootBoxesUIController::AskForList();
        screen.ShowShopWithCategory(ESubScreen::ShopGold);
        FrameLoop::Current().RunFor(1);
        AnswerNoBoxes();
        EXPECT_EQ(UIController::I->SubScreen(), ESubScreen::ShopGold);

        // The counterpart: when nothing was opened after the question, the same answer does lead
        // back to the plain view.
        LootBoxesUIController::AskForList();
        AnswerNoBoxes();
        EXPECT_EQ(UIController::I->SubScreen(), ESubScreen::OuterNormal);
    }

    // Its prizes would make way for those of another, and a melted one has none.
    TEST_F(UIPlayControllerTest, NoOtherChestIsTakenWhileOneOpens)
    {
        const auto sent = [](OperationCode request) { return RequestCounts::Counts[request].Sent; };
        // The counts are shared and may not start at zero, so the numbers from before are kept and
        // the differences checked.
        const int opened = sent(OperationCode::OpenLootbox), melted = sent(OperationCode::LootToGold);
        Clone(&Templates::Get<UIPlayController>("UI/OuterUI"));
        FrameLoop::Current().RunFor(1);
        // Exchange returns the old time and sets the new one in one step; the old one is written
        // back at the end.
        const int before = std::exchange(Times::Now, Times::Hour); // they are ready
        auto& list = *UIObjects::Lootboxes();
        list.Show({MakeRef<Lootbox>(), MakeRef<Lootbox>()});
        Pass(1);
        const auto& tiles = list.Pool.Instances;
        tiles[0]->SelectButton->Click();
        // Open is clicked on both chests without a frame in between. Just the first click may send
        // a request, hence one more than before.
        for (const auto& tile : tiles)
            tile->OpenButton->Click();
        // The chest selected above is already opening, so turning it into gold must send nothing.
        list.ToGoldButton->Click();
        EXPECT_EQ(sent(OperationCode::OpenLootbox), opened + 1);
        EXPECT_EQ(sent(OperationCode::LootToGold), melted);
        Times::Now = before;
    }

    TEST_F(UIPlayControllerTest, WhileChestsMeltOnlyOneThatHeKeepsCanBeOpened)
    {
        // Read several times below, so it is a function. The differences count, as the total is
        // shared between tests.
        const auto opened = [] { return RequestCounts::Counts[OperationCode::OpenLootbox].Sent; };
        const int start = opened();
        Clone(&Templates::Get<UIPlayController>("UI/OuterUI"));
        FrameLoop::Current().RunFor(1);
        const int before = std::exchange(Times::Now, Times::Hour); // they are ready
        auto& list = *UIObjects::Lootboxes();
        std::vector<Ref<Lootbox>> boxes;
        // Different ids, so that the chest that melts can be told from the one that is kept.
        for (const auto* id : {"melted", "kept"})
            boxes.emplace_back(MakeRef<Lootbox>())->_id = id;
        list.Show(boxes);
        Pass(1);
        auto& dock = Object::Create("Dock").AddComponent<Dock>(); // where gold flies; it also reads the clock
        dock.CoverCanvas = &Object::Create("Cover").AddComponent<Rectangle>();
        const auto& tiles = list.Pool.Instances;
        // The first chest is selected and melted. It is then selected once more and opened at
        // once, before an answer can have removed it from the list.
        tiles[0]->SelectButton->Click();
        list.ToGoldButton->Click();
        tiles[0]->SelectButton->Click();
        tiles[0]->OpenButton->Click();
        EXPECT_EQ(opened(), start);
        // The other chest is not part of the melting, so its request goes out. A lock on the whole
        // list would fail here.
        tiles[1]->OpenButton->Click();
        EXPECT_EQ(opened(), start + 1);
        Times::Now = before;
        dock.GetObject().DestroyNow();
    }

    TEST_F(UIPlayControllerTest, PrizesAreDimmedBelowTheShopAndFreeBehindIt)
    {
        auto& screen = *Clone(&Templates::Get<UIPlayController>("UI/OuterUI"));
        FrameLoop::Current().RunFor(1);
        const auto prizes = UIObjects::Lootbox();
        // The prizes are shown first and the shop after them, so the shop lies on top and its
        // blocker has to come between the two.
        screen.AnimateShowUI(&prizes->GetObject(), nullptr);
        screen.ShowShopWithCategory(ESubScreen::ShopGems);
        Pass(2);
        const Vector2 corner{5, 5}; // beside both
        // A point that neither window covers shows what lies behind the topmost one. With the shop
        // open this is the blocker, which dims the prizes.
        EXPECT_EQ(&Screen.At(corner)->GetObject(), screen.Blocker.Get());
        screen.CloseCurrentUI();
        Pass(1);
        // With the shop gone the same point must belong to the prizes again, and not to a blocker
        // that was left over.
        EXPECT_TRUE(Screen.At(corner)->GetObject().IsBelow(prizes->GetObject()));
    }

    // The speaker's button lies on those that do, and goes while he may still be tapping for the next words.
    TEST_F(UIPlayControllerTest, WhoTapsOnceTooOftenOrdersNoMercenaries)
    {
        const Interface upright{{800, 1024}};
        const auto& screen = *Clone(&Templates::Get<UIPlayController>("UI/OuterUI"));
        FrameLoop::Current().RunFor(1);
        const auto speaker = UIObjects::NotificationPerson();
        speaker->Show({.Text = "Words"});
        FrameLoop::Current().RunFor(1);
        // No frame runs between closing and the check below, which is the moment in which a tap
        // meant for the speaker would land on the buttons.
        speaker->Close();
        const auto& map = *screen.PlayerBar->MicroMap;
        for (const auto& stock : {map.AllyProgress, map.DronProgress})
            EXPECT_FALSE(stock->AddButton->TakesClicks());
        // The lock must be temporary, or nobody could be ordered after a talk.
        FrameLoop::Current().RunFor(2);
        EXPECT_TRUE(map.AllyProgress->AddButton->TakesClicks());
    }

    // What he opened there would lie over the forge, or come in its place.
    TEST_F(UIPlayControllerTest, WhileTheNextScreenComesNothingCanBeTapped)
    {
        auto& screen = *Clone(&Templates::Get<UIPlayController>("UI/OuterUI"));
        FrameLoop::Current().RunFor(1);
        // The place is remembered while the menu button is certainly there. What counts later is
        // what a tap at this point would hit, not the state of the button itself.
        const auto menu = screen.ShowInnerUIButton->GetComponent<Rectangle>()->Corners();
        // Corners 0 and 2 lie opposite each other, so half their sum is the middle. The object
        // found there may be a picture inside a button, so the button is looked for upwards from
        // it.
        const auto canTap = [&] { return Screen.At((menu[0] + menu[2]) / 2)->GetComponentAbove<Button>() != nullptr; };
        EXPECT_TRUE(canTap());
        // The status changes at once, but the craft's screen is not there yet. The world's screen
        // is still in view and must not take taps.
        UIController::I->SetStatus(EScreen::CraftUI, ESubScreen::None);
        FrameLoop::Current().RunFor(1);
        EXPECT_FALSE(canTap());
    }

    // What he has folded himself stays folded.
    TEST_F(UIPlayControllerTest, AConsoleThatASwitchHasFoldedOpensForTheFight)
    {
        Clone(&Templates::Get<UIPlayController>("UI/OuterUI"));
        FrameLoop::Current().RunFor(2);
        auto& console = *UsePanelController::I;
        // Makes sure that the console is folded, starts a battle and tells whether the console has
        // opened for it. The check at the start keeps an already open console from counting as a
        // success.
        const auto opensForAFight = [&]
        {
            FrameLoop::Current().RunFor(1);
            EXPECT_FALSE(console.Root->IsActive());
            GameEvents::OnBattleStart();
            FrameLoop::Current().RunFor(1);
            return console.Root->IsActive();
        };
        ASSERT_TRUE(console.Root->IsActive());
        // This folds the console without the player touching it, so the battle may unfold it.
        PlayerOptionsExt::SetUseAutoHide(false);
        EXPECT_TRUE(opensForAFight());
        // The console is open from the battle above, and now the player folds it himself. Changing
        // the option afterwards must not make this look like the option's doing, so the next
        // battle leaves it folded.
        console.CloserButton->OnClick();
        PlayerOptionsExt::SetUseAutoHide(true);
        EXPECT_FALSE(opensForAFight());
    }

    // Two things to read and to tap at once would be too much.
    TEST_F(UIPlayControllerTest, ALessonMakesWayForATalkAndComesAgain)
    {
        UIController::Game3d = &Object::Create("World");
        auto& screen = *Clone(&Templates::Get<UIPlayController>("UI/OuterUI"));
        FrameLoop::Current().RunFrame();
        UIPlayController::IsHorisontal = false;
        // The lesson has to be running before the talk comes, or there would be nothing to make
        // way.
        TutorialHelper::ShowHelp(EHelp::Gold, true);
        ASSERT_TRUE(TutorialHelper::InProcess());
        Model().UpdateQuestProfile(MakeRef<QuestProfile>());
        // Just the text is given, which is enough for a conversation to be shown.
        DialogCommand words;
        words.Replica = MakeRef<DialogLine>();
        words.Replica->Text = "The radar is silent.";
        screen.ShowDialog(words);
        EXPECT_TRUE(TaskMapQuestControllerSingle::IsDialogShown());
        EXPECT_FALSE(TutorialHelper::InProcess());
        // The lesson is not finished but put back in the queue, exactly once, from where it can
        // come again.
        EXPECT_EQ(TutorialHelper::NextHelps, std::vector{EHelp::Gold});
    }

    TEST_F(UIPlayControllerTest, TheViewThatWasMovedToBuildReturnsToTheHero)
    {
        auto& camera = *Clone(&Templates::Get<CameraSystem>("Prefabs/Scene/Camera"));
        auto& screen = *Clone(&Templates::Get<UIPlayController>("UI/OuterUI"));
        FrameLoop::Current().RunFrame();
        // The mode is chosen before the view is moved aside, so it is the player's own and has to
        // survive the return.
        screen.SetCameraMode(ECameraMode::TacticMode);
        camera.LookAside({20, 0, 20});
        screen.SetNormalMode();
        FrameLoop::Current().RunFor(1);
        // Two things are kept apart here: the mode stays tactical, but the block that LookAside
        // put on following the hero is lifted.
        EXPECT_EQ(camera.ViewMode(), ECameraMode::TacticMode);
        EXPECT_FALSE(camera.BlockTacticalFollowPlayer);
    }

    // The way there takes the view as far away as it can be.
    TEST_F(UIPlayControllerTest, WhoDoesntGetToHisNeighboursHasHisViewBack)
    {
        // The height that the player has chosen. It differs from the -15 of the journey, so a view
        // that was not given back is easily told.
        constexpr float own = -5;

        // There must be a neighbours' map to go to before GotoSocial is called.
        Model().Player->SocialMap = "their map";
        auto& camera = *Clone(&Templates::Get<CameraSystem>("Prefabs/Scene/Camera"));
        auto& screen = *Clone(&Templates::Get<UIPlayController>("UI/OuterUI"));
        FrameLoop::Current().RunFrame();
        // Each entry breaks off the journey in another way. The functions hold references to the
        // camera and the screen, which outlive the loop.
        const std::pair<const char*, std::function<void()>> cases[]{
            {"a page",
             [&]
             {
                 // Opening a page switches the camera off, and closing it switches it on again.
                 camera.SetActive(false);
                 camera.SetActive(true);
             }},
            {"a scene",
             [&]
             {
                 camera.MoveFixedTo({}, {}, 1, true, true);
                 camera.MoveFixedStop(1);
             }},
            {"a fall", [] { GameEvents::OnPlayerDeath(); }},
            {"a building", [&] { screen.SetCameraMode(ECameraMode::FollowMode); }},
        };
        for (const auto& [what, comeBetween] : cases)
        {
            // Brings the mode back to the start, whatever the case before has left behind.
            screen.SetCameraMode(ECameraMode::FollowMode);
            // OnZoom counts in steps and ZoomScaler turns them into height, so the difference is
            // divided by it. From a height of -12 the difference to -5 is -7, and the steps are -7
            // / ZoomScaler.
            camera.OnZoom((camera.CurrentCamHeight() - own) / camera.ZoomScaler);
            camera.GotoSocial();
            FrameLoop::Current().RunFor(2);
            // Proves that the journey has really moved the view; otherwise getting the own height
            // back would mean nothing.
            EXPECT_EQ(camera.CurrentCamHeight(), -15);
            comeBetween();
            FrameLoop::Current().RunFor(3);
            EXPECT_EQ(camera.ViewMode(), ECameraMode::FollowMode) << what;
            // The view glides back, so a small remainder is allowed. The mode, in contrast, must
            // match exactly.
            EXPECT_NEAR(camera.CurrentCamHeight(), own, 0.1F) << what;
        }
    }

    TEST_F(UIPlayControllerTest, NoPanelLiesOverTheArrowsThatMoveTheView)
    {
        Clone(&Templates::Get<CameraSystem>("Prefabs/Scene/Camera"));
        auto& screen = *Clone(&Templates::Get<UIPlayController>("UI/OuterUI"));
        FrameLoop::Current().RunFrame();
        screen.SetCameraMode(ECameraMode::TacticMode);
        const auto& arrows = screen.GetObject().FindBelow("Pan")->Child("Cross")->GetTransform();
        // The place of the arrows without any bonus, against which the later ones are measured.
        const float alone = arrows.Position().X;
        for (const int bonuses : {1, 6}) // they stand in one row
        {
            SCOPED_TRACE(bonuses);
            // Resize fills just the new places: the first round adds one bonus and the second five
            // more. They last an hour, so none runs out during the test.
            Model().Player->Bonuses.ActiveBonuses.resize(bonuses, {EBonus::Neuyaz, Times::After(Times::Hour)});
            FrameLoop::Current().RunFor(2);
            EXPECT_TRUE(arrows.IsActive());
            EXPECT_EQ(arrows.Position().X, alone);
            // The same call opens and closes the panel. While it is open the arrows have to go,
            // and after the second call they must be back, ready for the next round.
            for (const bool isOpen : {true, false})
            {
                screen.PlayerBar->OnClickShowCapsules();
                FrameLoop::Current().RunFor(1);
                EXPECT_EQ(arrows.IsActive(), !isOpen);
            }
        }
    }

    TEST_F(UIPlayControllerTest, KeysSteerTheHeroFromAfarAndAgainAfterAWindow)
    {
        // Steering needs a land that can be touched, so an empty object is not enough here.
        UIController::Game3d = &AddTouchedLand();
        auto& screen = *Clone(&Templates::Get<UIPlayController>("UI/OuterUI"));
        const auto isSteered = []
        {
            FrameLoop::Current().RunFor(1);
            return CameraSystem::IsJoisticMove;
        };
        // No KeyUp follows, so the key counts as held until the end of the test. This is why the
        // hero has to move again after the window without another press.
        Input::Current().Add({.Kind = InputEvent::EKind::KeyDown, .Key = EKey::W});
        EXPECT_TRUE(isSteered());
        // Whoever steers by keys in the view from afar gets no stick on the screen.
        EXPECT_FALSE(screen.Joystick->IsActive());

        auto& window = Platform::Widgets::Add(screen.MainCanvas->GetObject(), "Window").GetObject();
        window.AddComponent<WindowShowHideHelper>();
        screen.ShowWindow(ESubScreen::OuterNormal, window);
        // The key is still down, but behind a window it must not move the hero.
        EXPECT_FALSE(isSteered());
        screen.CloseCurrentUI();
        EXPECT_TRUE(isSteered());
    }

    // The world is off behind a window, and comes back after the bar.
    TEST_F(UIPlayControllerTest, AnArtefactThatWasWonBehindAWindowLiesInTheBar)
    {
        UIController::Game3d = &Object::Create("World");
        auto& screen = *Clone(&Templates::Get<UIPlayController>("UI/OuterUI"));
        FrameLoop::Current().RunFor(1);
        const auto& bar = *screen.ArtBonuses;
        auto& window = Platform::Widgets::Add(screen.GetObject(), "Window").GetObject();
        window.AddComponent<WindowShowHideHelper>();
        // Both states of the bar are tried, since the refresh after a window must neither unfold a
        // folded bar nor fold an open one.
        for (const bool isFolded : {false, true})
        {
            isFolded ? screen.ArtBonuses->Hide() : screen.ArtBonuses->Show();
            screen.ShowWindow(ESubScreen::OuterMap, window);
            Pass(2);
            // Makes sure that the world is off when the artefact is added, so that the bar cannot
            // learn of it at that moment.
            ASSERT_FALSE(UIController::IsInGame());
            Model().TerraPlayer->ArtBonuses->Bonuses.emplace_back();
            screen.CloseCurrentUI();
            Pass(2);
            // The model keeps what earlier rounds have added, so the bar is compared with the
            // model's count and not with a fixed number.
            EXPECT_EQ(bar.Bonuses.Sources.size(), Model().TerraPlayer->ArtBonuses->Bonuses.size());
            EXPECT_EQ(bar.BonusesRoot->IsActiveSelf(), !isFolded);
        }
    }

    TEST_F(UIPlayControllerTest, UprightAllArtefactsLieBetweenTheStickAndTheEffects)
    {
        const Interface upright{{768, 1024}};
        auto& screen = *Clone(&Templates::Get<UIPlayController>("UI/OuterUI"));
        const auto& effects = *screen.GetObject().FindBelow("Buffs")->GetComponent<Rectangle>();
        auto& held = *Model().TerraPlayer->ArtBonuses;
        held.Limit = ArtBonuses::Max - 1; // so that he can buy the last place, too
        // Going back to 6 after the largest count shows that the bar also shrinks, and that places
        // which were made for more don't stay in the way.
        for (const int count : {6, ArtBonuses::Max, 6})
        {
            SCOPED_TRACE(count);
            held.Bonuses.assign(count, {});
            screen.ArtBonuses->Show();
            FrameLoop::Current().RunFor(1);
            // Places are kept and switched off when there are fewer artefacts, so inactive ones
            // are passed over.
            for (const auto& place : screen.ArtBonuses->BonusesRoot->Children())
                if (const auto area = place->GetComponent<Rectangle>()->Corners(); place->IsActive())
                {
                    // Corner 0 has the smaller Y and corner 2 the greater. A place therefore has
                    // to end before the stick begins, and begin where the effects have ended.
                    EXPECT_LE(area[2].Y, screen.Joystick->GetComponent<Rectangle>()->Corners()[0].Y);
                    EXPECT_GE(area[0].Y, effects.Corners()[2].Y);
                }
        }
    }

    TEST_F(UIPlayControllerTest, AnotherLanguageReachesTheDisplaysOfTheWorld)
    {
        const auto& screen = *Clone(&Templates::Get<UIPlayController>("UI/OuterUI"));
        FrameLoop::Current().RunFor(1);
        // Two languages in turn, so at least one round is a real change, whichever language was
        // set at the start.
        for (const auto& [language, day] : {std::pair{"En", " d"}, {"Ru", " д"}})
        {
            PlayerOptionsExt::SetLanguage(language);
            // No frame runs after the change, so the text has to be rewritten by the change itself
            // and not by a later update.
            EXPECT_TRUE(screen.DaysText->Content.ends_with(day)) << screen.DaysText->Content;
        }
    }

    TEST_F(UIPlayControllerTest, TheMenuOffersBuildingsWhenTheStoryHasComeToThem)
    {
        using enum ETutorialStep;
        const auto& screen = *Clone(&Templates::Get<UIPlayController>("UI/OuterUI"));
        // Moves the story to the step on the client alone, gives the menu a second to notice and
        // tells whether it offers the buildings.
        const auto isOfferedAt = [&screen](ETutorialStep step)
        {
            PlayerModel::SetTutorialStepLocal(step);
            FrameLoop::Current().RunFor(1);
            return screen.BuildingsButton->IsActive();
        };
        PlayerModel::SetTutorialStepLocal(T05Chests);
        UIPlayController::I->ShowShops(true);
        EXPECT_FALSE(isOfferedAt(T05Chests));
        // The menu was opened at an earlier step and is not opened again, so the entry has to
        // appear in a menu that is already on the screen.
        EXPECT_TRUE(isOfferedAt(T09HarvesterBegin)) << "while it is open";
        // With the list of buildings unfolded the entry that leads to it would be there twice, so
        // it goes although the story is far enough.
        RightCategoryButtonsContoller::I->ShowBuildButtons(true);
        EXPECT_FALSE(isOfferedAt(T09HarvesterInstalled)) << "beside what it has unfolded";
        const auto* defence = screen.BuildingsSubCategoryes->FindBelow("DefenceTab")->GetComponent<Button>();
        EXPECT_EQ(defence->IsInteractable, screen.ShopButtonDefence->IsInteractable) << "both lead to one page";
    }

    TEST_F(UIPlayControllerTest, TheMenuCutsNoEntryInTwo)
    {
        const auto& screen = *Clone(&Templates::Get<UIPlayController>("UI/OuterUI"));
        // The step is set before the menu opens, so that entries which depend on the story are not
        // held back by an early one.
        PlayerModel::SetTutorialStepLocal(ETutorialStep::Finish);
        FrameLoop::Current().RunFor(1);
        UIPlayController::I->ShowShops(true);
        for (const bool hasBuildings : {false, true})
        {
            RightCategoryButtonsContoller::I->ShowBuildButtons(hasBuildings);
            FrameLoop::Current().RunFor(1);
            // The lower edge of the visible part of the menu, where an entry could be cut. It is
            // measured again for each state, as the list of buildings changes what is in the menu.
            const float end = RightCategoryButtonsContoller::I->Scroll->Corners()[0].Y;
            for (const auto& entry : screen.ShopButton->Parent()->Children())
            {
                const auto corners = entry->GetComponent<Rectangle>()->Corners();
                // An entry must lie wholly above the edge or wholly below it, give or take 1. With
                // the edge at 100, an entry from 99.5 to 150 passes, and so does one from 40 to
                // 100.5, but one from 80 to 140 is cut.
                EXPECT_TRUE(corners[0].Y > end - 1 || corners[2].Y < end + 1) << entry->Name;
            }
        }
    }

    TEST_F(UIPlayControllerTest, TheStorysMapFitsAWindowThatHasChangedItsShape)
    {
        auto& screen = *Clone(&Templates::Get<UIPlayController>("UI/OuterUI"));
        FrameLoop::Current().RunFor(1);
        // Opens the full map, lets it settle, reads its scale and closes it again, so that each
        // call measures a fresh opening in the present shape.
        const auto scale = [&screen]
        {
            const auto& map = *screen.OpenTaskMap(MapStatus::FullMap);
            FrameLoop::Current().RunFor(2);
            // Kept as a number, because the map is closed before the function returns.
            const float shown = map.GetTransform().Scale().X;
            screen.CloseCurrentUI();
            FrameLoop::Current().RunFor(1);
            return shown;
        };
        EXPECT_FLOAT_EQ(scale(), 1);
        {
            const Interface upright{{960, 1010}};
            FrameLoop::Current().RunFor(1);
            EXPECT_LT(scale(), 0.9F) << "its cross would be outside";
        }
        FrameLoop::Current().RunFor(1);
        // The scale has to be worked out at each opening: one that was kept from the narrow shape
        // would still be below 0.9.
        EXPECT_FLOAT_EQ(scale(), 1);
    }

    // A shortage leads from it into the craft, whose screen takes the place of the world's.
    TEST_F(UIPlayControllerTest, WhoGoesToTheCraftForHisReturnChoosesAfterwards)
    {
        // Clones a screen and gives it three seconds, in which it can also bring back a window
        // that is still owed to the player.
        const auto open = []
        {
            auto& screen = *Clone(&Templates::Get<UIPlayController>("UI/OuterUI"));
            Pass(3);
            return Link(&screen);
        };
        UIController::Game3d = &Object::Create("World");
        auto screen = open();
        // A new screen without a defeat shows no window, so the one found later comes from the
        // defeat and not from the cloning.
        EXPECT_FALSE(UIObjects::IsActive<DefeatUIController>());
        // In the second round the window of the first defeat is still open, so the new defeat also
        // has to replace the old one.
        for (const auto defeat : {EDefeat::HeroKilled, EDefeat::CapsuleDestroyed})
        {
            screen->ShowDefeat(defeat);
            Pass(1);
            // Stands for the change to the craft. The window goes with the screen, but the defeat
            // must be remembered elsewhere.
            screen->GetObject().DestroyNow();
            ASSERT_FALSE(UIObjects::IsActive<DefeatUIController>());
            screen = open();
            ASSERT_TRUE(UIObjects::IsActive<DefeatUIController>());
            // The type has to survive as well, since a window for the wrong defeat would offer the
            // wrong choice.
            EXPECT_EQ(UIObjects::Defeat()->DefeatType, defeat);
        }
    }

    // To close it would be a choice, and cost a life.
    TEST_F(UIPlayControllerTest, TheWindowOfADefeatStaysUntilHeChooses)
    {
        UIController::Game3d = &Object::Create("World");
        auto& screen = *Clone(&Templates::Get<UIPlayController>("UI/OuterUI"));
        FrameLoop::Current().RunFor(1);
        screen.ShowDefeat(EDefeat::HeroKilled);
        FrameLoop::Current().RunFor(1);
        const auto window = UIObjects::Defeat();
        EXPECT_EQ(UIController::I->SubScreen(), ESubScreen::OuterDefeat);
        // A turn of the screen rearranges the displays, and the window has to stay through that as
        // well.
        const Interface upright{{720, 1280}};
        FrameLoop::Current().RunFor(1);
        EXPECT_FALSE(UIPlayController::IsHorisontal);
        EXPECT_TRUE(window->IsActive());
        // A destroyed capsule takes over the window that is open for the hero's death. The second
        // call shows that it does not work the other way round.
        screen.ShowDefeat(EDefeat::CapsuleDestroyed);
        screen.ShowDefeat(EDefeat::HeroKilled);
        EXPECT_TRUE(window->IsActive());
        EXPECT_EQ(window->DefeatType, EDefeat::CapsuleDestroyed);
    }

    // The message about the lost connection may stand longer than the time in which he has to choose.
    TEST_F(UIPlayControllerTest, WhoseReturnWasAskedForWithoutAConnectionIsAskedAnew)
    {
        // Five seconds more than the window waits for a choice, so the countdown has surely run
        // out after it.
        constexpr float choice = DefeatUIController::Countdown + 5;

        const auto asked = [] { return RequestCounts::Counts[OperationCode::Respawn].Sent; };
        UIController::Game3d = &Object::Create("World");
        auto& screen = *Clone(&Templates::Get<UIPlayController>("UI/OuterUI"));
        FrameLoop::Current().RunFor(1);
        // With lives in stock the window can ask for a return by itself when the time is up.
        Model().Player->Currencies.SetLifes(2);
        screen.ShowDefeat(EDefeat::HeroKilled);
        Pass(choice);
        const auto& life = *UIObjects::Defeat()->RespawnLife.Button;
        // The countdown has sent the first request. It is compared with 1 and not with an earlier
        // count, so it relies on no return having been asked for before this test.
        ASSERT_EQ(asked(), 1);
        // While the request is on its way the button is locked, which keeps a second tap from
        // spending another life.
        ASSERT_FALSE(life.IsInteractable);
        // The first request got no answer and will get none after the new connection, so the
        // choice has to be opened again.
        Game().OnConnectToServer();
        EXPECT_TRUE(life.IsInteractable);
        Pass(choice);
        // The countdown has started anew as well: without a tap a second request goes out when it
        // ends.
        EXPECT_EQ(asked(), 2);
    }
}
