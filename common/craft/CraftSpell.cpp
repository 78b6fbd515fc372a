/*
 * Ties spells to the cells they lie on and runs the trigger that waits for an element to leave its
 * cell. That trigger subscribes when it is built, acts on a move from its anchor, then
 * unsubscribes and reports its end through OnDestroy.
 */
#include "common/craft/CraftSpell.h"

#include <algorithm>

#include "common/craft/ActionsController.h"
#include "common/craft/ElementController.h"

namespace Trelvane::Common
{
    CraftSpell::CraftSpell(Cells cells, Ref<const CraftBoard> board, CraftSpellTypes type, int priority)
        : SpellPriority(priority), SpellType(type), OccupideCell(std::move(cells)), Grid(std::move(board))
    {
    }

    CraftSpell::~CraftSpell()
    {
        // Cells refer to their spells by plain pointer, so each one must forget this spell before
        // it is gone. Places beyond the board are skipped.
        for (const auto& place : OccupideCell)
            if (auto* cell = CellAt(place))
                std::erase(cell->SpellOn, this);
    }

    GridController* CraftSpell::CellAt(Position place) const
    {
        return Grid && place.X < Position::Columns && place.Y < Position::Rows ? (*Grid)[place.X][place.Y].get()
                                                                               : nullptr;
    }

    ActionTrigger::ActionTrigger(Cells cells, Ref<const CraftBoard> board)
        : ActionTrigger(std::move(cells), std::move(board), CraftSpellTypes::ActionTrigger)
    {
    }

    ActionTrigger::ActionTrigger(Cells cells, Ref<const CraftBoard> board, CraftSpellTypes type)
        : CraftSpell(std::move(cells), std::move(board), type, 6)
    {
    }

    namespace
    {
        using OnMove = void (ActionTriggerCreateModule::*)(Ref<ElementController>, Position, Position);
        // Execute has several overloads; the pointer type picks the one with two positions. Add
        // and Remove must be given the same method.
        constexpr OnMove Follow = &ActionTriggerCreateModule::Execute;
    }

    ActionTriggerCreateModule::ActionTriggerCreateModule(Cells cells, Ref<const CraftBoard> board)
        : ActionTrigger(std::move(cells), std::move(board), CraftSpellTypes::ActionTriggerCreateModule)
    {
        ActionsController::OnMoveElement.Add(this, Follow);
    }

    void ActionTriggerCreateModule::Execute(Ref<ElementController>, Position from, Position)
    {
        if (OccupideCell.empty() || from != OccupideCell.front())
            return;
        // Must run before Destroy, whose subscribers may let go of this spell.
        OnExecuteAction(from);
        Destroy();
    }

    void ActionTriggerCreateModule::Destroy()
    {
        // Unsubscribed first, so that no further move reaches the spell once OnDestroy has been
        // raised.
        ActionsController::OnMoveElement.Remove(this, Follow);
        OnDestroy();
    }
}
