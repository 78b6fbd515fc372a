/*
 * Converts between cells, buildings and places in the world, and lists or tests what lies around
 * them. The world's z has the opposite sign of a cell's Y, so a change of that rule concerns both
 * directions. A building becomes a TerraPos first and takes the same way to its cell from there.
 */
#include "common/terra/positions/PositionExt.h"

#include "common/player/MainConstants.h"
#include "common/terra/buildings/Building.h"
#include "common/util/MathExtensions.h"
#include "common/util/Util.h"

namespace Trelvane::Common::PositionExt
{
    using MainConstants::TerraWidth;

    TerraPos GetCentrTerraPos(const MapPos& mapCoo)
    {
        // With a width of 30, cell (3, -2) has its middle at x = 90, z = 60.
        return {TerraWidth * mapCoo.X, 0.0f, -TerraWidth * mapCoo.Y};
    }

    TerraPos GetTerraPos(const Building& b)
    {
        return {b.X, b.Y, b.Z};
    }

    MapPos GetMapPos(const Building& b)
    {
        return GetMapPos(GetTerraPos(b));
    }

    MapPos GetMapPos(const TerraPos& pos)
    {
        return MainConstants::GetMapPos(static_cast<float>(pos.x), static_cast<float>(pos.z));
    }

    TerraPos GetRandonPointInRect(const TerraPos& pos, int radius)
    {
        // Rand leaves its upper bound out, so it takes radius + 1 for radius itself to be drawn.
        const int x = pos.x + Util::Rand(-radius, radius + 1);
        return {x, pos.y, pos.z + Util::Rand(-radius, radius + 1)};
    }

    bool IsInRadius(const TerraPos& v1, const TerraPos& v2, float radius)
    {
        return MathExtensions::IsInRadius(static_cast<float>(v1.x), static_cast<float>(v2.x), radius) &&
               MathExtensions::IsInRadius(static_cast<float>(v1.z), static_cast<float>(v2.z), radius);
    }

    std::array<MapPos, 9> MakeNearCoordsSet(int x, int y)
    {
        // Nothing is clipped at the edge of a map: the set around (0, 0) also holds (-1, -1).
        return {{{x, y},
                 {x, y - 1},
                 {x, y + 1},
                 {x + 1, y},
                 {x - 1, y},
                 {x - 1, y - 1},
                 {x + 1, y + 1},
                 {x + 1, y - 1},
                 {x - 1, y + 1}}};
    }

    std::array<MapPos, 4> MakeNearCoordsSetBorders(int x, int y)
    {
        return {{{x, y - 1}, {x, y + 1}, {x + 1, y}, {x - 1, y}}};
    }

    // Expects -180 to 180, as nothing is wrapped: -60 is Left, but 300 ends as Back. The borders
    // 45 and -45 belong to Front, 135 to Right and -135 to Left.
    EHitSideAnimation AngleToSide(float angle)
    {
        if (-45 <= angle && angle <= 45)
            return EHitSideAnimation::Front;
        if (45 < angle && angle <= 135)
            return EHitSideAnimation::Right;
        if (-135 <= angle && angle < -45)
            return EHitSideAnimation::Left;
        return EHitSideAnimation::Back;
    }
}
