/*
 * Shows progress as a bar that grows within a second, with its top and the added part moving
 * along.
 */
#include "client/lobby/ProgressController.h"

#include <algorithm>

#include "base/Records.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(ProgressController)

    void ProgressController::Show(float total, float addkoef, int add, const std::string& name)
    {
        constexpr float TopFrom = -205, AddFrom = -160, Seconds = 1;

        Tweens::Resize(*Progress, EAxis::Y, total * HeightTotal, Seconds);
        // Uses the same product as the height, so the top keeps to the bar's end: a height of 200
        // puts it at -5.
        Tweens::Move(*ProgressTop, EAxis::Y, TopFrom + total * HeightTotal, Seconds);
        // Capped at AddMaxY, so that a large gain does not push the mark beyond it.
        Tweens::Move(*ProgressAdd, EAxis::Y, std::min(AddFrom + (total + addkoef) * HeightAdd, AddMaxY), Seconds);
        ProgressText->Content = fmt::format("{0} <color=#ffd359>+{1}</color>", name, add);
    }
}
