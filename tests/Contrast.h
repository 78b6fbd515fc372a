/*
 * Computes the contrast ratio of two colours from their sRGB luminance, as WCAG defines it.
 */
#pragma once

#include <algorithm>
#include <cmath>

#include "platform/maths/Color.h"

namespace Trelvane
{
    inline float LuminanceOf(const Platform::Color& color)
    {
        const auto part = [](float value)
        { return value <= 0.04045F ? value / 12.92F : std::pow((value + 0.055F) / 1.055F, 2.4F); };
        return 0.2126F * part(color.R) + 0.7152F * part(color.G) + 0.0722F * part(color.B);
    }

    // How well a sign stands out from its ground, from 1 to 21.
    inline float ContrastOf(const Platform::Color& one, const Platform::Color& other)
    {
        const float a = LuminanceOf(one), b = LuminanceOf(other);
        // The lighter one goes on top, so the order does not matter: white and black give 1.05 /
        // 0.05 = 21.
        return (std::max(a, b) + 0.05F) / (std::min(a, b) + 0.05F);
    }
}
