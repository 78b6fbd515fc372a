#pragma once

#include <cstdint>

#include "platform/drawing/Material.h"

namespace Trelvane::Platform
{
    // Draws a material over all that is drawn on: skies and camera effects. Its shader includes "Pass.glsl".
    struct ScreenPass
    {
        static void Draw(const Material& material);

        // The depth of the picture that effects work on: the name of its texture.
        static void SetDepth(uint32_t texture);
        static void BindDepth(const Shader& shader); // for the shader that is in use
    };
}
