/*
 * Turns the spell's cells into places that destroy what is dropped on them: the constructor marks
 * them and listens to OnUse, MoveOn picks out the elements and Execute destroys them.
 */
#include "common/craft/Shreder.h"

#include <algorithm>

#include "common/craft/CraftCommon.h"
#include "common/craft/ElementController.h"

namespace Trelvane::Common
{
    Shreder::Shreder(Cells cells, Ref<const CraftBoard> board)
        : CraftSpell(std::move(cells), std::move(board), CraftSpellTypes::ShrederSmall, 5)
    {
        for (const auto& place : OccupideCell)
        {
            auto* cell = CellAt(place);
            if (!cell)
                continue;
            auto& status = cell->Grid.Status;
            // Free goes and ApplyMagic comes, since OnUse is raised for drops on a cell with
            // ApplyMagic.
            if (const auto free = std::ranges::find(status, GridStatusTypes::Free); free != status.end())
                status.erase(free);
            status.push_back(GridStatusTypes::ApplyMagic);
            cell->SpellOn.push_back(this);
            cell->OnUse.Add(this, &Shreder::MoveOn);
        }
    }

    void Shreder::Execute(Ref<ElementController> element)
    {
        if (IsClosed)
            return;
        CraftCommon::DestroyElement(element);
        // Listeners get the element after DestroyElement has run on it.
        OnExecuteElement(element);
    }

    void Shreder::MoveOn(Ref<BaseController> bcon)
    {
        if (auto element = std::dynamic_pointer_cast<ElementController>(bcon))
            Execute(std::move(element));
    }
}
