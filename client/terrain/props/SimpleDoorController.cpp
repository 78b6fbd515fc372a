/*
 * Opens a door at a tap and closes it five seconds later. Open is the guard: it stays true from
 * the tap until CloseDoor clears it, so taps in between neither replay the animation nor start a
 * second timer.
 */
#include "client/terrain/props/SimpleDoorController.h"

#include "base/Records.h"
#include "client/core/Dock.h"
#include "client/toolkit/Tags.h"

namespace Trelvane::Client
{
    RECORDS(SimpleDoorController)

    void SimpleDoorController::OnWake()
    {
        GetObject().Tag = Tags::Door;
        Unit.Unit = &GetTransform();
        Unit.Anima = EDoorAnimation::Down;
    }

    void SimpleDoorController::OnClick()
    {
        constexpr float openSeconds = 5;

        if (std::exchange(Open, true))
            return;
        OpenClose(true);
        Dock::SetDelay(this, openSeconds, [this] { CloseDoor(); });
    }

    void SimpleDoorController::CloseDoor()
    {
        OpenClose(Open = false);
    }
}
