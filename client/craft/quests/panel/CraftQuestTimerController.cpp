#include "client/craft/quests/panel/CraftQuestTimerController.h"

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/craft/animation/GlobalTime.h"
#include "client/craft/board/ElementShadow.h"
#include "client/craft/quests/QuestScene.h"
#include "client/heroes/menu/NavigationTopPanelController.h"
#include "common/craft/BaseReciept.h"
#include "common/craft/CraftCommon.h"
#include "common/player/Player.h"
#include "common/util/TextResource.h"

namespace Trelvane::Client
{
    RECORDS(CraftQuestTimerController)

    using namespace QuestScene;

    namespace
    {
        std::string LookOf(const Element& element)
        {
            return NameOf(element.Type) + NameOf(element.ColorType);
        }

        GameBoardRecord Snapshot()
        {
            GameBoardRecord record;
            for (const auto& element : Field().Elements())
                record.Elements.push_back(*element->Elem);
            for (const auto& spell : Field().CraftSpellList)
                if (spell->IsObstacle())
                    record.Spells.push_back(spell->Saved());
            std::ranges::copy_if(Board::AllPlaces(), std::back_inserter(record.Chips),
                                 [](Position at) { return Field().HasChip(at); });
            record.Stock = Field().ExtraElementsAmout;
            return record;
        }

        void RestoreChips(const std::vector<Position>& chips)
        {
            for (const auto at : Board::AllPlaces())
                if (const bool was = std::ranges::count(chips, at) > 0; was != Field().HasChip(at))
                    was ? Field().GraveModule(at, false) : Field().RemoveChip(at);
        }

        std::map<std::string, int> CountElements()
        {
            std::map<std::string, int> counts;
            for (const auto& element : Field().Elements())
                if (!element->IsGoldCube())
                    ++counts[element->Elem->ID];
            return counts;
        }

        // An armour's stock is the player's own: he gets what he has laid since, and keeps what he has won.
        void GiveBackFrom(std::map<std::string, int> laid)
        {
            for (const auto& [id, count] : CountElements())
                laid[id] -= count;
            for (const auto& [id, count] : laid)
                if (count > 0)
                    Field().AddElementToRecept(id, count);
        }
    }

    void CraftQuestTimerController::OnWake()
    {
        I = this;
    }

    void CraftQuestTimerController::Init()
    {
        TopTimerCover->FillAmount = 0;
        DownTimerCover->FillAmount = 1;
        Field().OnMoveElementTemp.Add(this, [this](const Board::Elem&, Position, Position) { StepOn(); });
        Field().OnCreateElementTemp.Add(this, [this](const Board::Elem&, Position) { StepOn(); });
        Field().OnCreateModule.Add(this, [this] { StepOn(); });
        Field().OnDestroyModule.Add(this, [this](Position) { StepOn(); });
    }

    void CraftQuestTimerController::BeginHistory()
    {
        InitialGameBoardState = Snapshot();
        HistoryList.clear();
        Steps = 0;
        hasMoved_ = Field().StageNumber > 0;
    }

    void CraftQuestTimerController::StepOn()
    {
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
        HistoryList.push_back(Snapshot());
    }

    bool CraftQuestTimerController::IsMoveMade() const
    {
        return hasMoved_;
    }

    const GameBoardRecord& CraftQuestTimerController::RecordAt(int steps) const
    {
        return steps >= std::ssize(HistoryList) ? InitialGameBoardState : HistoryList.rbegin()[steps];
    }

    void CraftQuestTimerController::OpenTimerDialog()
    {
        const auto& wallet = PlayerModel::I->Player->Currencies;
        HealthText->Content = wallet.IsHasLife() ? wallet.LifeString() : "0";
        Panel().RestartText->Content = wallet.IsHasLife() ? TextResource::Заново : TextResource::Выйти;
        TimerNoButtom->SetActive(CraftQuestController::I);
        Panel().TimeSlider->SetSilently(0);
        Panel().TimeSlider->SetRange(0, static_cast<float>(std::max<size_t>(HistoryList.size(), 1)));
        Panel().TimeSlider->SetInteractable(!HistoryList.empty());
        MoveTimerSlider();
    }

    int CraftQuestTimerController::Chosen() const
    {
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
        needMoneyHummer = std::clamp(Field().Recept->Steps, 0, steps);
        needMoneyCrystals = (steps - needMoneyHummer) * CrystalsForAHammer;
        HammerLabel->Content = std::to_string(needMoneyHummer);
        CrystalLabel->Content = std::to_string(needMoneyCrystals);
        StepLabel->Content = std::to_string(steps);
        TimerYesButton->SetInteractable(back > 0);
        ShowTurnSteps(back > 0 ? back : -1);
    }

    void CraftQuestTimerController::ShowTurnSteps(int steps)
    {
        Clear();
        if (steps < 0)
            return;
        IsShowing = true;
        UILinks::I->ElementUI->GetTransform().SetScale(0); // its elements go on with what they are doing
        auto& layer = *UILinks::I->OnElementUI;
        const auto show = [this](Component& picture, Position at)
        {
            CellCover::Put(picture, CellCover::LocalOf(at));
            fakeElements_.push_back(&picture.GetObject());
        };
        const auto& record = RecordAt(steps);
        for (const auto& element : record.Elements)
        {
            auto& shadow = GlobalTime::CreateElement(layer, LookOf(element));
            if (BoardElement::IsGood(element.State) || BoardElement::IsEvil(element.State))
                shadow.ImFace->Sprite =
                    Resources::Load<Sprite>("Elements/Faces/" + LookOf(element) + NameOf(element.State));
            show(shadow, {element.X, element.Y});
        }
        for (const auto& spell : record.Spells)
            show(GlobalTime::CreateImage({}, layer, "Craft/Board/" + NameOf(spell.SpellType)),
                 spell.OccupideCell.front());
    }

    void CraftQuestTimerController::Clear()
    {
        if (!std::exchange(IsShowing, false))
            return;
        for (const auto& picture : std::exchange(fakeElements_, {}))
            picture->DestroyNow();
        UILinks::I->ElementUI->GetTransform().SetScale(1);
    }

    void CraftQuestTimerController::LestTurnBackTime()
    {
        const int steps = Chosen();
        if (steps < 1 || IsRestartNow)
            return;
        MoveTimerSlider(); // the board may have changed since the price was shown
        if (needMoneyCrystals == 0)
            return TurnBackTime(steps);
        PlayerModel::I->TryBuySend(needMoneyCrystals, ECurrency::Crystal,
                                   Lifetime(this).Guard([this, steps] { TurnBackTime(steps); }));
    }

    void CraftQuestTimerController::TurnBackTime(int steps)
    {
        Panel().SwitchPanelState(LeftPanelState::FullOpenCoverdown, nullptr, true);
        Field().ChangeGameStatus(GameStatus::InProgress);
        if (State().GoodHeroHealth < 1)
            State().GoodHeroHealth = PreCraftController::FullHealth;
        Panel().UpdateHealthStats();
        if (CraftQuestController::I)
            CraftQuestController::I->Revive();
        Field().SilentChangeSteps(-needMoneyHummer, false);
        ReversTime(steps);
        Field().Recalculate();
    }

    void CraftQuestTimerController::ReversTime(int steps)
    {
        Clear();
        auto& board = Field();
        const auto record = RecordAt(steps);
        IsReversTime = true;
        board.Initiated = false; // no line is looked for on a board that is half laid
        for (const auto& spell : std::vector(board.CraftSpellList))
            if (spell->IsObstacle())
                spell->Remove();
        const auto before = CountElements();
        for (const auto& element : board.Elements())
            Common::CraftCommon::DestroyElement(element);
        RestoreChips(record.Chips);
        for (const auto& element : record.Elements)
            if (const Position at{element.X, element.Y}; !board.CellAt(at).Cell)
                board.PrimalCreateElement(at, LookOf(element), element.State, element.Power, false);
        for (const auto& spell : record.Spells)
            board.CreateSpell(spell);
        for (const auto& spell : board.CraftSpellList)
            spell->isLives |= board.Custom() && spell->SpellType == CraftSpellTypes::ThreeLineCube;
        board.ExtraElementsAmout = record.Stock;
        if (board.Custom())
            GiveBackFrom(before);
        board.Initiated = true;
        IsReversTime = false;
        HistoryList.resize(HistoryList.size() - std::min<size_t>(steps, HistoryList.size()));
        Steps = 0;
        Panel().RefreshElementsCount();
    }

    void CraftQuestTimerController::DenideTimer()
    {
        if (std::exchange(IsRestartNow, true))
            return;
        if (!PlayerModel::I->Player->Currencies.IsHasLife())
            return NavigationTopPanelController::I->OnBackButtonClick();
        Field().ChangeGameStatus(GameStatus::IsFinished);
        CraftQuestController::I->RestartLevel(IsMoveMade());
    }
}
