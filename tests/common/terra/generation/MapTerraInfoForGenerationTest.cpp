/*
 * Checks what is read out of names and ids: the four edges of a map piece, how they move when the
 * piece is turned, the kind of a hollow, and a single side. The ids are data as much as names, so
 * a wrong one has to fail with an exception instead of giving a piece with wrong edges. One test
 * also looks into the list of templates, where the pieces are found by these ids.
 */
#include "common/terra/generation/MapTerraInfoForGeneration.h"

#include "common/terra/HollowDataDescription.h"
#include "common/terra/generation/TerraConnect.h"

namespace Trelvane::Common
{
    TEST(MapTerraInfoForGenerationTest, IdTellsTheEdges)
    {
        const auto edges = [](const char* id) { return MapTerraInfoForGeneration::GetConnector(id).ToString(); };
        // The edges stand before the first underscore. Numbers and letters are split, so 5L gives
        // 5 and L, and the bare 0 has an empty letter.
        EXPECT_EQ(edges("5L-13P-14P-0_C12_T1Landing_Mod"), "5-13-14-0/L-P-P-");
        // Small letters become capitals, 999 is read as -1, and an id without an underscore will
        // do.
        EXPECT_EQ(edges("4p-2l-5l-999"), "4-2-5--1/P-L-L-");
        // Three edges, an edge without a number, an empty id, and an id with nothing before the
        // underscore.
        for (const auto* id : {"1-2-3_X", "1-2-3-P_X", "", "_1-2"})
            EXPECT_THROW(edges(id), std::invalid_argument) << id;
    }

    TEST(MapTerraInfoForGenerationTest, TurnedPieceShowsOtherEdges)
    {
        MapTerraInfoForGeneration piece("1-2L-3-4_X", ETerraConnectorRotate::Clockwize270);
        std::array<int, 4> sides{};
        std::array<std::string, 4> halves;
        piece.GetSides(piece.Rotation, sides, halves);
        // A turn by 270 moves each edge one place on: the second, 2L, now comes first, and the
        // first comes last.
        EXPECT_EQ(sides, (std::array{2, 3, 4, 1}));
        EXPECT_EQ(halves[0], "L");
        EXPECT_EQ(piece.GetDirection(0), "2L");
        // Angles go round: 450 is 90 after a full turn.
        EXPECT_EQ(piece.GetDirection(450), "3");
        piece.Rotation = ETerraConnectorRotate::Clockwize45;
        // At 45 degrees no edge faces a straight direction. The answer is then this number as
        // text, not an exception.
        EXPECT_EQ(piece.GetDirection(90), "1000");
    }

    TEST(MapTerraInfoForGenerationTest, EveryTemplateIsRegisteredUnderItsId)
    {
        // Adding or removing a template changes this number.
        EXPECT_EQ(TerraInfoList::Terras().size(), 54);
        // The two ids have the same edges and differ only after the underscore, yet they are
        // separate templates with their own cubes.
        EXPECT_EQ(TerraInfoList::Get("0-0-0-0_C4")->CubesCount, 270);
        EXPECT_EQ(TerraInfoList::Get("0-0-0-0_New")->CubesCount, 0);
        EXPECT_EQ(TerraInfoList::Get("888-888-4P-4L_Y8")->GetAddString(),
                  "Add(\"888-888-4P-4L_Y8\", 132, ESpecialTerra.Start, new TerraPos(0, 3.1f, -4));");
    }

    TEST(HollowDataDescriptionTest, NameTellsTheKind)
    {
        struct Case
        {
            const char* Name;
            ETerraType Type;
            int C;
            const char* SubC;
            int LevelC;
        };
        using enum ETerraType;
        // The kind is found by words inside the name, in capitals or not. Which number counts
        // depends on the kind: the plug takes 5 and L, the level takes its last 3, and the mount
        // ignores its 2. A name without a known word is plain land.
        for (const auto& [name, type, c, subC, levelC] :
             {Case{"Big_HOLLOW_plug_5L", Plug, 5, "L", 0}, Case{"Angle_Plug_90_x", AnglePlug90, 0, "", 0},
              Case{"ang_level_180_3", LevelPlug180, 0, "", 3}, Case{"Old_Mount_2", Mount, 0, "", 0},
              Case{"piece", Terra, 0, "", 0}})
        {
            HollowDataDescription piece(name);
            EXPECT_EQ(piece.GetHollowType(), type) << name;
            EXPECT_EQ(std::tuple(piece.C, piece.SubC, piece.LevelC), std::tuple(c, subC, levelC)) << name;
        }
        // A plug has to have a number, so a letter alone is refused.
        EXPECT_THROW(HollowDataDescription("hollow_plug_L"), std::invalid_argument);
    }

    TEST(TerraConnectTest, ReadsOneSide)
    {
        using Domain::Terra::TerraConnect;
        EXPECT_EQ(TerraConnect::GetSideInfo("13P").Side, 13);
        EXPECT_EQ(TerraConnect::GetSideInfo("13P").SubSide, "P");
        EXPECT_EQ(TerraConnect::GetSideInfo("999").Side, -1);
        // A lone x is taken as side 0, but the same x followed by a letter throws.
        EXPECT_EQ(TerraConnect::GetSideInfo("x").Side, 0);
        EXPECT_THROW(TerraConnect::GetSideInfo("xP"), std::invalid_argument);
    }
}
