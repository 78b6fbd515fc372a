/*
 * Keeps obstacles on the board until a line match touches them. The constructor stores the four
 * neighbours of the first cell and subscribes to OnThreeLine; a reported element is compared with
 * those places, and a hit runs Execute and then Destroy. Died stops a second break. Cubes add
 * Block to their cell at most once, while glass adds an entry of its own and takes one off when it
 * breaks.
 */
#include "common/craft/ThreeLineCube.h"

#include <algorithm>

#include "common/craft/ActionsController.h"
#include "common/craft/ElementController.h"

namespace Trelvane::Common
{
    namespace
    {
        using OnMatch = void (ThreeLineObstacle::*)(Ref<ElementController>);
        // The pointer type picks the overload that takes an element; Add and Remove must name the
        // same one.
        constexpr OnMatch Follow = &ThreeLineObstacle::Execute;

        // Beyond the left and upper edge the numbers wrap: no cell has them.
        std::array<Position, 4> Beside(Position place)
        {
            const auto at = [&](int x, int y)
            { return Position{static_cast<uint8_t>(place.X + x), static_cast<uint8_t>(place.Y + y)}; };
            return {at(1, 0), at(-1, 0), at(0, -1), at(0, 1)};
        }
    }

    ThreeLineObstacle::ThreeLineObstacle(Cells cells, Ref<const CraftBoard> board, CraftSpellTypes type, int priority)
        : CraftSpell(std::move(cells), std::move(board), type, priority)
    {
        if (OccupideCell.empty())
            return;
        // Only the first cell counts: at column 3, row 2 the places are (4,2), (2,2), (3,1) and
        // (3,3).
        TriggerPosition = Beside(OccupideCell.front());
        Subscribe();
    }

    void ThreeLineObstacle::Subscribe()
    {
        Unsubscribe();
        ActionsController::OnThreeLine.Add(this, Follow);
    }

    void ThreeLineObstacle::Unsubscribe()
    {
        ActionsController::OnThreeLine.Remove(this, Follow);
    }

    void ThreeLineObstacle::Refresh()
    {
        Subscribe();
        Died = false;
    }

    void ThreeLineObstacle::Destroy()
    {
        Unsubscribe();
        OnDestroy();
    }

    void ThreeLineObstacle::Execute()
    {
        if (Died)
            return;
        // Set before Destroy, so a listener of OnDestroy that calls Execute again causes no second
        // break.
        Died = true;
        Destroy();
    }

    void ThreeLineObstacle::Execute(Ref<ElementController> element)
    {
        if (!element->Grid)
            return;
        const auto& cell = element->Grid->Grid;
        if (std::ranges::find(TriggerPosition, Position{cell.X, cell.Y}) != TriggerPosition.end())
            Execute();
    }

    namespace
    {
        void BlockOnce(GridController* anchor)
        {
            if (anchor && !anchor->HasStatus(GridStatusTypes::Block))
                anchor->Grid.Status.push_back(GridStatusTypes::Block);
        }
    }

    ThreeLineCube::ThreeLineCube(Cells cells, Ref<const CraftBoard> board)
        : ThreeLineObstacle(std::move(cells), std::move(board), CraftSpellTypes::ThreeLineCube, 2)
    {
        BlockOnce(Anchor());
    }

    ThreeLineCubeBlock::ThreeLineCubeBlock(Cells cells, Ref<const CraftBoard> board)
        : ThreeLineObstacle(std::move(cells), std::move(board), CraftSpellTypes::ThreeLineCubeBlock, 2)
    {
        BlockOnce(Anchor());
    }

    ThreeLineGlassBlock::ThreeLineGlassBlock(Cells cells, Ref<const CraftBoard> board)
        : ThreeLineObstacle(std::move(cells), std::move(board), CraftSpellTypes::ThreeLineGlassBlock, 1)
    {
        // One entry more, even where a cube under the glass blocks the cell already.
        if (auto* anchor = Anchor())
            anchor->Grid.Status.push_back(GridStatusTypes::Block);
    }

    void ThreeLineGlassBlock::Refresh()
    {
        Subscribe();
    }

    void ThreeLineGlassBlock::Destroy()
    {
        // Strong glass keeps its Block entry and its subscription, so the next match can still
        // reach it.
        if (!IsStrongGlass)
        {
            if (auto* anchor = Anchor())
            {
                auto& status = anchor->Grid.Status;
                // One entry goes; a cube below keeps the Block it added itself.
                if (const auto block = std::ranges::find(status, GridStatusTypes::Block); block != status.end())
                    status.erase(block);
            }
            Unsubscribe();
        }
        OnDestroy();
    }

    void ThreeLineGlassBlock::Execute()
    {
        if (Died)
            return;
        // Read before Destroy, because listeners of OnDestroy may turn strong glass into plain:
        // the first match leaves Died false, the second sets it.
        Died = !IsStrongGlass;
        Destroy();
    }
}
