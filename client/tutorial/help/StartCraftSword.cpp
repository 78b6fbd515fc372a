/*
 * Sends the player into his first craft quest and follows him by events until he is back in the
 * world. Begin sets the tutorial's step, waits for the recipe to start the quest, and joins the
 * handlers. From then on a weapon in the inventory counts for the daily task, and the prize of a
 * finished craft decides whether the next stage or the way back to the world is awaited. The
 * handlers are plain functions without state of their own, so each can name itself to leave its
 * event.
 */
#include "client/tutorial/help/StartCraftSword.h"

#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/craft/Base.h"
#include "client/craft/flow/CraftCommon.h"
#include "client/craft/quests/CraftQuestController.h"
#include "client/craft/quests/result/CraftQuestStageResoultWin.h"
#include "client/heroes/menu/NavigationTopPanelController.h"
#include "client/toolkit/GameEvents.h"
#include "client/tutorial/TutorialHelper.h"
#include "client/tutorial/chapters/T1LandingController.h"
#include "client/tutorial/help/HelpPointers.h"
#include "client/ui/Attention.h"
#include "client/ui/UIController.h"
#include "client/ui/world/UIPlayController.h"
#include "common/craft/BaseQuestReciept.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/player/progress/EHelp.h"
#include "common/protocol/EScreen.h"
#include "common/protocol/ESubScreen.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Client
{
    using namespace HelpPointers;

    namespace
    {
        constexpr const char* FirstQuest = "Quest0_1";

        void OnUpdateInventoryEvent()
        {
            if (PlayerModel::I->Inventory->OfType<BaseWeapon>().empty())
                return;
            // It leaves before it reports, so that later changes of the inventory do not count
            // again.
            PlayerModel::I->OnUpdateInventory.Remove(Handler<>(&OnUpdateInventoryEvent));
            ServerController::Game->SendDaylikAddCount(ETask::T5Craft, 1);
        }

        void OnNextStage()
        {
            constexpr float untilPrize = 9;

            // The hint needs no owner and comes nine seconds later, even if the window of the
            // result has closed by then.
            Dock::SetDelay(Ownerless, untilPrize, [] { TutorialHelper::ShowHelp(EHelp::GetCraftPrize, false); });
            if (CraftQuestStageResoultWin::I)
                CraftQuestStageResoultWin::I->OnNextStage.Remove(Handler<>(&OnNextStage));
        }

        // The prize is told by its text. "Crystals" ends the way, and the handler leaves; "Keys"
        // keeps it joined for the next craft and waits for the change of stage; with another prize
        // nothing happens.
        void OnCraft(const CraftResult& result)
        {
            constexpr float untilWorld = 10;

            const auto& quest = CraftQuestController::I;
            // While a quest is open, its first win decides, not simply the result that came with
            // the event.
            const auto& prize = (quest ? quest->FirstWin(result) : result).Prize;
            if (prize.find("Crystals") != std::string::npos)
            {
                ServerController::Game->OnEndCraft.Remove(Handler<const CraftResult&>(&OnCraft));
                const auto goOn = []
                {
                    // Looked up only after the ten seconds, in which the window may have come or
                    // gone. Without it, one who is on the craft's screen is left there.
                    const auto& result = CraftQuestStageResoultWin::I;
                    const bool isLeaving =
                        result ? result->IsExitNow : UIController::I->ActiveUI() == EScreen::CraftUI; // or he plays on
                    if (!UIController::IsInGame() && !isLeaving) // he may have left by himself
                        UIController::I->SwitchScreen(EScreen::OuterUI, true, ESubScreen::None, true);
                };
                // The window opens after the board's end, and its table after the prize.
                const auto hasTable = []
                {
                    // Without a quest there is no table to wait for, and the countdown begins at
                    // once.
                    return !CraftQuestController::I ||
                           (CraftQuestStageResoultWin::I && CraftQuestStageResoultWin::I->IsForceWin);
                };
                Dock::DoWhen(Ownerless, hasTable, [goOn] { Dock::SetDelay(Ownerless, untilWorld, goOn); });
            }
            else if (prize.find("Keys") != std::string::npos) // its window opens after the board's end
                Dock::DoWhen(
                    Ownerless, [] { return static_cast<bool>(CraftQuestStageResoultWin::I); },
                    [] { Join(CraftQuestStageResoultWin::I->OnNextStage, &OnNextStage); });
        }

        // Who looks into the craft's menu before he has his sword is shown the way out of it.
        void CloseInnerUI(ESubScreen page, EScreen)
        {
            constexpr float stay = 5;

            // The step T06CraftSwordEnd itself still gets the hint; the first change of screen in
            // a later step takes the handler off.
            if (PlayerModel::TutorialStep() > ETutorialStep::T06CraftSwordEnd)
                return GameEvents::OnScreenChange.Remove(Handler<ESubScreen, EScreen>(&CloseInnerUI));
            if (page != ESubScreen::InnerCraftCrafting)
                return;
            // The page is asked for again after five seconds, as he may have found the way out by
            // himself.
            Dock::SetDelay(NavigationTopPanelController::I, stay,
                           []
                           {
                               if (UIController::I->SubScreen() == ESubScreen::InnerCraftCrafting)
                                   Circle(NavigationTopPanelController::I->CloseButton, EHelp::None);
                           });
        }
    }

    // With a weapon won before, his quest ends as soon as he has a look at it, and the next one begins.
    static void AwaitForge()
    {
        constexpr float patience = 60;

        const auto& chapter = T1LandingController::I;
        if (!chapter)
            return;
        chapter->IsForgeOpening = true;
        // The limit is fixed when the wait begins: begun at second 100, it ends after second 160
        // at the latest. So the flag comes down even if he never gets to another screen.
        Dock::DoWhen(
            chapter,
            [latest = Times::TimeFromStartup + patience]
            {
                const auto& screens = *UIController::I; // a page of the world hides it, too
                const bool isThere = screens.ActiveUI() != EScreen::OuterUI && screens.IsSettled();
                return isThere || Times::TimeFromStartup > latest;
            },
            [] { T1LandingController::I->IsForgeOpening = false; });
    }

    void StartCraftSword::Begin()
    {
        PlayerModel::TrySetTutorialStep(ETutorialStep::T06CraftSwordBegin);
        const auto start = []
        {
            // Found once before, but looked up again: between that check and this start he may
            // have spent time in windows and with prizes.
            if (const auto recipe = Base::FindReciept(FirstQuest))
                FrameLoop::Hub().Run(
                    UIPlayController::I->ShowPrinter([recipe] { CraftCommon::StartCraftFromTask(recipe); }));
        };
        // He may still be choosing the prizes of a battle.
        const auto craft = [start] { Attention::Await(EGuest::Forge, start); };
        // The recipe may not be there yet. The check answers false until it is, and hands the
        // start on in the same call that answers true.
        Dock::DoWhen(Ownerless, 0,
                     [craft]
                     {
                         const bool isThere = Base::FindReciept(FirstQuest) != nullptr;
                         if (isThere)
                             Dock::DoAfterCloseUI(Ownerless, craft);
                         return isThere;
                     });
        Join(PlayerModel::I->OnUpdateInventory, &OnUpdateInventoryEvent);
        Join(ServerController::Game->OnEndCraft, &OnCraft);
        T1LandingController::ClearTargets(true);
        AwaitForge();
        Join(GameEvents::OnScreenChange, &CloseInnerUI);
    }
}
