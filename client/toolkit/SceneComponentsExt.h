#pragma once

#include "platform/maths/Vector3.h"

namespace Trelvane::Client
{
    struct Person;

    // What every part of the client does with objects of the scene.
    struct SceneComponentsExt
    {
        // The ground below a point, looked for from so far above it; the point, so much higher, where there is none.
        static Platform::Vector3 GetPositionOnTerra(Platform::Vector3 point, float height);

        static void MoveTo(Person& person, Platform::Vector3 target);
    };
}
