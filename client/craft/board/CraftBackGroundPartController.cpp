/*
 * Slides both halves of the backdrop to their closed local x over the same time, once the field's
 * border is cleared if a craft controller exists.
 */
#include "client/craft/board/CraftBackGroundPartController.h"

#include "base/Records.h"
#include "client/craft/session/CraftController.h"

namespace Trelvane::Client
{
    RECORDS(CraftBackGroundPartController)

    void CraftBackGroundPartController::Close()
    {
        if (CraftController::I)
            CraftController::I->ClearFieldBorder(false);
        Tweens::MoveLocal(*LeftPart, EAxis::X, LeftClosePlace, CloseSpeed);
        Tweens::MoveLocal(*RightPart, EAxis::X, RightClosePlace, CloseSpeed);
    }
}
