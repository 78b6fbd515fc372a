/*
 * Converts between map cells, network positions and 3D vectors, and builds comparisons and random
 * points on top of that. Cell tests go through GetMapPos, while GetCentrPos does the way back,
 * from a cell to its middle. Most flat results put the second coordinate of a 2D value into z,
 * since y is the height. The random helpers draw from Chance, so their results differ from call to
 * call.
 */
#include "client/toolkit/ClientPositionExt.h"

#include <cmath>

#include "base/Rounding.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "common/player/MainConstants.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/positions/MapPos.h"
#include "common/terra/positions/TerraPos.h"
#include "common/terra/positions/Vector3Net.h"
#include "platform/maths/Chance.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    namespace
    {
        // Used only on the way from cell to world; GetMapPos relies on MainConstants, so both must
        // agree on the width of a cell.
        constexpr int CellSize = 30;
        constexpr float LowGround = 20; // below the tops of the rocks

        // Both ends count: with middle 3 and distance 2, the values 1 and 5 are still within.
        bool IsWithin(float value, float middle, float distance)
        {
            return value >= middle - distance && value <= middle + distance;
        }

        // The flat vector's Y goes into z, and the height of the center is kept.
        Vector3 OnGround(Vector3 center, Vector2 way)
        {
            return center + Vector3{way.X, 0, way.Y};
        }

        // -1 to 1
        float AnyWay()
        {
            return Chance::Source().Between(-1, 1);
        }
    }

    // Z is negated because map rows run against it: cell (2, 3) gives (60, 0, -90).
    Vector3 ClientPositionExt::GetCentrPos(const MapPos& cell)
    {
        return {static_cast<float>(CellSize * cell.X), 0, static_cast<float>(-CellSize * cell.Y)};
    }

    MapPos ClientPositionExt::GetMapPos(Vector3 pos)
    {
        return MainConstants::GetMapPos(pos.X, pos.Z);
    }

    TerraPos ClientPositionExt::ToTerraPos(Vector3 pos)
    {
        return {pos.X, pos.Y, pos.Z};
    }

    // Braces refuse narrowing from whole numbers to float, hence the casts for x and z; y is a
    // float already.
    Vector3 ClientPositionExt::ToVector3(const TerraPos& p)
    {
        return {static_cast<float>(p.x), p.y, static_cast<float>(p.z)};
    }

    Vector3 ClientPositionExt::ToVector3(const Vector3Net& v)
    {
        return {v.X, v.Y, v.Z};
    }

    Vector3Net ClientPositionExt::ToVector3Net(Vector3 v)
    {
        return {v.X, v.Y, v.Z};
    }

    Quaternion ClientPositionExt::ToQuaternion(Vector3 angles)
    {
        return Quaternion::Euler(angles);
    }

    // The center is truncated before the radius is taken off, so the rectangle starts on whole
    // units: X 10.7 with radius 5 starts at 5 and is 10 wide.
    RectInt ClientPositionExt::ToRectInt(Vector3 center, int radius)
    {
        return {ToIntTruncated(center.X) - radius, ToIntTruncated(center.Z) - radius, 2 * radius, 2 * radius};
    }

    bool ClientPositionExt::IsOnLand(const MapPos& cell, Vector3 pos)
    {
        return GetMapPos(pos) == cell;
    }

    bool ClientPositionExt::IsOnOneLand(Vector3 a, Vector3 b)
    {
        return GetMapPos(a) == GetMapPos(b);
    }

    // The comparison is strict, so a tolerance of 0 matches nothing, not even a point with itself.
    bool ClientPositionExt::IsEqualXZ(Vector3 a, Vector3 b, float tolerance)
    {
        return std::abs(a.X - b.X) < tolerance && std::abs(a.Z - b.Z) < tolerance;
    }

    bool ClientPositionExt::IsEqualXZ(Vector3 pos, const Building& building, float tolerance)
    {
        return IsEqualXZ(pos, Vector3{static_cast<float>(building.X), 0, static_cast<float>(building.Z)}, tolerance);
    }

    // Tests a square rather than a circle, edges included; the height limit of 1 does not grow
    // with the radius.
    bool ClientPositionExt::IsEqual(const TerraPos& p, Vector3 v, float radius)
    {
        const auto place = ToVector3(p);
        return IsWithin(v.X, place.X, radius) && IsWithin(v.Z, place.Z, radius) && std::abs(place.Y - v.Y) <= 1;
    }

    bool ClientPositionExt::IsInRect(Vector3 p, Vector3 center, int radius)
    {
        const auto distance = static_cast<float>(radius);
        return IsWithin(p.X, center.X, distance) && IsWithin(p.Y, center.Y, distance);
    }

    float ClientPositionExt::GetDistanse(Vector3 from, const Component& to)
    {
        return GetDistance(from, to.GetTransform().Position());
    }

    // The two diagonals through the middle cut the cell into four triangles. An offset of (10, 2)
    // in x and z gives 90, (2, 10) gives 0, (-10, 2) gives 270 and (2, -10) gives 180. The exact
    // middle fails both tests and gives 270.
    int ClientPositionExt::RotationToNearestSide(const MapPos& cell, Vector3 pos)
    {
        const auto way = pos - GetCentrPos(cell);
        if (way.X > way.Z)
            return way.X > -way.Z ? 90 : 180;
        return way.X > -way.Z ? 0 : 270;
    }

    Vector3 ClientPositionExt::GetRandomPoint(const Rect& ground, float y)
    {
        const auto point = Chance::In(ground);
        return {point.X, y, point.Y};
    }

    Vector3 ClientPositionExt::InsideUnitCircle(Vector3 position, float radius)
    {
        return OnGround(position, Chance::InCircle(radius));
    }

    Vector3 ClientPositionExt::OnUnitCircle(Vector3 position, float radius)
    {
        return OnGround(position, Chance::OnCircle(radius));
    }

    // The ground height only decides whether a point is taken; the returned point keeps the height
    // of the position. With a count of 0, or after the last failed try, the position comes back
    // without a height check of its own.
    Vector3 ClientPositionExt::TryOnUnitCircle(Vector3 position, float radius, int count)
    {
        for (int i = 0; i < count; ++i)
        {
            const auto point = OnUnitCircle(position, radius);
            if (SceneComponentsExt::GetPositionOnTerra(point, LowGround).Y < LowGround)
                return point;
        }
        return position;
    }

    // Each axis draws its own number, so the points fill a box and not a sphere.
    Vector3 ClientPositionExt::AddRandomMove(Vector3 b, float radius)
    {
        auto& chance = Chance::Source();
        return b + Vector3{chance.Between(0, radius), chance.Between(0, radius), chance.Between(0, radius)};
    }

    Vector3 ClientPositionExt::AddRandomMove(Vector3 b, float x, float y, float z)
    {
        return b + Vector3{AnyWay() * x, AnyWay() * y, AnyWay() * z};
    }

    // With xz 3 and yFixed 5 the height changes by 2 to 8.
    Vector3 ClientPositionExt::AddRandomMoveHorisontal(Vector3 b, float xz, float yFixed)
    {
        return AddRandomMove(b, xz, xz, xz) + Vector3{0, yFixed, 0};
    }
}
