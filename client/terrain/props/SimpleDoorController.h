#pragma once

#include "client/base/doors/DoorUnit.h"
#include "client/terrain/IClick.h"

namespace Trelvane::Client
{
    // A door that sinks into the ground at a tap, and comes back by itself.
    struct SimpleDoorController : Component, IClick
    {
        DoorUnit Unit;
        bool Open = false;

        FIELDS_AFTER(Component)

        void CloseDoor();
        void OpenClose(bool open) { Unit.Animation(open); }

        void OnClick() override;
        void OnWake() override;
    };
}
