/*
 * Splits the text of one edge into its number and its half, "13P" into 13 and "P".
 */
#include "common/terra/generation/TerraConnect.h"

#include <charconv>
#include <stdexcept>

#include "common/util/MathExtensions.h"

namespace Trelvane::Common::Domain::Terra
{
    TerraConnect TerraConnect::GetSideInfo(const std::string& side)
    {
        constexpr int noConnection = 999;
        if (side.find_first_of("LP") == std::string::npos)
        {
            // The 999 becomes -1 only on this path, without a half.
            const int number = MathExtensions::TryParseToInt(side, 0);
            return {number == noConnection ? -1 : number, {}};
        }

        TerraConnect connect{0, side.substr(side.size() - 1)};
        const char* end = side.data() + side.size() - 1;
        const auto read = std::from_chars(side.data(), end, connect.Side);
        // Everything before the last character must be digits, so "P" alone and "P13" both throw.
        if (read.ec != std::errc() || read.ptr != end)
            throw std::invalid_argument("not the side of a terra: " + side);
        return connect;
    }
}
