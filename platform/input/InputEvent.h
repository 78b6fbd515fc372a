#pragma once

#include <string>

#include "platform/input/EKey.h"
#include "platform/maths/Vector2.h"

namespace Trelvane::Platform
{
    // One thing that the player did, as the system reports it or a test plays it.
    struct InputEvent
    {
        enum class EKind
        {
            PointerDown,
            PointerMove,
            PointerUp,
            Wheel,
            KeyDown,
            KeyUp,
            Text,
            FocusLost // everything that was held is let go
        };

        static constexpr int Mouse = -1;

        EKind Kind;
        int Pointer = Mouse; // or the number of a finger, from 0
        int Button = 0;      // of the mouse: 0 left, 1 right, 2 middle
        Vector2 Position;    // in pixels from the lower left corner
        float Amount = 0;    // of the wheel, in steps; positive is away from the player
        EKey Key = EKey::None;
        std::string Text; // that was written
    };
}
