#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // The two halves of a quest's backdrop. They close over the board when the quest is done.
    struct CraftBackGroundPartController : Component
    {
        static inline Link<CraftBackGroundPartController> I;

        Required<Transform> LeftPart, RightPart;
        float LeftClosePlace = 0, RightClosePlace = 0; // local x
        float CloseSpeed = 1;                          // seconds
        FIELDS_AFTER(Component, LeftPart, RightPart, LeftClosePlace, RightClosePlace, CloseSpeed)

        void Close();

        void OnWake() override { I = this; }
    };
}
