/*
 * Compares and turns places in the world and writes them as a text key or a number and back.
 * Neither key holds the height, so a place read from one has y = 0 and can differ from the
 * original under ==, while the IsEqual methods forgive small differences in height.
 */
#include "common/terra/positions/TerraPos.h"

#include "base/Records.h"
#include "base/Rounding.h"
#include "common/util/MathExtensions.h"
#include "common/util/StringExtensions.h"

namespace Trelvane::Common
{
    RECORDS(TerraPos)

    TerraPos::TerraPos(float x, float y, float z) : x(ToIntTruncated(x)), y(y), z(ToIntTruncated(z)) {}

    bool TerraPos::IsEqual(const TerraPos& v) const
    {
        return x == v.x && z == v.z && MathExtensions::IsInRadius(y, v.y, 0.5f);
    }

    bool TerraPos::IsEqual(const TerraPos& v, float radius) const
    {
        return MathExtensions::IsInRadius(static_cast<float>(v.x), static_cast<float>(x), radius) &&
               MathExtensions::IsInRadius(static_cast<float>(v.z), static_cast<float>(z), radius) &&
               MathExtensions::IsInRadius(y, v.y, 1);
    }

    std::string TerraPos::ToString() const
    {
        return fmt::format("{0}, {1}", x, z);
    }

    std::string TerraPos::GetIdFromPos() const
    {
        return fmt::format("{0}_{1}", x, z);
    }

    TerraPos TerraPos::GetPosFromId(std::string_view id)
    {
        const auto parts = StringExtensions::SplitList(id, '_');
        return {MathExtensions::TryParseToInt(parts[0], 0), 0.0f,
                parts.size() > 1 ? MathExtensions::TryParseToInt(parts[1], 0) : 0};
    }

    int TerraPos::GetIntIdFromPos() const
    {
        // (12, -40) gives 5012 * 10000 + 4960 = 50124960, and reading takes 5000 off each half
        // again. z must stay within -5000 to 4999: 5000 would carry over into x.
        return (x + HalfMax) * 2 * HalfMax + z + HalfMax;
    }

    TerraPos TerraPos::GetPosFromId(int id)
    {
        return {id / (2 * HalfMax) - HalfMax, 0.0f, id % (2 * HalfMax) - HalfMax};
    }

    TerraPos TerraPos::RotatePoint(ETerraConnectorRotate r) const
    {
        switch (static_cast<int>(r)) // degrees
        {
        // In x and z this takes (1, 0) to (0, -1); done twice it equals the case for 180.
        case 90: return {z, y, -x};
        case 180: return {-x, y, -z};
        case 270: return {-z, y, x};
        default: return *this;
        }
    }
}
