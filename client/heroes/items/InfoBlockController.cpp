/*
 * Slide lowers the grid by one step at even speed and repeats that, so equal rows seem to run on
 * without a jump.
 */
#include "client/heroes/items/InfoBlockController.h"

#include "base/Records.h"
#include "platform/time/Ease.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(InfoBlockController)

    void InfoBlockController::Slide(Rectangle& grid, float step, float seconds)
    {
        Tweens::Move(grid, EAxis::Y, grid.Position().Y - step, seconds).SetEase(EEase::Linear).SetLoops(-1);
    }
}
