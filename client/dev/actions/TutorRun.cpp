// The tutorial plays itself, for who wants to see its end.

#include "client/base/chests/BoxController.h"
#include "client/battle/hits/CombatLogic2.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/PersonList.h"
#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/craft/quests/result/CraftQuestStageResoultWin.h"
#include "client/craft/session/CraftController.h"
#include "client/dev/actions/Routines.h"
#include "client/lobby/rewards/LootBoxesUIController.h"
#include "client/lobby/rewards/LootboxUIController.h"
#include "client/quests/DaylikTaskInformer.h"
#include "client/quests/TaskMapQuestControllerSingle.h"
#include "client/terrain/destroy/DestroySystem.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/tutorial/chapters/T1LandingController.h"
#include "client/tutorial/help/CameraHelperController.h"
#include "client/tutorial/help/CircleHelperController.h"
#include "client/tutorial/skip/TutorialSkipController.h"
#include "client/ui/UIController.h"
#include "client/ui/UIObjects.h"
#include "client/ui/floats/UIImages.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/progress/ETutorialStep.h"
#include "common/protocol/EScreen.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/terra/EMob.h"
#include "common/terra/holding/TerraPlayer.h"
#include "platform/scenes/Scenes.h"
#include "platform/time/Clock.h"

namespace Trelvane::Client::Console
{
    namespace
    {
        constexpr Seconds Short{0.5F}, Long{1};
        constexpr float Fast = 3, VeryFast = 300;

        // Null both when no dialog exists and when it is hidden, so callers need only one test.
        TaskMapQuestControllerSingle* OpenDialog()
        {
            auto& dialog = TaskMapQuestControllerSingle::I;
            return dialog && dialog->IsActive() ? dialog.Get() : nullptr;
        }

        // Nobody talks over the prizes of a battle, or over the chests that are left.
        void TakePrizes()
        {
            // Closes one window per call, prizes before chests. If both are open, the second waits
            // for the next call, which is why the loops below call this on each pass.
            if (UIObjects::IsActive<LootboxUIController>())
                UIObjects::Lootbox()->CloseButton->Click();
            else if (UIObjects::IsActive<LootBoxesUIController>())
                UIPlayController::I->CloseCurrentUI();
        }

        Routine Talk()
        {
            // With no dialog open, this short wait is all that happens, so callers may run Talk
            // without checking first.
            co_await Short;
            // The dialog is looked up anew after each wait, since a click may have closed it in
            // the meantime.
            while (auto* dialog = OpenDialog())
            {
                const auto& first = dialog->LeftDialogButton; // of two answers it is the one that leads on
                (first->IsActive() ? first : dialog->NextDialogButton)->Click();
                co_await Long;
            }
        }

        Routine CloseHelp()
        {
            co_await Long;
            if (auto* lesson = Scenes::FindComponent<CameraHelperController>(false))
                lesson->Finish();
            // Closing one circle may uncover or bring another, so the search is repeated until
            // none is found.
            while (auto* circle = Dock::I->MainCanvas->GetObject().GetComponentBelow<CircleHelperController>())
            {
                circle->Close();
                co_await Long;
            }
        }

        Routine TalkToCaptain()
        {
            constexpr int patience = 100;
            // Each attempt waits at least one Long inside CloseHelp, so 100 attempts take 100
            // seconds or more of awaited time. After that the routine gives up, and RunTutor can
            // try again on its next pass.
            for (int attempt = 0; attempt < patience; ++attempt)
            {
                co_await CloseHelp(); // he waits until nothing is explained any more
                TakePrizes();
                if (OpenDialog())
                    break;
                // The captain is clicked through the image that the interface keeps for his
                // transform. He, his image or the button above it may be absent, and each gap
                // leads to another attempt.
                const auto captain = std::ranges::find(PersonList::I().Allies(), EMob::Capitan,
                                                       [](const auto& person) { return person->Id; });
                const auto* sign = captain != PersonList::I().Allies().end() && UIImages::I
                                       ? UIImages::I->GetImage((*captain)->GetTransform())
                                       : nullptr;
                if (auto* button = sign ? sign->GetComponentAbove<Button>() : nullptr)
                {
                    button->Click();
                    break;
                }
            }
            co_await Talk();
        }

        Routine HealTheCaptain()
        {
            // Without the quest there is nothing to heal with yet. After the talk the routine
            // ends, and RunTutor calls it again while the step stays the same.
            if (!PlayerModel::I->TerraPlayer->Dayliks->GetDaylik(ETask::T3HealBox))
            {
                co_await TalkToCaptain(); // he gives the quest, if not now then in a later talk
                co_return;
            }
            // Walks over a copy of the children, because destroying stones can change the list
            // itself. The landing controller needs no test here: RunTutor has just made one and
            // nothing was awaited since.
            for (const auto& stone : std::vector(T1LandingController::I->Quest03Destroy->GetObject().Children()))
                DestroySystem::I->DestroyStone(*stone, 1);
            // The scale of 300 lasts for a single wait and then falls back to 3, before the walk
            // to the boxes begins.
            Clock::SetScale(VeryFast);
            co_await Long;
            Clock::SetScale(Fast);
            // The controller is tested on each pass, since it may vanish during the wait. The loop
            // ends when no healing box is left under its parent.
            while (T1LandingController::I && T1LandingController::I->Quest03HealBoxes->GetObject().ChildCount() > 0)
            {
                DaylikTaskInformer::I->TryGotoTarget();
                co_await Long;
            }
            co_await TalkToCaptain();
        }

        Routine BeatBugs()
        {
            constexpr float blow = 100;
            PlayerLinks::PlayerPerson->IsImmortal = true;
            // CloseHelp waits at least one Long per pass, so the blows of 100 come in rounds and
            // the game goes on between them.
            while (T1LandingController::I && T1LandingController::I->Quest04BagStart->GetObject().ChildCount() > 0)
            {
                co_await CloseHelp(); // no bug comes while something is explained
                TakePrizes();         // or while prizes are chosen
                // A copy again, since a blow may kill and so change the list; the test below skips
                // entries that are empty.
                for (const auto& enemy : std::vector(PersonList::I().Enemies()))
                    if (enemy)
                        CombatLogic2::DirectDamage(*enemy, PlayerLinks::PlayerPerson, blow);
            }
            co_await CloseHelp();
            co_await TalkToCaptain();
        }

        Routine OpenAChest()
        {
            const auto& chests = T1LandingController::I->Quest05Chests;
            // Takes the first place that still exists; with none left the routine returns to
            // RunTutor.
            const auto left = std::ranges::find_if(chests, [](const auto& place) { return bool(place); });
            if (left == chests.end())
                co_return;
            const Link<BoxController> chest = (*left)->GetObject().GetComponentBelow<BoxController>();
            // Ends when a dialog opens, the chest is gone or another screen replaces the world.
            // One pass waits at least 3.5 seconds: 1 after the click, 0.5 in Talk, 1 more and 1 in
            // CloseHelp.
            while (!OpenDialog() && chest && UIController::I->ActiveUI() == EScreen::OuterUI)
            {
                TakePrizes(); // those of the last bugs may come late
                DaylikTaskInformer::I->TryGotoTarget();
                chest->OnClick();
                co_await Long;
                co_await Talk();
                co_await Long;
                co_await CloseHelp();
            }
        }

        Routine ForgeASword()
        {
            constexpr float slow = 5, fast = 10;
            constexpr Seconds board{15}, result{5};

            Clock::SetScale(slow);
            // The forge must be open before the next loop starts. That loop ends on OuterUI, so
            // with the world still on screen it would stop before anything was forged.
            while (UIController::I->ActiveUI() != EScreen::CraftUI)
            {
                TakePrizes(); // the forge waits for that
                co_await Long;
            }
            while (UIController::I->ActiveUI() != EScreen::OuterUI)
            {
                Clock::SetScale(fast);
                // One round awaits 15 seconds three times and then 5, or 50 in all: two presses
                // for the recipe, one for the result. Both controllers are tested after the waits
                // because they may not exist at that moment.
                for (int press = 0; press < 2; ++press)
                {
                    co_await board;
                    if (CraftController::I)
                        CraftController::I->OnClickNextEndReciept();
                }
                co_await board;
                if (CraftQuestStageResoultWin::I)
                    CraftQuestStageResoultWin::I->NextQuestBut->Click();
                co_await result;
            }
        }
    }

    Routine RunTutor()
    {
        using Step = ETutorialStep;

        Clock::SetScale(Fast);
        while (PlayerModel::TutorialStep() != Step::Finish)
        {
            // Waits before anything else, so that each continue below still gives the game time;
            // without it the loop could spin within one frame.
            co_await Short;
            TakePrizes();
            const auto step = PlayerModel::TutorialStep();
            if (auto* offer = Scenes::FindComponent<TutorialSkipController>(false))
                offer->CloseClick();
            if (OpenDialog()) // some talks begin by themselves
            {
                co_await Talk();
                continue;
            }
            if (UIController::I->ActiveUI() == EScreen::OuterUI && !DestroySystem::I->IsActive())
                continue; // a window lies over the world
            // The forge is the one step that does not use the landing controller; the others would
            // have nothing to work on without it.
            if (!T1LandingController::I && step != Step::T06CraftSwordBegin)
                continue;
            // Relies on the order of the enumerators: whatever comes up to T02CreateHero goes to
            // the captain's healing. Each branch handles one step, which is then read afresh; a
            // step without a branch is simply waited out.
            if (step <= Step::T02CreateHero)
                co_await HealTheCaptain();
            else if (step <= Step::T03CameraEnd)
                co_await TalkToCaptain();
            else if (step == Step::T04BugAttack)
                co_await BeatBugs();
            else if (step == Step::T05Chests)
                co_await OpenAChest();
            else if (step == Step::T06CraftSwordBegin)
                co_await ForgeASword();
        }
    }
}
