#pragma once

#include "platform/maths/Quaternion.h"
#include "platform/maths/Rect.h"
#include "platform/maths/Vector3.h"

namespace Trelvane::Common
{
    struct Building;
    struct MapPos;
    struct TerraPos;
    struct Vector3Net;
}

namespace Trelvane::Platform
{
    class Component;
}

namespace Trelvane::Client
{
    // How the location map lies in the 3D world: a cell is 30 units wide, its X runs along x, its Y against z.
    struct ClientPositionExt
    {
        static Vector3 GetCentrPos(const MapPos& cell);
        static MapPos GetMapPos(Vector3 pos);
        static TerraPos ToTerraPos(Vector3 pos); // x and z lose their fractions
        static Vector3 ToVector3(const TerraPos& p);
        static Vector3 ToVector3(const Vector3Net& v);
        static Vector3Net ToVector3Net(Vector3 v);
        static Quaternion ToQuaternion(Vector3 angles);
        static RectInt ToRectInt(Vector3 center, int radius); // on the ground

        static bool IsOnLand(const MapPos& cell, Vector3 pos);
        static bool IsOnOneLand(Vector3 pos, const MapPos& cell) { return IsOnLand(cell, pos); }
        static bool IsOnOneLand(Vector3 a, Vector3 b);
        static bool IsEqualXZ(Vector3 a, Vector3 b, float tolerance); // less than so far apart on each axis
        static bool IsEqualXZ(Vector3 pos, const Building& building, float tolerance);
        static bool IsEqual(const TerraPos& p, Vector3 v, float radius); // heights within 1
        static bool IsInRect(Vector3 p, Vector3 center, int radius);     // on x and y, not on the ground

        static float GetDistance(Vector3 from, Vector3 to) { return Vector3::Distance(from, to); }
        static float GetDistanse(Vector3 from, const Component& to);
        static float GetDistanсeSqr(Vector3 from, Vector3 to) { return Vector3::SqrDistance(from, to); }

        // From the middle of the cell towards its nearest side: 0 faces z, 90 x, 180 -z, 270 -x.
        static int RotationToNearestSide(const MapPos& cell, Vector3 pos);

        static Vector3 GetRandomPoint(const Rect& ground, float y);
        static Vector3 InsideUnitCircle(Vector3 position, float radius);
        static Vector3 OnUnitCircle(Vector3 position, float radius);

        // A point of the circle over low ground; the position itself when so many tries find none.
        static Vector3 TryOnUnitCircle(Vector3 position, float radius, int count);
        static Vector3 AddRandomMove(Vector3 b, float radius); // only ever upwards on each axis
        static Vector3 AddRandomMove(Vector3 b, float x, float y, float z);
        static Vector3 AddRandomMoveHorisontal(Vector3 b, float xz, float yFixed); // the height moves by xz as well
    };
}
