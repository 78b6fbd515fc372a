/*
 * Writes three floats as text parted by commas and reads them back.
 */
#include "common/terra/positions/Vector3Net.h"

#include "base/Records.h"
#include "common/util/MathExtensions.h"
#include "common/util/StringExtensions.h"

namespace Trelvane::Common
{
    RECORDS(Vector3Net)

    std::string Vector3Net::ToString() const
    {
        return fmt::format("{0},{1},{2}", X, Y, Z);
    }

    Vector3Net Vector3Net::Parse(std::string_view source)
    {
        auto parts = StringExtensions::SplitList(source, ',');
        // Brings the list to exactly three parts, so "1.5,2" reads as (1.5, 2, 0) and a fourth
        // part is dropped.
        parts.resize(3);
        return {MathExtensions::TryParseToFloat(parts[0], 0), MathExtensions::TryParseToFloat(parts[1], 0),
                MathExtensions::TryParseToFloat(parts[2], 0)};
    }
}
