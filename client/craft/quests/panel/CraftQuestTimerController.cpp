/*
 * Records the board as the player moves and lets him go back to an earlier record for hammers and
 * crystals. Board events run through StepOn, which saves a record after every StepsInARecord of
 * them. The slider picks how many records to go back; MoveTimerSlider turns that into a price and
 * a preview laid over the hidden live elements. LestTurnBackTime settles the crystals,
 * TurnBackTime revives the heroes and takes the hammers, and ReversTime restores the board and
 * cuts the history. BeginHistory must come before any of this, as it stores the board that the
 * history starts from.
 */
#include "client/craft/quests/panel/CraftQuestTimerController.h"

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/craft/animation/GlobalTime.h"
#include "client/craft/board/ElementCover.h"
#include "client/craft/quests/QuestScene.h"
#include "client/heroes/menu/NavigationTopPanelController.h"
#include "client/ui/LocalText.h"
#include "common/craft/BaseReciept.h"
#include "common/player/Player.h"
#include "common/texts/TextResource.h"

namespace Trelvane::Client
{
    RECORDS(CraftQuestTimerController)

    using namespace QuestScene;

    void CraftQuestTimerController::OnWake()
    {
        I = this;
    }

    void CraftQuestTimerController::Init()
    {
        TopTimerCover->FillAmount = 0;
        DownTimerCover->FillAmount = 1;
        // Moving or creating an element and making or destroying a module each count as one step.
        Field().OnMoveElementTemp.Add(this, [this](const Board::Elem&, Position, Position) { StepOn(); });
        Field().OnCreateElementTemp.Add(this, [this](const Board::Elem&, Position) { StepOn(); });
        Field().OnCreateModule.Add(this, [this] { StepOn(); });
        Field().OnDestroyModule.Add(this, [this](Position) { StepOn(); });
    }

    void CraftQuestTimerController::BeginHistory()
    {
        InitialGameBoardState = Field().Remember();
        HistoryList.clear();
        Steps = 0;
        // Reaching a later stage counts as a move even if none was made in it; the flag is never
        // lowered here, not even by going back in time.
        hasMoved_ |= Field().StageNumber > 0;
        RefreshDialog();
    }

    void CraftQuestTimerController::StepOn()
    {
        // Events raised while a record is being restored are not the player's steps.
        if (IsReversTime)
            return;
        hasMoved_ = true;
        if (++Steps < StepsInARecord)
            return;
        Steps = 0;
        SaveToHistory();
    }

    void CraftQuestTimerController::SaveToHistory()
    {
        HistoryList.push_back(Field().Remember());
        RefreshDialog();
    }

    // He may play on beside the open page.
    void CraftQuestTimerController::RefreshDialog()
    {
        // A preview on show means that he has picked a record; opening the dialog again would put
        // the slider back to 0 and lose his choice.
        if (Panel().TimerPanel->IsActive() && !IsShowing)
            OpenTimerDialog();
    }

    bool CraftQuestTimerController::IsMoveMade() const
    {
        return hasMoved_;
    }

    const GameBoardRecord& CraftQuestTimerController::RecordAt(int steps) const
    {
        // Counts back from the newest record, which is 0. With three records, 1 is the second and
        // 3 or more is the board at the beginning.
        return steps >= std::ssize(HistoryList) ? InitialGameBoardState : HistoryList.rbegin()[steps];
    }

    void CraftQuestTimerController::OpenTimerDialog()
    {
        const auto& wallet = PlayerModel::I->Player->Currencies;
        TimerLabel->Content = LocalText::Get(CraftQuestController::I && IsFinished() ? "QuestLost" : "QuestTurnBack");
        HealthText->Content = wallet.IsHasLife() ? wallet.LifeString() : "0";
        Panel().RestartText->Content = CanRestart() ? TextResource::Заново : TextResource::Выйти;
        // DenideTimer restarts through this controller, so the button is there only when the
        // controller is.
        TimerNoButtom->SetActive(CraftQuestController::I);
        Panel().TimeSlider->SetSilently(0);
        // At least 1, because MoveTimerSlider divides by the slider's upper end.
        Panel().TimeSlider->SetRange(0, static_cast<float>(std::max<size_t>(HistoryList.size(), 1)));
        Panel().TimeSlider->SetInteractable(!HistoryList.empty());
        MoveTimerSlider();
    }

    int CraftQuestTimerController::Chosen() const
    {
        // With no records the range still reaches 1, so the choice is held to the real count.
        return std::min(ToIntTruncated(Panel().TimeSlider->Value()), static_cast<int>(HistoryList.size()));
    }

    void CraftQuestTimerController::MoveTimerSlider()
    {
        constexpr float SandSeconds = 0.5f;
        const int back = Chosen();
        const float share = static_cast<float>(back) / Panel().TimeSlider->Most();
        Tweens::Fill(*DownTimerCover, 1 - share, SandSeconds);
        Tweens::Fill(*TopTimerCover, share, SandSeconds);
        const int steps = back * StepsInARecord;
        // Hammers pay first and crystals cover the rest. If 2 records make 10 steps and 4 hammers
        // are left, the price is 4 hammers and crystals for 6. The lower limit keeps a negative
        // stock from raising the crystals.
        needMoneyHummer = std::clamp(Field().Recept->Steps, 0, steps);
        needMoneyCrystals = (steps - needMoneyHummer) * CrystalsForAHammer;
        HammerLabel->Content = std::to_string(needMoneyHummer);
        CrystalLabel->Content = std::to_string(needMoneyCrystals);
        StepLabel->Content = std::to_string(steps);
        TimerYesButton->SetInteractable(back > 0 && !IsOver());
        // Record 0 is a real one, so -1 stands for no preview at all.
        ShowTurnSteps(back > 0 ? back : -1);
    }

    void CraftQuestTimerController::ShowTurnSteps(int steps)
    {
        // The old preview goes first, or its pictures would pile up while the slider moves.
        Clear();
        if (steps < 0)
            return;
        IsShowing = true;
        UILinks::I->ElementUI->GetTransform().SetScale(0); // its elements go on with what they are doing
        auto& layer = *UILinks::I->OnElementUI;
        const auto& stage = *RecordAt(steps).Stage;
        for (const auto at : Board::AllPlaces())
            if (const auto& element = stage.Elements[at.X][at.Y])
            {
                // The view gets a copy of the element, so the record stays as it was saved.
                const auto then = MakeRef<BoardElement>();
                *then->Elem = *element;
                auto& view = *Clone(Templates::Find<ElementCover>(ElementCover::Template), {.Parent = &layer});
                view.Init(then);
                view.ShowKinds(Field().ShowElementsColor, Field().ShowElementsType);
                fakeElements_.push_back(&view.GetObject());
            }
        // Of the spells, only obstacles are drawn, each at the first cell it occupies.
        for (const auto& spell : stage.Spells)
            if (BoardSpell::IsObstacle(spell.SpellType))
            {
                auto& picture = GlobalTime::CreateImage({}, layer, "Craft/Board/" + NameOf(spell.SpellType));
                picture.Area().SetSize(CellCover::Size);
                CellCover::Put(picture, CellCover::LocalOf(spell.OccupideCell.front()));
                fakeElements_.push_back(&picture.GetObject());
            }
    }

    void CraftQuestTimerController::Clear()
    {
        // Lets the callers clear at any time: without a preview nothing happens, and the live
        // layer keeps its scale.
        if (!std::exchange(IsShowing, false))
            return;
        for (const auto& picture : std::exchange(fakeElements_, {}))
            picture->DestroyNow();
        UILinks::I->ElementUI->GetTransform().SetScale(1);
    }

    void CraftQuestTimerController::LestTurnBackTime()
    {
        const int steps = Chosen();
        if (steps < 1 || IsRestartNow || IsOver())
            return;
        MoveTimerSlider(); // the board may have changed since the price was shown
        if (needMoneyCrystals == 0)
            return TurnBackTime(steps);
        // Runs when the purchase is settled, perhaps much later. The lifetime is asked first,
        // since nothing else here may be touched once the controller is gone; a changed choice is
        // refused, because the price was for the old one.
        const auto turnBack = [this, steps, life = Lifetime(this)]
        {
            // He may have had to buy the crystals first, and has gone on meanwhile.
            if (life.IsOver() || steps != Chosen() || IsRestartNow || IsOver())
                return false;
            TurnBackTime(steps);
            return true;
        };
        PlayerModel::I->TryBuySend(needMoneyCrystals, ECurrency::Crystal, turnBack);
    }

    void CraftQuestTimerController::TurnBackTime(int steps)
    {
        Panel().SwitchPanelState(LeftPanelState::FullOpenCoverdown, nullptr, true);
        Field().ChangeGameStatus(GameStatus::InProgress);
        // Only a fallen hero is restored; a wounded one keeps the health he has. The panel is
        // updated after this, so it shows the new number.
        if (State().GoodHeroHealth < 1)
            State().GoodHeroHealth = PreCraftController::FullHealth;
        Panel().UpdateHealthStats();
        if (CraftQuestController::I)
            CraftQuestController::I->Revive();
        // Uses the hammers worked out by the last MoveTimerSlider, which LestTurnBackTime calls
        // just before the price is settled.
        Field().SilentChangeSteps(-needMoneyHummer, false);
        ReversTime(steps);
        Field().Recalculate();
    }

    void CraftQuestTimerController::ReversTime(int steps)
    {
        Clear();
        auto& board = Field();
        // A copy, so that it does not hang on the list, which is cut below.
        const auto record = RecordAt(steps);
        IsReversTime = true;
        board.ReturnTo(record);
        IsReversTime = false;
        // Drops the records that were gone back over: 1 of three leaves two, and the one just
        // restored is now the newest. Going back to the beginning leaves none.
        HistoryList.resize(HistoryList.size() - std::min<size_t>(steps, HistoryList.size()));
        Steps = 0;
        Panel().RefreshElementsCount();
    }

    void CraftQuestTimerController::DenideTimer()
    {
        // Stops a second press while the restart or the exit is under way.
        if (std::exchange(IsRestartNow, true))
            return;
        if (!CanRestart())
        {
            NavigationTopPanelController::I->OnBackButtonClick();
            IsRestartNow = Field().IsExitNow; // the story keeps him in a quest that can still be won
            return;
        }
        CraftQuestController::I->RestartLevel(IsMoveMade());
    }

    bool CraftQuestTimerController::IsOver()
    {
        // A finished quest can still be turned back until its result is reported; without a quest
        // controller it is over at once.
        return IsFinished() && (!CraftQuestController::I || CraftQuestController::I->IsReported());
    }

    // The good hero's fall has cost its life already.
    bool CraftQuestTimerController::IsRestartPaid() const
    {
        return !IsFinished() && IsMoveMade();
    }

    bool CraftQuestTimerController::CanRestart() const
    {
        // A restart during play costs a life once a move is made, and one more must remain to play
        // on: with a single life it is refused then, but allowed before the first move.
        return PlayerModel::I->Player->Currencies.GetLifes() > (IsRestartPaid() ? 1 : 0);
    }
}
