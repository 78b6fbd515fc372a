/*
 * Turns a cell into its keys and back and measures it against other cells. The timer key only puts
 * a name before the cell key, so GetPosFromId reads the cell key alone: from a timer key it would
 * take the cell's X for Y. The overloads for TerrainDataDescription use just its X and Y, and
 * GetRandomPos leaves the grid through PositionExt.
 */
#include "common/terra/positions/MapPos.h"

#include <cstdlib>

#include "base/Enum.h"
#include "base/Records.h"
#include "base/Rounding.h"
#include "common/terra/TerrainDataDescription.h"
#include "common/terra/positions/PositionExt.h"
#include "common/util/MathExtensions.h"
#include "common/util/StringExtensions.h"
#include "common/util/Util.h"

namespace Trelvane::Common
{
    RECORDS(MapPos)

    MapPos::MapPos(float x, float y) : X(ToIntHalfEven(x)), Y(ToIntHalfEven(y)) {}

    std::string MapPos::ToString() const
    {
        return fmt::format("{0},{1}", X, Y);
    }

    std::string MapPos::GetIdFromPos() const
    {
        return fmt::format("{0}{1}{2}", X, IdSeparator, Y);
    }

    std::string MapPos::GetIdFromPos(ETimer timer) const
    {
        return NameOf(timer) + IdSeparator + GetIdFromPos();
    }

    MapPos MapPos::GetPosFromId(std::string_view id)
    {
        // A key with one part gives Y = 0: "7" becomes (7, 0).
        const auto parts = StringExtensions::SplitList(id, IdSeparator);
        return {MathExtensions::TryParseToInt(parts[0], 0),
                parts.size() > 1 ? MathExtensions::TryParseToInt(parts[1], 0) : 0};
    }

    int MapPos::GetIntIdFromPos() const
    {
        // (3, 2) gives 30002, which / and % split again; (3, -2) gives 29998 and reads back as (2,
        // 9998). Y must also stay below MaxY in size.
        return X * MaxY + Y;
    }

    MapPos MapPos::GetPosFromId(int id)
    {
        return {id / MaxY, id % MaxY};
    }

    bool MapPos::IsEqual(const TerrainDataDescription& p) const
    {
        return IsEqual(p.X, p.Y);
    }

    bool MapPos::IsNear(const TerrainDataDescription& target, int radius) const
    {
        return IsNear(MapPos(target.X, target.Y), radius);
    }

    int MapPos::GetMapDistance(const TerrainDataDescription& target) const
    {
        // From (3, -2) to (1, 1) this is 2 + 3 = 5.
        return std::abs(target.X - X) + std::abs(target.Y - Y);
    }

    bool MapPos::IsNear(const MapPos& target, int radius) const
    {
        return MathExtensions::IsInRadius(X, target.X, radius) && MathExtensions::IsInRadius(Y, target.Y, radius);
    }

    TerraPos MapPos::GetRandomPos(int radius) const
    {
        auto pos = PositionExt::GetCentrTerraPos(*this);
        pos.x += Util::Rand(-radius, radius);
        pos.z += Util::Rand(-radius, radius);
        return pos;
    }
}
