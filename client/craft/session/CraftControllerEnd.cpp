/*
 * Ends a session on the board, because the field is filled or because the player leaves. Report
 * sends the request and notes its kind in pending_; CraftResult takes the answer, OnReportFailed a
 * refusal, a lost connection or a timeout, and both empty pending_. A filled custom board goes on
 * to the choice of modules or straight to the result window. One that is left after a move is
 * saved first and changes screen when the answer is there. IsExitNow, isEnding_ and isHandedIn_
 * keep these ways from running into each other.
 */
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/craft/board/s_Figure.h"
#include "client/craft/board/s_chooseModuleSystem.h"
#include "client/craft/flow/CraftCommon.h"
#include "client/craft/flow/PreCraftController.h"
#include "client/craft/quests/CraftQuestController.h"
#include "client/craft/quests/Obstacles.h"
#include "client/craft/quests/panel/CraftQuestTimerController.h"
#include "client/craft/quests/panel/CraftRightPanelController.h"
#include "client/craft/rules/ArmorOutcome.h"
#include "client/craft/session/CraftController.h"
#include "client/craft/session/CraftPerksPanel.h"
#include "client/craft/session/CraftResoultWinLose.h"
#include "client/craft/session/UILinks.h"
#include "client/heroes/menu/NavigationTopPanelController.h"
#include "client/quests/TaskMapControllerBig.h"
#include "client/toolkit/Utils.h"
#include "client/tutorial/StoryRules.h"
#include "client/ui/LocalText.h"
#include "client/ui/MessageBox.h"
#include "client/ui/UIController.h"
#include "client/ui/UIObjects.h"
#include "common/craft/BaseCustomReciept.h"
#include "common/craft/BaseQuestReciept.h"
#include "common/equipment/ArmorPart.h"
#include "common/player/Player.h"
#include "common/protocol/EScreen.h"
#include "common/protocol/EServerCommand.h"
#include "common/protocol/OperationCode.h"

// How a session ends: by its result, or because the player leaves.
namespace Trelvane::Client
{
    using enum EndRecieptTypeE;

    // A refusal or a lost connection fails an open report at once, without waiting for the timer
    // in Report. A successful reply is ignored here, as the result comes through OnEndCraft.
    void CraftController::FollowServer()
    {
        auto& game = *ServerController::Game;
        game.OnEndCraft.Add(this, &CraftController::CraftResult);
        game.OnReply.Add(this,
                         [this](OperationCode answered, bool isDone)
                         {
                             if (answered == OperationCode::EndReciept && !isDone)
                                 OnReportFailed();
                         });
        game.OnDisconnect.Add(this, &CraftController::OnReportFailed);
    }

    // Store marks its copy InProgress, which would contradict an end that is under way. In that
    // case only the mark isKept_ is set.
    void CraftController::Keep()
    {
        isKept_ = Custom() != nullptr;
        if (isKept_ && !pending_ && !isEnding_ && !IsExitNow && CurrentGameStatus != GameStatus::IsFinished)
            Store();
    }

    bool CraftController::AwaitsObstacles() const
    {
        const auto& stage = *Recept->StageList.front();
        return Custom() && !isKept_ && Recept->Status == RecieptStatus::UnStarted && stage.Spells.empty() &&
               stage.Marks.empty();
    }

    void CraftController::Store()
    {
        // Copying the recipe copies the references to its stages, not the stages. The first one is
        // cloned too, or SaveInto would write into the live recipe.
        const auto recipe = MakeRef<BaseCustomReciept>(*Custom());
        const auto stage = MakeRef<BaseQuestStage>(*recipe->StageList.front());
        SaveInto(*stage);
        recipe->StageList.front() = stage;
        recipe->Status = RecieptStatus::InProgress;
        recipe->Progress = Fill.FinishPercent;
        // SessionTime stays put, as only the copy gets the sum. With 100 stored and 60 run the
        // copy says 160; a store 30 later says 190.
        recipe->SessionTime += Times::Now - SessionTime;
        SendElementsLeft();
        CraftCommon::SaveReciept(recipe);
    }

    // ---- to the server and back ----

    void CraftController::Report(EndRecieptTypeE type)
    {
        constexpr float Patience = 20; // seconds; a request that is sent without a connection fails silently
        // Noted before the request goes out, so that the answer can be matched to it. An old timer
        // has to stop, or it would fail the new request too early.
        pending_ = type;
        patience_.Stop();
        patience_ = Delay(Patience, [this] { OnReportFailed(); });
        CraftCommon::EndReciept(*Recept, type);
    }

    // Whatever comes of it, the last moves are paid for.
    void CraftController::ReportFilled()
    {
        // Store sends the elements itself, so doing both would send them twice.
        isKept_ ? Store() : SendElementsLeft();
        Report(EndFilled);
    }

    void CraftController::SendElementsLeft()
    {
        for (const auto& id : Recept->ElementsList)
            ServerController::Game->SendRemoveElement(id, Left(id));
    }

    // Nothing is lost: the board stays, and the player can ask again.
    void CraftController::OnReportFailed()
    {
        // A refusal, a disconnect and the timer can all call this. The first one empties pending_,
        // so the others stop here, as does a timer whose request was answered.
        const auto failed = std::exchange(pending_, std::nullopt);
        if (!failed)
            return;
        IsExitNow = false;
        if (failed == EndReciept)
        {
            // Taken back so that ExitCraft saves the board instead of just leaving.
            isHandedIn_ = false;
            return CraftResoultWinLose::I->OnMakeFailed();
        }
        if (Quest()) // a puzzle that was left: whatever the server says, the player gets out
        {
            MessageBox::I().Show(LocalText::Get("BoardNotEnded"),
                                 Lifetime(this).Guard([this] { Leave(EScreen::OuterUI, ESubScreen::None); }),
                                 LocalText::Get("BoardLeaveAnyway"));
            return;
        }
        if (failed == SaveReciept)
        {
            // ExitCraft had set the status to finished before it saved. Play can go on, unless
            // isEnding_ shows that the result had already come.
            CurrentGameStatus = isEnding_ ? GameStatus::IsFinished : GameStatus::InProgress;
            MessageBox::I().Show(
                LocalText::Get("BoardNotSaved"),
                Lifetime(this).Guard([this] { Leave(EScreen::InnerUI, ESubScreen::InnerCraftCrafting); }),
                LocalText::Get("BoardLeaveAnyway"));
            return;
        }
        // An EndFilled report gets this far. Trying again repeats the report alone, not the
        // elements or the store that ReportFilled sent before it.
        MessageBox::I().Show(LocalText::Get("BoardNotFinished"),
                             Lifetime(this).Guard([this, type = *failed] { Report(type); }),
                             LocalText::Get("BoardTryAgain"));
    }

    void CraftController::OnClickNextEndReciept()
    {
        if (QuestContr)
            return NextStage();
        if (!Initiated || pending_ || isEnding_)
            return;
        // Of squares that share their chips one can be had. He has not chosen, so the first one is.
        if (const auto rival = std::ranges::find(FiguresList, true, &Figure::IsChoose); rival != FiguresList.end())
            SealFigure(*rival);
        if (!pending_) // a field that was full has waited for that only
            ReportFilled();
    }

    void CraftController::NextStage()
    {
        // With four stages last is 3: from stage 1 the jump skips 2, and on stage 3 it is left
        // out.
        if (const int last = static_cast<int>(Recept->StageList.size()) - 1; QuestContr->StageNumber != last)
            QuestContr->NextSmallStage(last, false);
        QuestContr->CompleteQuest(*QuestContr->Quest);
    }

    void CraftController::CraftResult(const Common::CraftResult& res)
    {
        const auto answered = std::exchange(pending_, std::nullopt);
        Recept->Status = static_cast<RecieptStatus>(res.Status);
        if (QuestContr)
            return QuestContr->EndQuest(res);
        if (answered == SaveReciept)
            return Leave(EScreen::InnerUI, ESubScreen::InnerCraftCrafting);
        if (answered == EndReciept)
            return CraftResoultWinLose::I->OnMade();

        RightPanel->SwitchPanelState(LeftPanelState::FullClose);
        const bool setsModules = Recept->Status == RecieptStatus::InSettingModules;
        // isEnding_ is set by the last test, so only when the end really begins, and a second
        // answer stops here. InMelting with no exit under way goes on; a status other than the two
        // named returns. An answer to EndFilled that comes after the timeout has emptied pending_
        // can still begin the end.
        if (!Custom() || IsExitNow || !(setsModules || Recept->Status == RecieptStatus::InMelting) ||
            std::exchange(isEnding_, true))
            return;
        CurrentGameStatus = GameStatus::IsFinished;
        OnClickCell(); // what is open on the board closes
        Utils::FadeAndHide(*CraftUI, 1);
        for (const auto& part : Custom()->PartsPosition) // of an earlier end that was put aside
            part->MaxModulesCount = 0;
        if (!IsShowDigits)
            ShowDigits();
        for (const auto& figure : FiguresList)
            Field->ViewOf(*figure)->HideShowButton(false);

        // Without a slot on the board there is nothing to choose, even if the status asks for
        // modules.
        if (setsModules && std::ranges::any_of(FiguresList, &Figure::IsSlot))
            StartChooseSlotModules();
        else
            EndCraft();
    }

    void CraftController::StartChooseSlotModules()
    {
        Clone(Templates::Find<s_chooseModuleSystem>(s_chooseModuleSystem::Template), {.Parent = UILinks::I->OnHideUI})
            ->Init();
    }

    void CraftController::EndCraft()
    {
        const auto outcome = ArmorOutcome::Settle(*this);
        Clone(Templates::Find<CraftResoultWinLose>(CraftResoultWinLose::Template), {.Parent = UILinks::I->MainCanvas})
            ->Init(outcome);
        Utils::FadeAndHide(*UILinks::I->MainUI, 1);
    }

    // Unlike Store this writes into the live recipe. Custom() is used without a check, so it must
    // not be called for a quest.
    void CraftController::CompleteReciept(EndRecieptTypeE type)
    {
        auto& recipe = *Custom();
        SaveInto(*recipe.StageList.front());
        recipe.Progress = Fill.FinishPercent;
        recipe.Status = RecieptStatus::InProgress;
        // The start moves along with the sum, so a second call after a failure adds only the time
        // since. Begun at 100 and called at 160 and 170, it adds 60 and then 10.
        recipe.SessionTime += Times::Now - std::exchange(SessionTime, Times::Now);
        isHandedIn_ = type == EndReciept;
        Report(type);
    }

    // ---- leaving ----

    void CraftController::ExitCraft()
    {
        if (!Initiated || pending_ || std::exchange(IsExitNow, true))
            return;
        // Without a timer controller the player counts as having moved, so there is no refund.
        const bool hasMoved = !CraftQuestTimerController::I || CraftQuestTimerController::I->IsMoveMade();
        if (Quest())
            return ExitQuest(hasMoved);

        if (!hasMoved && std::exchange(PreCraftController::I->IsFeePaid, false))
            ServerController::Game->SendChangeCurrency(Refund, ECurrency::Gold);
        // A board that was handed in must not be saved, as CompleteReciept would set it back to
        // InProgress.
        if (!hasMoved || isHandedIn_ || !Custom())
            return Leave(EScreen::InnerUI, ESubScreen::InnerCraftCrafting);
        CurrentGameStatus = GameStatus::IsFinished;
        // Has to come before CompleteReciept: AwaitsObstacles asks for the status UnStarted, which
        // is overwritten there.
        if (AwaitsObstacles()) // they are never laid on a board that was put aside
            Obstacles::InitPomehi(*this);
        SendElementsLeft();
        CompleteReciept(SaveReciept); // the screen is left when that is answered
    }

    // A puzzle is reported and waits for the answer, while another quest is left at once and
    // settles a defeat here. Where leaving is refused IsExitNow is cleared, or ExitCraft would
    // ignore the next click.
    void CraftController::ExitQuest(bool hasMoved)
    {
        if (auto* puzzle = dynamic_cast<BasePuzzleReciept*>(Recept.get()))
        {
            if (QuestContr->IsResultComing()) // its window leads on
            {
                IsExitNow = false;
                return;
            }
            if (CurrentGameStatus != GameStatus::IsFinished)
                puzzle->IsOpenZamok = false;
            return Report(EndFilled);
        }
        auto& player = *PlayerModel::I->Player;
        // Once reported, the quest is over when no result is on its way; unreported, when no life
        // is left. Finished, unreported and with a life left gives false, so the story rule holds
        // the player here.
        const bool isOver = CurrentGameStatus == GameStatus::IsFinished &&
                            (QuestContr->IsReported() ? !QuestContr->IsResultComing() : !player.Currencies.IsHasLife());
        if (StoryRules::NobodyLeavesTheForge() && !isOver) // who has lost it finds "Again" beside him
        {
            IsExitNow = false;
            return;
        }
        if (hasMoved && CurrentGameStatus != GameStatus::IsFinished)
        {
            ++player.Skill->LooseInCraft;
            ServerController::Game->SendAddBonus(EServerCommand::CraftDefeatInQuest);
            ServerController::Game->SendChangeCurrency(-1, ECurrency::Life);
        }
        Leave(EScreen::InnerUI, ESubScreen::InnerCraftTasks);
    }

    // The message boxes of OnReportFailed also lead here, after IsExitNow was cleared, so both
    // marks are set again. They keep ExitCraft and Keep from acting while the top panel still
    // moves.
    void CraftController::Leave(EScreen screen, ESubScreen page)
    {
        IsExitNow = true;
        CurrentGameStatus = GameStatus::IsFinished;
        // The life that leaving a quest costs is known to be gone only now.
        const auto go = [screen, page]
        {
            if (page == ESubScreen::InnerCraftTasks && !PlayerModel::I->Player->Currencies.IsHasLife())
                UIController::I->SwitchScreen(EScreen::LobbyUI, false, ESubScreen::LobbyLobby, true);
            else
                UIController::I->SwitchScreen(screen, false, page, true);
        };
        Tweens::Move(*TopPanelContr->GetComponent<Rectangle>(), EAxis::Y, NavMenuY, 2)
            .OnDone(this,
                    [this, go]
                    {
                        // What is on its way there would light up again, and the helpers would shine through the goals.
                        UILinks::I->StartsUI->SetActive(false);
                        PerksInf->StopRoutines();
                        if (const auto story = UIObjects::Loaded<TaskMapControllerBig>(); story && story->IsActive())
                            story->OnClickDestroyMap(); // it lies over all screens
                        if (RightPanel->CurState == LeftPanelState::FullOpenCoverdown)
                            RightPanel->Back->SetActive(false);
                        UIController::I->HideCurrentAndPlayOpenShield(go);
                    });
    }
}
