/*
 * Holds three floats as a plain value with a text form that Parse can read.
 */
#pragma once

#include <string>
#include <string_view>

#include "base/Fields.h"

namespace Trelvane::Common
{
    // Three exact numbers of a placement in a scene.
    struct Vector3Net
    {
        float X = 0;
        float Y = 0;
        float Z = 0;

        FIELDS(X, Y, Z)

        Vector3Net() = default;
        Vector3Net(float x, float y, float z) : X(x), Y(y), Z(z) {}

        // Compares the floats exactly, without the tolerance that TerraPos::IsEqual has for
        // heights.
        bool operator==(const Vector3Net&) const = default;

        std::string ToString() const; // "1.5,0,-2"
        static Vector3Net Parse(std::string_view source);
    };
}
