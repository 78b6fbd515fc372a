/*
 * Hands clicks on a board cell to the editor: right and middle set a status at once, any other
 * button opens the cell.
 */
#include "client/craft/editor/CraftEditorCell.h"

#include "base/Records.h"
#include "client/craft/editor/CraftEditorController.h"

namespace Trelvane::Client
{
    RECORDS(CraftEditorCell)

    void CraftEditorCell::OnPointerClick(const PointerEvent& event)
    {
        constexpr int right = 1, middle = 2;

        // Set by the editor's OnWake.
        auto& editor = *CraftEditorController::I;
        if (event.Button == right)
            editor.SetStatus(*this, GridStatusTypes::UnUse);
        else if (event.Button == middle)
            editor.SetStatus(*this, GridStatusTypes::Free);
        else
            editor.OpenCell(*this);
    }
}
