/*
 * Puts the marks of a quest on the board and ties the live marks in MarksList to the MoveOn and
 * AddOn characters of their cells. CreateMarks carries over or builds the marks of a stage, the
 * two Check methods tell whether a click or a move is allowed, and ChargeMarks with WakeOnMarks
 * turns spent steps into an awakened element. Loops that call out to handlers walk a copy of
 * MarksList, so a handler may change the list itself.
 */
#include "client/craft/rules/Board.h"
#include "common/craft/ActionsController.h"

// What quests write on cells: where elements are only moved or only added, and which close or charge.
namespace Trelvane::Client
{
    using enum GridCharacterTypes;

    namespace
    {
        CraftQuestMarkTypes LiveType(CraftQuestMarkTypes written)
        {
            // Add is only a written form; on the board it lives as PowerUp. Creation and lookup
            // both go through here, or a mark written as Add would not be found again.
            return written == CraftQuestMarkTypes::Add ? CraftQuestMarkTypes::PowerUp : written;
        }

        void Allow(BaseGrid& cell, GridCharacterTypes character, bool isAllowed)
        {
            // Erasing first keeps the character in the list at most once, however often the cell
            // is restricted.
            std::erase(cell.Character, character);
            if (isAllowed)
                cell.Character.push_back(character);
        }

        void Restrict(BaseGrid& cell, const CraftQuestMark& mark)
        {
            // Other marks leave the characters alone. A mark that only moves takes AddOn away, and
            // one that only charges takes MoveOn away.
            if (!mark.IsMove() && !mark.IsCharging())
                return;
            Allow(cell, MoveOn, mark.IsMove());
            Allow(cell, AddOn, mark.IsCharging());
        }
    }

    void Board::CreateMarks(const std::vector<Mark>& markList, bool savePrevMarks)
    {
        const auto find = [this](const Mark& mark) -> Ref<CraftQuestMark>
        {
            for (const auto& live : MarksList)
                if (live->BindPlace == Position{mark.X, mark.Y} && live->Type == LiveType(mark.MarkType))
                    return live;
            return nullptr;
        };
        std::vector<Ref<CraftQuestMark>> kept;
        // New marks give null here, which is harmless, as it equals nothing in MarksList.
        if (savePrevMarks)
            std::ranges::transform(markList, std::back_inserter(kept), find);
        // This has to come before the loop. With savePrevMarks false it empties the list, so find
        // misses and the marks are built afresh; a mark written twice is still built once.
        ClearMarks(kept);
        for (const auto& mark : markList)
        {
            if (const auto live = find(mark)) // the cell's record is that of the new stage
                Restrict(CellAt(live->BindPlace).Grid, *live);
            else
                CreateOneMark(mark);
        }
    }

    void Board::CreateOneMark(const Mark& mark)
    {
        // A mark outside the board is dropped before CellAt is asked for its cell.
        if (!IsOnBoard(mark.X, mark.Y))
            return;
        const auto live = MakeRef<CraftQuestMark>();
        live->Type = LiveType(mark.MarkType);
        live->BindPlace = {mark.X, mark.Y};
        if (live->IsCharging() && Recept->Name == "Quest2_1") // it teaches what a full one does
            live->ForceActivate();
        Restrict(CellAt(live->BindPlace).Grid, *live);
        MarksList.push_back(live);
        OnMarkMade(live);
    }

    void Board::DestroyMark(Position at)
    {
        // Both characters come back even when no mark is found, so the cell takes moved and added
        // elements afterwards in either case.
        Allow(CellAt(at).Grid, MoveOn, true);
        Allow(CellAt(at).Grid, AddOn, true);
        if (const auto mark = MarkAt(at))
        {
            // The local Ref keeps the mark alive for OnRemoved after the list has let go of it.
            std::erase(MarksList, mark);
            mark->OnRemoved();
        }
    }

    void Board::ClearMarks(const std::vector<Ref<CraftQuestMark>>& keepList)
    {
        for (const auto& mark : std::vector(MarksList))
            if (!std::ranges::count(keepList, mark))
            {
                std::erase(MarksList, mark);
                mark->OnRemoved();
            }
    }

    Ref<CraftQuestMark> Board::MarkAt(Position at) const
    {
        const auto found = std::ranges::find(MarksList, at, &CraftQuestMark::BindPlace);
        return found == MarksList.end() ? nullptr : *found;
    }

    bool Board::CheckMarksOnCellClick(Position at) const
    {
        // A move mark refuses the click at any time, a Block mark only while no step is left.
        const auto mark = MarkAt(at);
        return !mark || !(mark->IsMove() || (mark->Type == CraftQuestMarkTypes::Block && Recept->Steps < 1));
    }

    void Board::CheckMarksOnMove(Places& possibleList, bool creating) const
    {
        std::erase_if(possibleList,
                      [&](Position at)
                      {
                          // A charging mark takes new elements only, so its cell is struck out
                          // unless creating is set. An obstacle spell strikes the cell out either
                          // way.
                          const auto mark = MarkAt(at);
                          const auto spell = SpellAt(at);
                          return (spell && spell->IsObstacle()) || (mark && mark->IsCharging() && !creating) ||
                                 (mark && mark->Type == CraftQuestMarkTypes::Block && Recept->Steps < 1);
                      });
    }

    // With every step that is spent.
    void Board::ChargeMarks()
    {
        if (!HasPerkWith("Cluster"))
            return;
        for (const auto& mark : std::vector(MarksList))
            if (mark->IsCharging())
            {
                ++mark->PowerCapacity;
                ActionsController::OnCraftAction(CraftActionTypes::Cluster);
                mark->OnCharge();
            }
        // All marks are charged first, so the choice of the one that wakes sees the whole step and
        // not half of it.
        WakeOnMarks();
    }

    // One mark wakes one element, and empties them all.
    void Board::WakeOnMarks()
    {
        if (!HasPerkWith("Cluster"))
            return;
        const auto wakes = [this](const Ref<CraftQuestMark>& mark)
        {
            const auto element = mark->IsCharging() && mark->IsFull() ? ElementAt(mark->BindPlace) : nullptr;
            return element && element->Elem->Interactable && !element->IsAwake() &&
                   element->State() != EElementState::Corrosion;
        };
        // The first in list order wins when several are full. A full mark with no fitting sleeper
        // on it does not count, and keeps its charge if no other mark wakes anything.
        const auto found = std::ranges::find_if(MarksList, wakes);
        if (found == MarksList.end())
            return;
        // A Ref of its own, because OnCharge may change MarksList and leave found dangling.
        const auto full = *found;
        full->ElementOn = true;
        for (const auto& mark : std::vector(MarksList))
            if (mark->IsCharging())
            {
                mark->PowerCapacity = 0;
                mark->OnCharge();
            }
        // This comes last, so whatever the new state sets off finds the marks already empty. The
        // element is looked up anew and must still lie there.
        ElementAt(full->BindPlace)->ChangeState(EElementState::GoodAwake);
    }
}
