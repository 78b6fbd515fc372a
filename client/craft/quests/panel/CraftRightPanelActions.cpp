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
        // Both are used by SlideActions only.
        constexpr float ActionPitch = 70, SlideSeconds = 0.4f;

        // How many of this bonus the player owns. IsHaveBonuses also uses it as a yes or no, where
        // 0 counts as no.
        int Held(EBonus bonus)
        {
            return PlayerModel::I->Player->Bonuses.Count(bonus);
        }

        // The cells that can take a golden cube: nothing in Cell, no spell on them and not busy.
        // The busy flag matters because CastGoldenCube sets it while a cube is still on its way,
        // so that the same cell is not offered twice.
        Board::Places EmptyCells()
        {
            Board::Places places;
            for (const auto* cell : Field().WorkFieldCells)
                if (const auto at = Board::PlaceOf(*cell); !cell->Cell && !Field().SpellAt(at) && !Field().IsBusy(at))
                    places.push_back(at);
            return places;
        }

        // The set merges doubles: a cell with both a spell and a mark gets one pointer, not two. A
        // spell is listed by its first position alone, so one that covers several cells also gets
        // a single pointer.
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

    // Their order must stay that of Bonuses and ActionTypeE, since CheckBonuses pairs them by
    // counting.
    std::array<Object*, 5> CraftRightPanelController::Actions() const
    {
        return {Action1, Action2, Action3, Action4, Action5};
    }

    bool CraftRightPanelController::IsHaveBonuses()
    {
        return std::ranges::any_of(Bonuses, &Held);
    }

    // A free point of armour pays for any of the first four actions, even when none of their bonus
    // is held. The fifth, which itself adds armour, goes the other way: it is hidden while a point
    // is free, and otherwise needs its bonus. With 1 free point and no bonuses, the first four
    // stay and the fifth goes.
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
        // An action that has just been hidden leaves a gap in an open row, so the row is laid out
        // again.
        ResetActionPanelState();
    }

    void CraftRightPanelController::OnClickShowActionPanel()
    {
        // The refusal concerns opening only; an open row can be closed with nothing left to pay
        // with.
        if (!IsActionPanelShow && State().FreeArmor() < 1 && !IsHaveBonuses())
        {
            ShowText(LocalText::Get("QuestNoMagic"));
            return;
        }
        Hear("Craft/InCraft/assistant_ability_open");
        IsActionPanelShow = !IsActionPanelShow;
        // Switched on for both directions, or the buttons would not be seen sliding back. The end
        // of the slide switches it off if the row is closed.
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
            // The place adds up over the row, and a hidden action adds nothing. With the third
            // hidden, the five go to -70, -140, -140, -210 and -280. Sliding back, all go to 0.
            place -= isOut && action->IsActiveSelf() ? ActionPitch : 0;
            // The end reads IsActionPanelShow, not isOut, so after a quick second tap the latest
            // wish decides.
            Tweens::Move(area, EAxis::X, place, SlideSeconds)
                .OnDone(this, [this] { ActionPanel->SetActive(IsActionPanelShow); });
        }
    }

    // Starts a magic: checks that it can be paid, builds its effect, pauses the game, leaves the
    // payment in settle_ and hands the effect to the good hero. Whatever the effect does, it has
    // to end in Settle, since until then IsMagicUnderWay refuses the next click.
    void CraftRightPanelController::OnClickDoAction(ActionTypeE action)
    {
        const auto bonus = Bonuses[ToNumber(action)];
        const bool isByArmor = State().FreeArmor() > 0;
        if (Field().CurrentGameStatus != GameStatus::InProgress || OnSelectCell || IsMagicUnderWay() ||
            (!isByArmor && Held(bonus) < 1))
            return;
        // Asked for before anything is paused or reserved, so that an action without a target
        // leaves no trace.
        auto effect = EffectOf(action);
        if (!effect)
            return;
        Field().ChangeGameStatus(GameStatus::IsPause);
        // Both are taken when the magic lands, and only if its target is still there. A point of armour is kept for it
        // from now on.
        State().GoodHeroReservedLives += isByArmor;
        // The way of paying is copied at the click: if a point was free then, armour pays,
        // whatever has changed by the landing.
        settle_ = [=, this](bool hasHit)
        {
            if (!hasHit)
            {
                State().GoodHeroReservedLives = std::max(0, State().GoodHeroReservedLives - isByArmor);
                // A miss sends nothing to the server, so the check that otherwise follows its
                // answer (see Init) is made here.
                Field().CheckAction();
            }
            else if (isByArmor)
                ServerController::Game->SendAddBonus(EServerCommand::UseCraftArmor);
            else
                ServerController::Game->SendUseBonus(bonus, 0);
            UpdateHealthStats();
        };
        UpdateHealthStats();
        GoodHero().DoMagic(std::move(effect));
    }

    // None when there is nothing to aim it at.
    CraftRightPanelController::Action CraftRightPanelController::EffectOf(ActionTypeE action)
    {
        switch (action)
        {
        case ActionTypeE::SpawnRandomGold: return EmptyCells().empty() ? Action() : [this] { PickCellForGoldenCube(); };
        case ActionTypeE::DestroyBlock: return Obstacles(true).empty() ? Action() : [this] { PickObstacle(true); };
        case ActionTypeE::ActivateRandom:
        {
            // An awake evil element comes first and is put to sleep; only without one is a random
            // element woken for good. The place is chosen at the click, but CastState looks up the
            // element there when the effect runs.
            const auto evil = FieldCommon::FindElementByState(Field(), EElementState::EvilAwake);
            const auto target = evil ? evil->Place() : StuckCheck::GetRandomElement(Field());
            if (!target)
                return nullptr;
            return [=, this] { CastState(*target, evil ? EElementState::NeutralSleep : EElementState::GoodAwake); };
        }
        case ActionTypeE::SendHammers:
            return [this]
            {
                // Nothing flies to a target here, so the price is settled at once and cannot be
                // missed.
                Settle(true);
                SendHammers(1);
            };
        case ActionTypeE::AddArmorHP:
            return [this]
            {
                Settle(true);
                ++State().GoodHeroArmor;
                Field().CheckAction();
                // Needed again: the call inside Settle came before the armour grew.
                UpdateHealthStats();
            };
        }
        return nullptr;
    }

    // The function is taken out before it is called. A second Settle therefore pays nothing, and
    // IsMagicUnderWay already answers false for whatever the payment sets off.
    void CraftRightPanelController::Settle(bool hasHit)
    {
        if (const auto settle = std::exchange(settle_, nullptr))
            settle(hasHit);
    }

    void CraftRightPanelController::PickCellForGoldenCube()
    {
        // The function is passed, not its result, so that RefreshPick can ask for the cells anew.
        Pick(&EmptyCells, "QuestPickCell", [this] { CastGoldenCube(posSelectCell); });
    }

    void CraftRightPanelController::PickObstacle(bool alsoShreddersAndMarks)
    {
        const auto remove = [this]
        {
            // The cell is copied into the deed, because posSelectCell changes with the next pick
            // while this one may still be in flight.
            CastAt(posSelectCell,
                   [at = posSelectCell]
                   {
                       const auto spell = Field().SpellAt(at);
                       if (!spell && !Field().MarkAt(at))
                           return false;
                       // On a cell with both, only the spell goes and the mark stays.
                       if (spell)
                           spell->IsGlass() ? spell->Remove() : spell->DestroySpell();
                       else
                           Field().DestroyMark(at);
                       Field().Recalculate();
                       return true;
                   });
        };
        Pick([=] { return Obstacles(alsoShreddersAndMarks); }, "QuestPickObstacle", remove);
    }

    void CraftRightPanelController::Pick(std::function<std::vector<Position>()> cells, const char* request, Action cast)
    {
        PickText->Content = LocalText::Get(request);
        pickableCells_ = std::move(cells);
        PointAtCells(std::move(cast));
    }

    // The player may go on with his moves before he picks, and these change what there is to pick.
    void CraftRightPanelController::PointAtCells(Action onSelect)
    {
        // Runs at the start of a pick and again after each recalculation of the board. When the
        // last target has gone, the pick is dropped and settled as a miss, so it costs nothing.
        const auto cells = pickableCells_();
        if (cells.empty())
            return ClearDeathReasonsPointers();
        CreateDeathReason(cells);
        OnSelectCell = std::move(onSelect);
        ShowPickCloud();
    }

    void CraftRightPanelController::RefreshPick()
    {
        // Passed as a copy, so the deed survives even if PointAtCells clears OnSelectCell.
        if (OnSelectCell)
            PointAtCells(OnSelectCell);
    }

    void CraftRightPanelController::CreateDeathReason(const std::vector<Position>& cells)
    {
        // The old pointers go first, or a refresh would lay new ones over them.
        DeathResounsPointersUI->DestroyChildren();
        for (const auto cell : cells)
        {
            auto& pointer = Make<Button>("Quests/ClickButtonPref", *DeathResounsPointersUI);
            pointer.GetObject().Name = fmt::format("Pick_{0}_{1}", cell.X, cell.Y);
            CellCover::Put(pointer, CellCover::LocalOf(cell));
            pointer.OnClick.Add(this, [this, cell] { ClickDoActionOnGrid(cell); });
            Pulse(*pointer.GetObject().Child(0), 0.7f);
        }
    }

    // The deed is copied before HidePointers empties OnSelectCell, and runs after it, so that it
    // may open a pick of its own. ClearDeathReasonsPointers would not do here: it settles the
    // magic as a miss before it is cast.
    void CraftRightPanelController::ClickDoActionOnGrid(Position cell)
    {
        posSelectCell = cell;
        const auto action = OnSelectCell;
        HidePointers();
        if (action)
            action();
    }

    // It lies over the options, with their prices.
    void CraftRightPanelController::ShowPickCloud()
    {
        PickCloud->SetActive(OnSelectCell && CurState != LeftPanelState::FullOpenCoverUp);
    }

    void CraftRightPanelController::HidePointers()
    {
        OnSelectCell = nullptr;
        ShowPickCloud();
        DeathResounsPointersUI->DestroyChildren();
    }

    // Gives up a pick. Without a magic under way, Settle does nothing and only the pointers
    // vanish.
    void CraftRightPanelController::ClearDeathReasonsPointers()
    {
        HidePointers();
        Settle(false);
    }

    // Each blow is three hammers, but the three stars are the same for any amount: 2 blows give 6
    // hammers and still three stars.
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
        // Kept from now until the landing, where the flag is cleared before the cell is tested and
        // whether or not a cube appears.
        Field().SetBusy(at, true);
        CastAt(
            at,
            [at]
            {
                const bool isFree = !Field().CellAt(at).Cell;
                if (isFree)
                    Field().CreateGoldenCube(at);
                return isFree;
            },
            [at] { Field().SetBusy(at, false); });
    }

    void CraftRightPanelController::CastState(Position at, EElementState state)
    {
        // The element is remembered, not its place. It is a miss if there was none or if it is no
        // longer sealed when the magic lands.
        CastAt(at,
               [element = Field().ElementAt(at), state]
               {
                   const bool isThere = element && element->IsSealed();
                   if (isThere)
                       element->ChangeState(state);
                   Field().Recalculate();
                   return isThere;
               });
    }

    // A deed after a strike costs nothing.
    void CraftRightPanelController::CastAt(Position at, std::function<bool()> hit, Action landed)
    {
        // Whether there is something to pay is noted at the cast. Without it, an unpaid deed that
        // lands during a later magic would settle that one.
        const auto land = [this, hit, landed, isPaid = IsMagicUnderWay()]
        {
            if (landed) // also on a board that is over: time may be turned back
                landed();
            // On a finished board `hit` is not even tried, and a paid magic counts as missed.
            const bool hasHit = !IsFinished() && hit();
            if (isPaid)
                Settle(hasHit);
        };
        CreateLineExplosive(GoodHero().Hand->GetObject(), Field().CellView(at).GetObject(), Lifetime(this).Guard(land));
    }

    void CraftRightPanelController::CreateLineExplosive(Object& from, Object& to, Action onEnd)
    {
        Hear("Craft/InCraft/Quest/Good/GoodMagic", 0.5f);
        auto& snake = Make<Snake>("ExplosivePref", *UILinks::I->EffectUIOn);
        snake.StartShake(from, to);
        snake.ShowBubbles(std::move(onEnd));
    }

    // A tap on him: who has only been idle is let off, who is stuck need not wait.
    void CraftRightPanelController::SpeedUpEvil()
    {
        // The flag is cleared by the same tap, so the next tap speeds him up.
        if (const auto& quest = CraftQuestController::I)
            std::exchange(quest->IsDeadHero, false) ? quest->StopEvil() : quest->SpeedUpEvil();
    }
}
