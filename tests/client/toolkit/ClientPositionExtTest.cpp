/*
 * Pins down how world positions become cells, terra positions and rectangles, and how nearness and
 * random points behave at their limits. The functions are static and keep nothing between calls,
 * so each check stands alone. Most expected values sit on an edge, where a change of rounding or
 * of a comparison shows first.
 */
#include "client/toolkit/ClientPositionExt.h"

#include "common/terra/buildings/Building.h"
#include "common/terra/positions/MapPos.h"
#include "common/terra/positions/TerraPos.h"

namespace Trelvane::Client
{
    using Ext = ClientPositionExt;

    TEST(ClientPositionExtTest, ACellIsThirtyUnitsWideAndItsYRunsAgainstZ)
    {
        EXPECT_EQ(Ext::GetCentrPos(MapPos(2, 3)), (Vector3{60, 0, -90}));

        // Halves go to the even cell: 15 / 30 = 0.5 gives 0, but 45 / 30 = 1.5 gives 2. Height
        // plays no part, and the sign of Z is turned, so 30 gives -1.
        const std::pair<Vector3, MapPos> cells[] = {
            {{15, 0, 0}, {0, 0}},  {{45, 0, 0}, {2, 0}},  {{-15, 9, 0}, {0, 0}},  {{0, 0, -15}, {0, 0}},
            {{0, 0, -45}, {0, 2}}, {{0, 0, 30}, {0, -1}}, {{60, 5, -90}, {2, 3}},
        };
        for (const auto& [pos, cell] : cells)
            EXPECT_EQ(Ext::GetMapPos(pos), cell) << pos.X << ", " << pos.Z;

        EXPECT_TRUE(Ext::IsOnOneLand(Vector3{14.9F, 0, 0}, Vector3{-14.9F, 0, 0}));
        EXPECT_FALSE(Ext::IsOnOneLand(Vector3{14.9F, 0, 0}, MapPos(1, 0)));
    }

    TEST(ClientPositionExtTest, FractionsAreCutTowardsZero)
    {
        EXPECT_EQ(Ext::ToTerraPos({-0.5F, 3.7F, 29.99F}), TerraPos(0, 3.7F, 29));
        EXPECT_EQ(Ext::ToTerraPos({-2.9F, 0, 2.9F}), TerraPos(-2, 0, 2));
        // The centre is cut to -2 and 7 first. Taking off the reach of 3 gives the corner -5, 4,
        // and the sides are twice the reach.
        EXPECT_EQ(Ext::ToRectInt({-2.9F, 50, 7.9F}, 3), (RectInt{-5, 4, 6, 6}));
    }

    TEST(ClientPositionExtTest, NearnessHasItsEdges)
    {
        const Vector3 here{1, 2, 3};
        // The limit itself is outside, so with 0 a point is not even near itself.
        EXPECT_FALSE(Ext::IsEqualXZ(here, here, 0));
        // Each axis is compared alone: both differ by 0.5, which is under 0.6, though the straight
        // distance is about 0.71.
        EXPECT_TRUE(Ext::IsEqualXZ(here, Vector3{1.5F, 99, 2.5F}, 0.6F));

        Building building;
        building.X = 10;
        building.Z = -5;
        EXPECT_TRUE(Ext::IsEqualXZ(Vector3{10.4F, 7, -5.4F}, building, 0.5F));
        EXPECT_FALSE(Ext::IsEqualXZ(Vector3{10.4F, 7, -5.5F}, building, 0.5F));

        // Here the limit counts as near, and height is held tighter: at a reach of 2 a difference
        // of 1 passes and 1.1 does not.
        EXPECT_TRUE(Ext::IsEqual(TerraPos(10, 5, -10), {12, 6, -12}, 2));
        EXPECT_FALSE(Ext::IsEqual(TerraPos(10, 5, -10), {12, 6.1F, -12}, 2));
    }

    TEST(ClientPositionExtTest, TheNearestSideOfACellAndItsDiagonals)
    {
        // The offsets are from the centre of the cell, which lies at 60, -90. The larger one picks
        // the side; on the diagonals 0 and 180 win over 90, and 270 wins over both.
        const std::tuple<float, float, int> ways[] = {{0, 0, 270},   {1, 10, 0},    {10, 1, 90},
                                                      {1, -10, 180}, {-10, 1, 270}, {5, 5, 0},
                                                      {5, -5, 180},  {-5, -5, 270}, {-5, 5, 270}};
        for (const auto& [x, z, side] : ways)
            EXPECT_EQ(Ext::RotationToNearestSide(MapPos(2, 3), Vector3{60 + x, 0, -90 + z}), side) << x << ", " << z;
    }

    TEST(ClientPositionExtTest, RandomPointsKeepTheirHeightAndTheirReach)
    {
        const Vector3 center{100, 7, -50};
        for (int i = 0; i < 200; ++i)
        {
            const auto on = Ext::OnUnitCircle(center, 4), in = Ext::InsideUnitCircle(center, 4);
            EXPECT_NEAR(Ext::GetDistance(center, on), 4, 0.001F);
            EXPECT_LE(Ext::GetDistance(center, in), 4.001F);
            EXPECT_EQ(on.Y, 7);
            EXPECT_EQ(in.Y, 7);

            const auto moved = Ext::AddRandomMove(center, 2) - center;
            EXPECT_TRUE(moved.X >= 0 && moved.Y >= 0 && moved.Z >= 0 && moved.X <= 2 && moved.Y <= 2 && moved.Z <= 2);

            const auto point = Ext::GetRandomPoint({10, 20, 5, 8}, 3);
            EXPECT_TRUE(point.X >= 10 && point.X <= 15 && point.Y == 3 && point.Z >= 20 && point.Z <= 28);
        }
        // With no tries allowed the centre itself comes back.
        EXPECT_EQ(Ext::TryOnUnitCircle(center, 4, 0), center);
    }
}
