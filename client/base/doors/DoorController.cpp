/*
 * A tap starts the opening move of the door's units and a five-second delay that closes them
 * again.
 */
#include "client/base/doors/DoorController.h"

#include "base/Records.h"
#include "client/core/Dock.h"
#include "client/toolkit/Tags.h"

namespace Trelvane::Client
{
    RECORDS(DoorController, DoorUnit)

    void DoorController::OnWake()
    {
        GetObject().Tag = Tags::Door;
    }

    void DoorController::OnClick()
    {
        constexpr float staysOpen = 5;

        // The flag is set before anything moves, so further taps neither restart the opening nor
        // queue a second close.
        if (std::exchange(Open, true))
            return;
        OpenClose(true);
        Dock::SetDelay(this, staysOpen, [this] { CloseDoor(); });
    }

    void DoorController::OpenClose(bool open)
    {
        for (auto& unit : Units)
            unit.Animation(open);
    }

    void DoorController::CloseDoor()
    {
        OpenClose(false);
        Open = false;
    }
}
