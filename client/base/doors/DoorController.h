#pragma once

#include <vector>

#include "client/base/doors/DoorUnit.h"
#include "client/terrain/IClick.h"

namespace Trelvane::Client
{
    // A door that opens at a tap and closes by itself.
    struct DoorController : Component, IClick
    {
        std::vector<DoorUnit> Units;
        bool Open = false;

        FIELDS_AFTER(Component, Units)

        void OnClick() override;
        void OpenClose(bool open);
        void CloseDoor();

        void OnWake() override;
    };
}
