// The good hero's magic, and the pointers by which the player aims it.

#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/craft/board/StarController.h"
#include "client/craft/quests/QuestScene.h"
#include "client/craft/quests/StuckCheck.h"
#include "client/craft/quests/figures/Snake.h"
#include "client/craft/rules/FieldCommon.h"
#include "client/ui/LocalText.h"
#include "common/craft/BaseQuestReciept.h"
#include "common/player/Player.h"
#include "common/protocol/EServerCommand.h"

namespace Trelvane::Client
{
    using namespace QuestScene;

    namespace
    {
        // By ActionTypeE.
        constexpr EBonus Bonuses[] = {EBonus::D1EtherealElement, EBonus::D1ObstacleDestroyer, EBonus::D1Amplifier,
                                      EBonus::D1ExtraHammers, EBonus::D1SatelliteArmor};
        constexpr float ActionPitch = 70, SlideSeconds = 0.4f;

        int Held(EBonus bonus)
        {
            return PlayerModel::I->Player->Bonuses.Count(bonus);
        }

        Board::Places EmptyCells()
        {
            Board::Places places;
            for (const auto* cell : Field().WorkFieldCells)
                if (const auto at = Board::PlaceOf(*cell); !cell->Cell && !Field().SpellAt(at) && !Field().IsBusy(at))
                    places.push_back(at);
            return places;
        }

        Board::Places Obstacles(bool alsoShreddersAndMarks)
        {
            std::set<std::pair<uint8_t, uint8_t>> cells;
            for (const auto& spell : Field().CraftSpellList)
                if (spell->IsObstacle() || (alsoShreddersAndMarks && spell->IsShreder()))
                    cells.emplace(spell->Position.front().X, spell->Position.front().Y);
            if (alsoShreddersAndMarks)
                for (const auto& mark : Field().MarksList)
                    cells.emplace(mark->BindPlace.X, mark->BindPlace.Y);
            Board::Places places;
            for (const auto& [x, y] : cells)
                places.push_back({x, y});
            return places;
        }
    }

    std::array<Object*, 5> CraftRightPanelController::Actions() const
    {
        return {Action1, Action2, Action3, Action4, Action5};
    }

    bool CraftRightPanelController::IsHaveBonuses()
    {
        return std::ranges::any_of(Bonuses, &Held);
    }

    void CraftRightPanelController::CheckBonuses()
    {
        const bool hasArmor = State().FreeArmor() > 0;
        for (int number = 0; auto* action : Actions())
        {
            const int held = Held(Bonuses[number++]);
            auto& count = *action->Child(0)->GetComponent<Text>();
            count.Content = held > 0 ? std::to_string(held) : "";
            if (action == Action5 ? hasArmor || held < 1 : !hasArmor && held < 1)
                action->SetActive(false);
        }
        ResetActionPanelState();
    }

    void CraftRightPanelController::OnClickShowActionPanel()
    {
        if (!IsActionPanelShow && State().FreeArmor() < 1 && !IsHaveBonuses())
        {
            ShowText(LocalText::Get("QuestNoMagic"));
            return;
        }
        Hear("Craft/InCraft/assistant_ability_open");
        IsActionPanelShow = !IsActionPanelShow;
        ActionPanel->SetActive(true);
        SlideActions(IsActionPanelShow);
    }

    void CraftRightPanelController::ResetActionPanelState()
    {
        if (IsActionPanelShow)
            SlideActions(true);
    }

    // From behind their button to its left, and back.
    void CraftRightPanelController::SlideActions(bool isOut)
    {
        float place = 0;
        for (auto* action : Actions())
        {
            auto& area = *action->GetComponent<Rectangle>();
            Tweens::Kill(area);
            place -= isOut && action->IsActiveSelf() ? ActionPitch : 0;
            Tweens::Move(area, EAxis::X, place, SlideSeconds)
                .OnDone(this, [this] { ActionPanel->SetActive(IsActionPanelShow); });
        }
    }

    void CraftRightPanelController::OnClickDoAction(ActionTypeE action)
    {
        const auto bonus = Bonuses[ToNumber(action)];
        const bool isByArmor = State().FreeArmor() > 0;
        // One that is still to be aimed is not given up for another: it has been paid for.
        if (Field().CurrentGameStatus != GameStatus::InProgress || OnSelectCell || (!isByArmor && Held(bonus) < 1))
            return;
        // Both are taken when the magic lands; a point of armour is kept for it from now on.
        auto effect = EffectOf(action,
                               [=, this]
                               {
                                   isArmorKept_ = false;
                                   isByArmor ? ServerController::Game->SendAddBonus(EServerCommand::UseCraftArmor)
                                             : ServerController::Game->SendUseBonus(bonus, 0);
                               });
        if (!effect)
            return;
        Field().ChangeGameStatus(GameStatus::IsPause);
        isArmorKept_ = isByArmor;
        State().GoodHeroReservedLives += isByArmor;
        UpdateHealthStats();
        GoodHero().DoMagic(std::move(effect));
    }

    // None when there is nothing to aim it at.
    CraftRightPanelController::Action CraftRightPanelController::EffectOf(ActionTypeE action, Action pay)
    {
        switch (action)
        {
        case ActionTypeE::SpawnRandomGold:
            return EmptyCells().empty() ? Action() : [=, this] { PickCellForGoldenCube(pay); };
        case ActionTypeE::DestroyBlock:
            return Obstacles(true).empty() ? Action() : [=, this] { PickObstacle(true, pay); };
        case ActionTypeE::ActivateRandom:
        {
            const auto evil = FieldCommon::FindElementByState(Field(), EElementState::EvilAwake);
            const auto target = evil ? evil->Place() : StuckCheck::FirstSleeper(Field());
            if (!target)
                return nullptr;
            return [=, this]
            {
                pay();
                CastState(*target, evil ? EElementState::NeutralSleep : EElementState::GoodAwake);
            };
        }
        case ActionTypeE::SendHammers:
            return [=, this]
            {
                pay();
                SendHammers(1);
            };
        case ActionTypeE::AddArmorHP:
            return [=, this]
            {
                pay();
                ++State().GoodHeroArmor;
                Field().CheckAction();
                UpdateHealthStats();
            };
        }
        return nullptr;
    }

    void CraftRightPanelController::PickCellForGoldenCube(Action onPicked)
    {
        Pick(&EmptyCells, "QuestPickCell", std::move(onPicked), [this] { CastGoldenCube(posSelectCell); });
    }

    void CraftRightPanelController::PickObstacle(bool alsoShreddersAndMarks, Action onPicked)
    {
        const auto remove = [this]
        {
            CastAt(posSelectCell,
                   [at = posSelectCell]
                   {
                       if (const auto spell = Field().SpellAt(at))
                           spell->IsGlass() ? spell->Remove() : spell->DestroySpell();
                       else
                           Field().DestroyMark(at);
                       Field().Recalculate();
                   });
        };
        Pick([=] { return Obstacles(alsoShreddersAndMarks); }, "QuestPickObstacle", std::move(onPicked), remove);
    }

    void CraftRightPanelController::Pick(std::function<std::vector<Position>()> cells, const char* request,
                                         Action onPicked, Action cast)
    {
        PickText->Content = LocalText::Get(request);
        pickableCells_ = std::move(cells);
        PointAtCells(
            [onPicked, cast]
            {
                if (onPicked)
                    onPicked();
                cast();
            });
    }

    // The player may go on with his moves before he picks, and these change what there is to pick.
    void CraftRightPanelController::PointAtCells(Action onSelect)
    {
        const auto cells = pickableCells_();
        if (cells.empty())
            return ClearDeathReasonsPointers();
        CreateDeathReason(cells);
        PickCloud->SetActive(true);
        OnSelectCell = std::move(onSelect);
    }

    void CraftRightPanelController::RefreshPick()
    {
        if (OnSelectCell)
            PointAtCells(OnSelectCell);
    }

    void CraftRightPanelController::CreateDeathReason(const std::vector<Position>& cells)
    {
        DeathResounsPointersUI->DestroyChildren();
        for (const auto cell : cells)
        {
            auto& pointer = Make<Button>("Quests/Pick", *DeathResounsPointersUI);
            pointer.GetObject().Name = fmt::format("Pick_{0}_{1}", cell.X, cell.Y);
            CellCover::Put(pointer, CellCover::LocalOf(cell));
            pointer.OnClick.Add(this, [this, cell] { ClickDoActionOnGrid(cell); });
            Pulse(*pointer.GetObject().Child(0), 0.7f);
        }
    }

    void CraftRightPanelController::ClickDoActionOnGrid(Position cell)
    {
        posSelectCell = cell;
        if (const auto action = OnSelectCell)
            action();
        ClearDeathReasonsPointers();
    }

    void CraftRightPanelController::ClearDeathReasonsPointers()
    {
        OnSelectCell = nullptr;
        PickCloud->SetActive(false);
        DeathResounsPointersUI->DestroyChildren();
        if (!std::exchange(isArmorKept_, false))
            return;
        State().GoodHeroReservedLives = std::max(0, State().GoodHeroReservedLives - 1);
        UpdateHealthStats();
    }

    void CraftRightPanelController::SendHammers(int amount)
    {
        constexpr float Apart = 50;
        if (auto* quest = Field().Quest())
            quest->FakeHammers += HammersInABlow * amount;
        Hear("Craft/InCraft/GoodHummers");
        for (const float above : {Apart, 0.0f, -Apart})
            StarController::I->CreateStar(PlaceOf(GoodHero().Hand->GetObject()) + Vector2{0, above}, EStat::ThreeLine,
                                          0.1f, UILinks::I->StartsUI, true, 0);
        Field().ChangeSteps(HammersInABlow * amount, true);
    }

    void CraftRightPanelController::CastGoldenCube(Position at)
    {
        Field().SetBusy(at, true);
        CastAt(at,
               [at]
               {
                   Field().SetBusy(at, false);
                   if (!Field().CellAt(at).Cell)
                       Field().CreateGoldenCube(at);
               });
    }

    void CraftRightPanelController::CastState(Position at, EElementState state)
    {
        CastAt(at,
               [element = Field().ElementAt(at), state]
               {
                   if (element && element->IsSealed())
                       element->ChangeState(state);
                   Field().Recalculate();
               });
    }

    void CraftRightPanelController::CastAt(Position at, Action onEnd)
    {
        CreateLineExplosive(GoodHero().Hand->GetObject(), Field().CellView(at).GetObject(),
                            Lifetime(this).Guard([onEnd] { IsFinished() ? void() : onEnd(); }));
    }

    void CraftRightPanelController::CreateLineExplosive(Object& from, Object& to, Action onEnd)
    {
        Hear("Craft/InCraft/Quest/Good/GoodMagic", 0.5f);
        auto& snake = Make<Snake>("Snake", *UILinks::I->EffectUIOn);
        snake.StartShake(from, to);
        snake.ShowBubbles(std::move(onEnd));
    }

    // A tap on him: who has only been idle is let off, who is stuck need not wait.
    void CraftRightPanelController::SpeedUpEvil()
    {
        if (const auto& quest = CraftQuestController::I)
            std::exchange(quest->IsDeadHero, false) ? quest->StopEvil() : quest->SpeedUpEvil();
    }
}
