#pragma once

#include "platform/input/InputEvent.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // A point on the camera's way through a scene. It begins by itself or at a key, and leads on to the next one.
    struct CameraMoveController : Component
    {
        EKey Key = EKey::Escape;
        int Delay = -1;     // seconds until it begins by itself; below 0 it never does
        int Time = 10;      // seconds of the flight
        int DelayAfter = 5; // seconds of the stay
        Link<CameraMoveController> Next;
        bool Ortografik = false;
        bool SetMainCameraInThis = false; // the camera stays here for good

        FIELDS_AFTER(Component, Key, Delay, Time, DelayAfter, Next, Ortografik, SetMainCameraInThis)

        Routine Move();

        void OnStart() override;
        void OnFrame() override;
    };
}
