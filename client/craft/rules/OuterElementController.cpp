/*
 * Turns requests to change an element's state, power or corrosion into changes of its record, and
 * makes such requests itself when elements are sealed, stirred or corroded. Follow hooks the
 * handlers onto an element's events; from then on ChangeState leads back to
 * OuterChangeElementState, which works out power and durability, writes the state and recalculates
 * the board last. Elements of a stage's data skip that path and the dice through
 * PrimalSealElement. The board is shared by all steps: its dice, perks, effects and events.
 */
#include "client/craft/rules/OuterElementController.h"

#include "client/craft/rules/Board.h"
#include "common/craft/ActionsController.h"
#include "common/craft/CraftCommon.h"
#include "common/equipment/modules/BaseElementTypes.h"

namespace Trelvane::Client
{
    using enum EElementState;
    using Elem = OuterElementController::Elem;

    namespace
    {
        constexpr int Percent = 100;

        bool IsNamed(const Board& board, std::initializer_list<std::string_view> names)
        {
            return std::ranges::count(names, board.Recept->Name) > 0;
        }

        float AnomalityOf(const BoardElement& element)
        {
            return BaseElementTypes::Type(element.Elem->ID)->Anomality;
        }

        // ---- waking ----

        // Beside it an awake element, which can't be moved any more, would be in the way.
        bool IsMagic(const Board& board, Position at)
        {
            return board.Has(at, GridStatusTypes::ApplyMagic) || board.HasChip(at) ||
                   (board.Has(at, GridCharacterTypes::MoveOn) && !board.Has(at, GridCharacterTypes::AddOn));
        }

        bool RollsAwake(Board& board, const BoardElement& element)
        {
            constexpr uint8_t RowOfFirstGood = 2;
            float chance = AnomalityOf(element);
            // Thrown before any condition is looked at, so each call takes one throw from the dice
            // whatever the quest.
            int roll = board.Dice.Next(Percent);
            // The modifier applies once, however many such cells lie around.
            if (!board.Custom() && std::ranges::any_of(board.FindNegAroundHorVer(element.Place(), 1),
                                                       [&](Position at) { return IsMagic(board, at); }))
                chance *= board.Skill.ModAwake();
            // Quests that teach waking leave nothing to chance.
            if (IsNamed(board, {"Quest10_1", "Quest10_2", "Quest3_1"}) ||
                (IsNamed(board, {"Quest4_2"}) && board.GoodPowerS <= 0 && element.Place().Y == RowOfFirstGood))
                roll = 0;
            return chance > static_cast<float>(roll);
        }

        bool RollsGood(Board& board)
        {
            // Thrown even when a quest settles the answer, so the dice advance alike in both
            // cases.
            const int roll = board.Dice.Next(Percent);
            if (IsNamed(board, {"Quest4_1", "Quest4_2", "Quest3_1"}))
                return true;
            return board.Custom() ? roll > Percent / 2 : board.Skill.ModGood() >= static_cast<float>(roll);
        }

        // The side of most of its neighbours, else that of the stronger ones, else by chance.
        bool StirsGood(Board& board, Position at, float skill)
        {
            // Two good neighbours and one evil give a lead of 1, and good wins whatever the
            // powers. One of each gives 0, and then a balance of -2 makes it evil. The dice are
            // thrown only when both sums are 0.
            int lead = 0, balance = 0;
            for (const auto beside : board.FindNegAroundHorVer(at, 1))
                if (const auto element = board.ElementAt(beside))
                {
                    lead += element->IsGood() - element->IsEvil();
                    balance += element->Balance();
                }
            if (lead != 0 || balance != 0)
                return (lead != 0 ? lead : balance) > 0;
            const int roll = board.Dice.Next(Percent);
            // Off a custom board a greater skill makes good harder to get: a skill of 60 needs a
            // roll of at least 10, a skill of 80 one of at least 30.
            return board.Custom() ? roll > Percent / 2 : skill - Percent / 2.0f <= static_cast<float>(roll);
        }

        void LayDown(Board& board, const Elem& element)
        {
            Common::CraftCommon::MoveToGrid(element, board.CellAt(element->Place()));
            // No stars are shown for elements laid down before the board is initiated.
            if (board.Initiated)
                for (const auto stat : {EStat::Durability, EStat::Blue, EStat::Red, EStat::Yellow})
                    board.Shown().Star(stat, element->Place());
        }

        // ---- states ----

        // Who comes to the weaker side makes up for its lag, as far as the perks allow. None: no such gift.
        std::optional<int> LagMadeUp(const Board& board, EElementState from, EElementState to)
        {
            // The lower cap is taken here, so with both perks a gift is 3 at most.
            const int cap = OuterElementController::PowerCap(board, true);
            // Sleeping elements count towards a side as well as awake ones. The totals are taken
            // before the new state is written to the record.
            const int lead = board.CalculateTotalPower(GoodAwake) + board.CalculateTotalPower(GoodSleep) -
                             board.CalculateTotalPower(EvilAwake) - board.CalculateTotalPower(EvilSleep);
            if (cap == 0)
                return std::nullopt;
            // With a cap of 3, an element that wakes good while good lags by 5 gets 3; with a lag
            // of 2 it gets 2.
            if ((to == GoodAwake && lead < 0) || (to == EvilAwake && lead > 0))
                return std::min(std::abs(lead), cap);
            const bool fallsAsleep = to == GoodSleep || to == EvilSleep;
            if (fallsAsleep && lead > 0 && from == EvilAwake)
                return std::min(lead, cap);
            if (fallsAsleep && lead < 0 && from == GoodSleep)
                return cap;
            return std::nullopt;
        }

        void AddPowerToDurability(Element& record, EElementState state)
        {
            // Whatever is not good is subtracted, so callers must keep neutral and corroded states
            // out. A power of 3 adds 3 for good and takes 3 for evil.
            record.Durability += static_cast<float>(BoardElement::IsGood(state) ? record.Power : -record.Power);
        }

        void RemoveCorrosionSteps(BoardElement& element)
        {
            element.corrosionCount = 0;
            element.OnCorrosionSteps();
        }

        // The record still has the old state.
        void OuterChangeElementState(Board& board, BoardElement& element, EElementState state)
        {
            auto& record = *element.Elem;
            const auto before = record.State;
            if (state == NeutralSleep || state == NeutralAwake)
            {
                // A neutral element belongs to no side, so nothing of its former strength may
                // remain. Corrosion enters neither branch and leaves power and durability as they
                // are.
                record.Power = 0;
                record.Durability = 0;
            }
            else if (state != Corrosion)
            {
                // Entering the state an element already has must not raise its power again.
                if (state != before)
                {
                    const auto lag = LagMadeUp(board, before, state);
                    // The gift replaces the old power instead of adding to it; without a gift the
                    // power grows by one.
                    record.Power = static_cast<uint8_t>(lag.value_or(record.Power + 1));
                    // An empty lag compares as less than 2, so the effect shows only for a real
                    // gift of 2 or more.
                    if (lag >= 2)
                        board.Shown().Equilibrium(element.Place(), state == GoodAwake);
                }
                AddPowerToDurability(record, state);
                RemoveCorrosionSteps(element);
            }

            // Holds the element until the end, should a listener drop the last other reference to
            // it.
            const auto held = element.shared_from_this();
            // Goes out before the record is written, so listeners can compare the old state in the
            // record with the new one they are given.
            board.OnElemenChangeState(held, state);
            record.State = state;
            element.OnStateEntered(before);
            board.Recalculate();
        }

        // The state of a stage's data is taken as it is written.
        void PrimalOuterChangeElementState(Board& board, const Elem& element, EElementState state)
        {
            auto& record = *element->Elem;
            if (BoardElement::IsGood(state) || BoardElement::IsEvil(state))
            {
                // The power written in the data is raised by one: a good element written with 2
                // starts with 3 and gains 3 durability. Neither the gift for the weaker side nor a
                // cap applies.
                ++record.Power;
                AddPowerToDurability(record, state);
            }
            record.State = state;
            board.OnElemenChangeState(element, state);
        }

        void OuterChangeStats(Board& board, const BoardElement& element, EStat stat)
        {
            board.Shown().Star(stat, element.Place());
        }

        void OuterChangeElementPower(BoardElement& element, uint8_t power)
        {
            // The power is widened to int before the minus, so an evil element gets a true
            // negative.
            const int change = element.IsGood() ? power : element.IsEvil() ? -power : 0;
            // Starts from the type's own durability each time, so repeated calls don't pile up.
            // The fraction is cut towards zero: 10.7 with a good power of 3 gives 13.
            element.Elem->Durability =
                std::trunc(BaseElementTypes::Type(element.Elem->ID)->Durability + static_cast<float>(change));
        }

        // ---- corrosion ----

        // The step after the last one turns it.
        void ChangeStateForCorrosion(BoardElement& element)
        {
            // Comes before the reset below, so listeners also see the count that turns the
            // element.
            element.OnCorrosionSteps();
            if (element.corrosionCount <= BoardElement::CorrosionSteps)
                return;
            element.corrosionCount = 0;
            element.ChangeState(Corrosion);
        }

        void Corrode(BoardElement& element, bool isGreat)
        {
            if (element.State() != NeutralSleep || element.IsGoldCube())
                return;
            // The latest source decides: a lesser one after a great one makes the corrosion lesser
            // again.
            element.IsGreatCorrosion = isGreat;
            ++element.corrosionCount;
            ChangeStateForCorrosion(element);
        }

        void RemoveCorrosion(BoardElement& element)
        {
            RemoveCorrosionSteps(element);
            // An element that has only gathered steps keeps its state; one that has turned goes
            // back to sleep, which also zeroes its power and durability.
            if (element.State() == Corrosion)
                element.ChangeState(NeutralSleep);
        }
    }

    void OuterElementController::Follow(Board& board, BoardElement& element)
    {
        // The handlers keep a reference to the board, so they are bound to its life. Hooking an
        // element twice would add its power to its durability twice on each change of state.
        const Lifetime life(board.life_);
        element.ChangeStateDel.Add(life,
                                   [&](EElementState state)
                                   {
                                       // An element that is not interactable ignores changes of
                                       // state, whoever asks for them.
                                       if (element.Elem->Interactable)
                                           OuterChangeElementState(board, element, state);
                                   });
        element.ChangePowerDel.Add(life, [&](uint8_t power) { OuterChangeElementPower(element, power); });
        element.ChangeStatsDel.Add(life, [&](EStat stat, int) { OuterChangeStats(board, element, stat); });
        element.OnRemoveCorrosion.Add(life, [&] { RemoveCorrosion(element); });
    }

    void OuterElementController::SealElement(Board& board, const Elem& element, bool recalculate, bool activate,
                                             EElementState state)
    {
        const auto at = element->Place();
        // Takes the element by value, so it stays alive until the effects have called back. The
        // board is held by reference and has to outlive them.
        const auto settle = [&board, element](EElementState settled) { AfterSealElement(board, element, settled); };

        board.OnClickElement();
        LayDown(board, element);
        // Without one of these perks no dice are thrown and no heart is shown.
        if (!element->Elem->Interactable ||
            !(board.HasPerk("Power1_3") || board.HasPerk("Add2") || board.HasPerk("Add3")))
            settle(state);
        else if (!RollsAwake(board, *element) || !activate)
            board.Shown().Play(EMoment::Heart, at,
                               [=, &board] { board.Shown().Play(EMoment::StaysAsleep, at, [=] { settle(state); }); });
        else
            board.Shown().Play(EMoment::Heart, at,
                               [=, &board, isGood = RollsGood(board)]
                               {
                                   if (board.HasPerk("Add3"))
                                       board.Shown().Play(isGood ? EMoment::GoodWave : EMoment::EvilWave, at,
                                                          [&board, at] { CheakAndChangeEl(board, at); });
                                   // Does not wait for the wave: the element takes its side while
                                   // the callback that stirs the neighbours is still to come.
                                   settle(isGood ? GoodAwake : EvilAwake);
                               });

        // The element is sealed while the effects may still run; AfterSealElement relies on this
        // when they call back.
        element->SealElement();
        NoteCreated(board);
        if (recalculate)
            board.Recalculate();
    }

    void OuterElementController::NoteCreated(Board& board)
    {
        // Marks wake their elements before the listeners and the evil king get their turn, so his
        // answer takes them into account. A new element can come through here twice, once when it
        // is sealed and once when it settles.
        board.WakeOnMarks();
        board.OnCreateElement();
        board.Evil.Move();
    }

    void OuterElementController::AfterSealElement(Board& board, const Elem& element, EElementState state)
    {
        // The effects take time, and an element that is no longer sealed by then is left alone.
        if (!element->IsSealed())
            return;
        if (element->State() == NeutralSleep) // else something has been quicker
            element->ChangeState(state);
        NoteCreated(board);
        board.OnCreateElementTemp(element, element->Place());
        board.Recalculate();
    }

    void OuterElementController::PrimalSealElement(Board& board, const Elem& element, EElementState state,
                                                   bool recalculate)
    {
        // Evil.Move is not called on this way, so the king doesn't answer the laying out of a
        // stage. The state goes in before the seal, and OnSealedElement is told once both are
        // done.
        LayDown(board, element);
        PrimalOuterChangeElementState(board, element, state);
        board.OnCreateElementTemp(element, element->Place());
        element->SealElement();
        board.OnCreateElement();
        board.OnSealedElement(element);
        if (recalculate)
            board.Recalculate();
    }

    void OuterElementController::MoveToGrid(Board& board, const Elem& element, Position to, bool fromAbil)
    {
        // Has to be read before X and Y are overwritten, as the effects and events below still
        // need the old place.
        const auto from = element->Place();
        element->Elem->X = to.X;
        element->Elem->Y = to.Y;
        Common::CraftCommon::MoveToGrid(element, board.CellAt(to));
        element->ChangeElementPosition();
        ActionsController::OnMoveElement(element, from, to);
        // A move made by an ability costs no step, but evil still answers it and corrosion still
        // advances.
        if (!fromAbil)
        {
            board.Shown().Play(EMoment::StepSpent, from);
            board.SilentChangeSteps(-1, true);
        }
        ActionsController::OnCraftAction(CraftActionTypes::MoveElement);
        board.OnMoveElement();
        board.Evil.Move();
        board.OnMoveElementPlace(element, to);
        board.OnMoveElementTemp(element, from, to);
        board.OnMoveEl();
        board.AdvanceCorrosion();
    }

    void OuterElementController::CheakAndChangeEl(Board& board, Position around)
    {
        // The skill as a percentage bounds the roll off a custom board: with 50 the roll lies
        // between 0 and 50, so an Anomality above 50 always gives way. A greater skill widens the
        // range and protects more sleepers.
        const float skill = board.Skill.WinRateDeltaCraft() * Percent;
        for (const auto at : board.FindNeg(around))
        {
            const auto element = board.ElementAt(at);
            if (!element || element->State() != NeutralSleep || !element->Elem->Interactable)
                continue;
            const float roll =
                board.Custom() ? static_cast<float>(board.Dice.Next(Percent)) : board.Dice.Between(0, skill);
            // The wave gives a side but does not wake.
            if (AnomalityOf(*element) > roll)
                element->ChangeState(StirsGood(board, at, skill) ? GoodSleep : EvilSleep);
        }
    }

    void OuterElementController::AlliancePowerCalculate(Board& board, BoardElement& element)
    {
        // An element on a blocked cell keeps its power, and a neutral or corroded one has no
        // allies to count.
        if (board.Has(element.Place(), GridStatusTypes::Block) || !(element.IsGood() || element.IsEvil()))
            return;
        const auto isAlly = [&](const Elem& other)
        {
            return (element.IsGood() ? other->IsGood() : other->IsEvil()) &&
                   !board.Has(other->Place(), GridStatusTypes::UnUse);
        };
        const auto count = static_cast<int>(std::ranges::count_if(board.Neighbours(element.Place()), isAlly));
        if (count == element.countAllies)
            return;
        // countAllies can stay below the real count at the cap, so the check above lets the same
        // count through again and again. localCountAllies holds the real count and keeps
        // OnAlliance from repeating. It passes true when allies were lost.
        if (const int before = std::exchange(element.localCountAllies, count); count != before)
            element.OnAlliance(count < before);

        const int cap = PowerCap(board);
        // The allies counted last time are taken out before the new ones go in. With a cap of 6, a
        // power of 5 that includes 1 ally and a new count of 4, this gives 8.
        const int power = std::max(element.Elem->Power - element.countAllies + count, 0);
        // Only allies that fit under the cap are noted: of those 4, the 2 above the cap are left
        // out and the power becomes 6. If the count then falls to 1, 6 - 2 + 1 gives 5, which is
        // the element's own 4 and one ally.
        element.countAllies = cap == 0 ? 0 : std::max(count - std::max(power - cap, 0), 0);
        element.ChangePower(static_cast<uint8_t>(cap == 0 ? 1 : std::min(power, cap)));
    }

    void OuterElementController::AddCorrosion(Board& board, BoardElement& element)
    {
        if (const auto mark = board.MarkAt(element.Place());
            mark && mark->Corrodes() && element.State() == NeutralSleep)
            Corrode(element, mark->CorrodesGreatly());
        else if (element.State() == Corrosion && element.IsGreatCorrosion)
            for (const auto at : board.FindNegAroundHorVer(element.Place(), 1))
                if (const auto beside = board.ElementAt(at))
                    Corrode(*beside, true);
    }

    int OuterElementController::PowerCap(const Board& board, bool prefersLower)
    {
        constexpr int Low = 3, High = 6;
        const bool hasLow = board.HasPerk("Power"), hasHigh = board.HasPerk("Power2");
        // With Power2 alone the cap is 6 even for a caller that prefers the lower one.
        return hasLow && (prefersLower || !hasHigh) ? Low : hasHigh ? High : 0;
    }
}
