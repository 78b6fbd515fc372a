#pragma once

#include "base/Enum.h"

namespace Trelvane::Platform
{
    ENUM(EShadows, int, None, Hard, Soft)

    // How much work a picture may be. Changes hold from the next frame on.
    struct Quality
    {
        int Level = 2; // 0 to 2, as SetLevel took it
        EShadows Shadows = EShadows::Soft;
        float ShadowDistance = 60; // metres from the camera

        int SmoothEdges = 4;  // looks at each pixel; 1 is rough
        float Resolution = 1; // pixels drawn for one of the screen, along each side

        static Quality& Current();

        void SetLevel(int level); // the other settings follow

        int ShadowSize() const; // of the texture with them, in pixels; 0 without shadows
    };
}
