/*
 * Swaps the grid's cell size with the stored one when the screen turns, so CellSize then holds the
 * size not in use.
 */
#include "client/craft/board/UprightGrid.h"

#include "base/Records.h"
#include "platform/interface/Interface.h"

namespace Trelvane::Client
{
    RECORDS(UprightGrid)

    void UprightGrid::OnLateFrame()
    {
        const auto screen = Interface::IsRunning() ? Interface::Current().Size() : Vector2{};
        // A square screen counts as wide, and the swap runs once per turn because a second would
        // undo it.
        if (const bool isUpright = screen.Y > screen.X; std::exchange(isUpright_, isUpright) != isUpright)
            std::swap(CellSize, GetComponent<LayoutGroup>()->CellSize);
    }
}
