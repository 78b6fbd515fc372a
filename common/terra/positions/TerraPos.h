#pragma once

#include <string>
#include <string_view>

#include "base/Fields.h"

namespace Trelvane::Common
{
    enum class ETerraConnectorRotate : int;

    // A place in the world: whole units on the ground and a height.
    struct TerraPos
    {
        static constexpr int HalfMax = 5'000; // keeps both halves of the whole-number id from going below 0

        int x = 0;
        float y = 0; // height
        int z = 0;

        FIELDS(x, y, z)

        TerraPos() = default;
        TerraPos(int x, float y, int z) : x(x), y(y), z(z) {}
        TerraPos(float x, float y, float z); // x and z lose their fractions

        bool operator==(const TerraPos&) const = default;
        bool IsEqual(const TerraPos& v) const;               // the same place, heights within 0.5
        bool IsEqual(const TerraPos& v, float radius) const; // within a square, heights within 1

        TerraPos operator+(const TerraPos& v) const { return {x + v.x, y + v.y, z + v.z}; }
        TerraPos operator-(const TerraPos& v) const { return {x - v.x, y - v.y, z - v.z}; }

        std::string ToString() const; // "12, -40"

        // The ids leave the height out: "12_-40" and (x + 5000) * 10000 + z + 5000.
        std::string GetIdFromPos() const;
        static TerraPos GetPosFromId(std::string_view id);
        int GetIntIdFromPos() const;
        static TerraPos GetPosFromId(int id);

        // Turned about the origin by a right angle, two or three; unchanged for the angles between.
        TerraPos RotatePoint(ETerraConnectorRotate r) const;
    };
}
