#pragma once

#include "platform/drawing/Material.h"

namespace Trelvane::Platform
{
    // Draws a material over all that is drawn on: skies and camera effects. Its shader includes "Pass.glsl".
    struct ScreenPass
    {
        static void Draw(const Material& material);
    };
}
