#pragma once

#include <vector>

#include "base/Event.h"
#include "common/craft/CraftSpellTypes.h"
#include "common/craft/GridController.h"

namespace Trelvane::Common
{
    struct ElementController;

    // A spell that lies on cells of the craft board. It holds the rules; its view shows it and carries out what
    // it gives.
    class CraftSpell : public Subscriber
    {
    public:
        using Cells = std::vector<Position>;

        int SpellPriority = 0; // the lowest acts first on a shared cell
        CraftSpellTypes SpellType = CraftSpellTypes::ShrederSmall;
        Event<> OnExecute;
        Event<> OnDestroy;          // used up, or hit
        Cells OccupideCell;         // the first is its anchor
        Ref<const CraftBoard> Grid; // may be missing

        CraftSpell(const CraftSpell&) = delete;
        virtual ~CraftSpell();

        virtual void Refresh() {} // after another spell has acted
        virtual void Destroy() { OnDestroy(); }
        virtual void Execute() {}
        virtual void Execute(Ref<ElementController>) {}
        virtual void Init() {}

    protected:
        CraftSpell(Cells cells, Ref<const CraftBoard> board, CraftSpellTypes type, int priority);

        GridController* CellAt(Position place) const; // nullptr beyond the board
        GridController* Anchor() const { return OccupideCell.empty() ? nullptr : CellAt(OccupideCell.front()); }
    };

    // Waits for something to happen on the board.
    class ActionTrigger : public CraftSpell
    {
    public:
        TriggerActionE ProvokeAction = TriggerActionE::OnMove;

        ActionTrigger(Cells cells, Ref<const CraftBoard> board);

    protected:
        ActionTrigger(Cells cells, Ref<const CraftBoard> board, CraftSpellTypes type);
    };

    // Makes a module of its cell when an element leaves it.
    class ActionTriggerCreateModule : public ActionTrigger
    {
    public:
        Event<Position> OnExecuteAction;

        ActionTriggerCreateModule(Cells cells, Ref<const CraftBoard> board);

        using CraftSpell::Execute;
        void Execute(Ref<ElementController> elem, Position from, Position to);
        void Destroy() override;
    };
}
