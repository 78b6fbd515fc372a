/*
 * Checks the conversions between world positions, map cells and their text or number ids, along
 * with the small geometry helpers built on them. Most cases sit on a boundary: halves when
 * rounding, the last accepted height, the exact angle where one side becomes the next. Where a
 * value is written as an id or text, it has to come back equal.
 */
#include "common/terra/positions/PositionExt.h"

#include <gtest/gtest.h>

#include "common/player/MainConstants.h"
#include "common/terra/ETerraType.h"
#include "common/terra/positions/Vector3Net.h"

namespace Trelvane::Common
{
    TEST(PositionExtTest, CellsRoundToTheEvenNeighbour)
    {
        // A half goes to the even neighbour: 2.5 becomes 2 and 3.5 becomes 4, while -0.5 becomes
        // 0.
        EXPECT_EQ(MapPos(2.5f, -0.5f), MapPos(2, 0));
        EXPECT_EQ(MapPos(3.5f, 1.5f), MapPos(4, 2));
        // A cell is 30 wide and the second axis runs against z: 45 / 30 = 1.5 rounds to 2, and z =
        // -45 gives the same 2. For 15 the quotient 0.5 rounds to 0.
        EXPECT_EQ(MainConstants::GetMapPos(45, -45), MapPos(2, 2));
        EXPECT_EQ(MainConstants::GetMapPos(15, -15), MapPos(0, 0));
        EXPECT_EQ(PositionExt::GetMapPos(PositionExt::GetCentrTerraPos({7, 8})), MapPos(7, 8));
    }

    TEST(PositionExtTest, IdsReadBack)
    {
        EXPECT_EQ(MapPos(3, -2).GetIdFromPos(), "3_-2");
        EXPECT_EQ(MapPos(3, -2).GetIdFromPos(ETimer::Harvester), "Harvester_3_-2");
        // A part that is no number reads as 0, and parts after the second are ignored.
        EXPECT_EQ(MapPos::GetPosFromId("7_x"), MapPos(7, 0));
        EXPECT_EQ(MapPos::GetPosFromId("12_-3_9"), MapPos(12, -3));
        EXPECT_EQ(MapPos::GetPosFromId(MapPos(-1, -5).GetIntIdFromPos()), MapPos(-1, -5));

        for (const TerraPos pos : {TerraPos(12, 0, -40), TerraPos(-5000, 0, 4999), TerraPos(120, 0, -5000)})
        {
            EXPECT_EQ(TerraPos::GetPosFromId(pos.GetIdFromPos()), pos);
            EXPECT_EQ(TerraPos::GetPosFromId(pos.GetIntIdFromPos()), pos);
        }
        // Compared exactly, so the text must carry enough digits to restore each float bit for
        // bit.
        const Vector3Net exact(1.5f, -0.1f, 3e-7f);
        EXPECT_EQ(Vector3Net::Parse(exact.ToString()), exact);
    }

    TEST(PositionExtTest, HeightsMayDifferALittle)
    {
        const TerraPos ground(1, 0, 1);
        EXPECT_TRUE(ground.IsEqual(TerraPos(1, 0.5f, 1)));
        EXPECT_FALSE(ground.IsEqual(TerraPos(1, 0.6f, 1)));
        // The second argument is a tolerance for each axis and not a distance: offsets of 2 and 1
        // pass with 2, though the straight distance is about 2.24. An offset of 3 on one axis
        // fails.
        EXPECT_TRUE(ground.IsEqual(TerraPos(3, 1.0f, 0), 2));
        EXPECT_FALSE(ground.IsEqual(TerraPos(4, 0, 1), 2));
    }

    TEST(PositionExtTest, TurnsAboutTheOriginByRightAnglesOnly)
    {
        const TerraPos pos(1, 5, 2);
        // A quarter turn maps (x, z) to (z, -x) and leaves the height alone; a turn of 45 degrees
        // returns the position unchanged.
        EXPECT_EQ(pos.RotatePoint(ETerraConnectorRotate::Clockwize90), TerraPos(2, 5, -1));
        EXPECT_EQ(pos.RotatePoint(ETerraConnectorRotate::Clockwize180), TerraPos(-1, 5, -2));
        EXPECT_EQ(pos.RotatePoint(ETerraConnectorRotate::Clockwize270), TerraPos(-2, 5, 1));
        EXPECT_EQ(pos.RotatePoint(ETerraConnectorRotate::Clockwize45), pos);
    }

    TEST(PositionExtTest, TellsTheSideOfAHit)
    {
        using enum EHitSideAnimation;
        // The limits belong to Front up to 45 and to the sides up to 135, in both directions. NaN
        // fails every comparison and so ends up as Back.
        const std::pair<float, EHitSideAnimation> sides[] = {{45, Front},  {45.01f, Right}, {135, Right},
                                                             {-45, Front}, {-45.01f, Left}, {-135, Left},
                                                             {180, Back},  {-180, Back},    {NAN, Back}};
        for (const auto& [angle, side] : sides)
            EXPECT_EQ(PositionExt::AngleToSide(angle), side) << angle;
    }

    TEST(PositionExtTest, RandomPlacesStayInTheirSquare)
    {
        std::set<int> around, inside;
        for (int i = 0; i < 500; ++i)
        {
            around.insert(PositionExt::GetRandonPointInRect({0, 0, 0}, 1).x);
            inside.insert(MapPos(0, 0).GetRandomPos(1).z);
        }
        // Equal sets show two things at once: no draw leaves the range, and each place in it does
        // turn up. Around a point both ends are included, inside a cell the upper one is not.
        EXPECT_EQ(around, (std::set{-1, 0, 1}));
        EXPECT_EQ(inside, (std::set{-1, 0}));
    }
}
