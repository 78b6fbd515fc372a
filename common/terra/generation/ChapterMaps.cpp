/*
 * Builds the starting terra of one story chapter on request. The chapters' grids are tables of
 * piece ids and turns, and Create looks up the chapter and turns its table into map cells with a
 * start position. T1Landing takes another path: its terra comes ready from Chapter1, which reads a
 * stored map. Both paths then meet for the chapter's extras, a radar or a boss, and for the final
 * location and state. A chapter with neither a table nor a stored map gives nullptr, so callers
 * have to check the result.
 */
#include "common/terra/TerraBoss.h"
#include "common/terra/TerrainDataDescription.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/generation/MapGenerator.h"
#include "common/terra/positions/PositionExt.h"

// The land of the story's chapters. The same pieces stand in their templates (assets/Prefabs/Terras/Chapter): a test
// compares the two.

namespace Trelvane::Common
{
    namespace
    {
        struct Piece
        {
            // Goes as it stands to the TerrainDataDescription constructor, so it must be an id
            // known there.
            const char* Id;
            // A table entry with an id alone leaves the piece unturned.
            ETerraConnectorRotate Turn = ETerraConnectorRotate::None;
        };

        struct Chapter
        {
            ELocation Id;
            // Column and row of the starting cell, counted from 0: {1, 1} is the second cell of
            // the second row.
            MapPos Start;
            // Read as [y][x], the other way round from the map's own cells. Create takes the width
            // from the first row, so a shorter row further down would be read past its end.
            std::vector<std::vector<Piece>> Rows; // from the north
        };

        // clang-format off
        const std::vector<Chapter>& Chapters()
        {
            using enum ETerraConnectorRotate;
            // Built at the first call and kept from then on. Create calls Chapters() twice and
            // compares an iterator from one call with the end from the other, which is valid just
            // because both calls return the same vector.
            static const std::vector<Chapter> chapters{
                {ELocation::T0Start, {1, 1}, {
                    {{"0-0-0-0_C4"},   {"0-0-0-0_HR"},   {"0-0-0-0_C4_4"}},
                    {{"0-0-0-0_C4_3"}, {"0-0-0-0_C4_2"}, {"0-0-0-0_HR"}},
                    {{"0-0-0-0_C4_4"}, {"0-0-0-0_C4_3"}, {"0-0-0-0_C4"}},
                }},
                {ELocation::T2Allies, {1, 1}, {
                    {{"5P-5L-5P-5L_C7", Clockwize90},         {"13P-14L-0-5L_C12_2"},                  {"0-14P-5L-5P_C16_DOP", Clockwize180}, {"0-5L-5P-0_C1", Clockwize180}},
                    {{"5P-0-14L-13L_C12_3"},                  {"0-0-0-0_C4_2"},                        {"0-0-0-0_C4"},                        {"0-0-0-0_C4_3"}},
                    {{"14L-14P-14P-14L_C13_5", Clockwize180}, {"5L-13P-14P-0_C12", Clockwize90},       {"5P-0-0-13L_C14", Clockwize270},      {"0-0-0-0_C4_4"}},
                    {{"14P-14L-14P-14L_C13_3"},               {"14L-14P-13L-13P_C13_4", Clockwize180}, {"13P-13L-13P-13L_C13_2"},             {"13P-0-2P-4L", Clockwize270}},
                }},
                {ELocation::T3Defence, {0, 0}, {
                    {{"0-0-0-0_C4_2"}, {"0-0-0-0_HR"},                 {"0-14P-5L-5P_C16_DOP", Clockwize270}, {"5P-13L-5P-13L_C11_2", Clockwize90}},
                    {{"0-0-0-0_C4_4"}, {"2L-0-0-2P_Y3", Clockwize180}, {"1-2L-5L-4P_Y5_3", Clockwize180},     {"13P-0-2P-4L"}},
                    {{"0-0-0-0_HR"},   {"2L-0-2P-1_Y1", Clockwize180}, {"4P-1-1-4L_Y7", Clockwize180},        {"4P-2L-5L-888_Y9", Clockwize270}},
                    {{"0-0-0-0_C4"},   {"2L-0-2P-1_Y1", Clockwize180}, {"5P-2P-1-4L_Y5", Clockwize90},        {"4P-2L-5L-888_Y9", Clockwize90}},
                }},
                {ELocation::T4Boss, {0, 0}, {
                    {{"0-0-0-0_C4_2"},               {"0-0-0-0_C4_4"},                       {"0-14P-5L-5P_C16_DOP", Clockwize270}, {"5P-5L-5P-5L_C7", Clockwize90},  {"1-2L-5L-4P_Y5_3", Clockwize90},   {"2L-0-2P-1_Y1"},                     {"5P-14P-0-5L_C17_Stub003", Clockwize90}},
                    {{"0-0-0-0_HR"},                 {"0-0-0-0_C4_3"},                       {"0-5L-5P-0_C1", Clockwize270},        {"5P-5L-5P-5L_C7"},               {"5P-2P-2L-4L_Y5_2", Clockwize270}, {"2L-0-0-2P_Y3"},                     {"5P-0-14L-13L_C12_3", Clockwize180}},
                    {{"13P-0-2P-4L", Clockwize270},  {"2L-0-0-2P_Y3", Clockwize270},         {"0-0-0-0_BK_Silver"},                 {"0-5L-5P-0_C1", Clockwize270},   {"5L-4P-5L-4P_Y5_4", Clockwize90},  {"5P-0-0-13L_C14", Clockwize270},     {"5L-13P-14P-0_C12"}},
                    {{"2L-0-13L-4P", Clockwize90},   {"2L-0-0-2P_Y3"},                       {"0-0-0-0_C4"},                        {"2L-0-0-2P_Y3", Clockwize180},   {"5P-2P-2L-4L_Y5_2", Clockwize90},  {"13P-0-14P-5L_C15_DOP"},             {"5P-0-14L-13L_C12_3", Clockwize180}},
                    {{"0-0-0-0_HR"},                 {"0-0-0-0_C4_3"},                       {"0-0-0-0_C4_2"},                      {"2L-0-2P-1_Y1", Clockwize180},   {"2L-0-2P-1_Y1"},                   {"5P-0-14L-13L_C12_3", Clockwize180}, {"5L-13P-5L-13P_C11"}},
                    {{"2L-0-13L-4P", Clockwize270},  {"13P-0-14P-5L_C15_DOP", Clockwize270}, {"13P-14L-0-5L_C12_2", Clockwize180},  {"5P-2P-1-4L_Y5", Clockwize270},  {"1-2L-5L-4P_Y5_3", Clockwize270},  {"5P-5L-5P-5L_C7", Clockwize90},      {"0-14P-5L-5P_C16_DOP", Clockwize90}},
                    {{"5P-2P-1-4L_Y5", Clockwize90}, {"0-14P-5L-5P_C16_DOP", Clockwize90},   {"5P-0-0-13L_C14", Clockwize90},       {"1-2L-5L-4P_Y5_3", Clockwize90}, {"5P-2P-1-4L_Y5", Clockwize90},     {"0-5L-5P-0_C1", Clockwize180},       {"5P-0-14L-13L_C12_3", Clockwize180}},
                }},
            };
            return chapters;
        }
        // clang-format on

        // The radar that the chapter is about: nobody's, and badly hit.
        void AddRadar(BaseTerra& terra)
        {
            // The Y of this position is not passed on: the radar gets X 36 and Z 1.
            const TerraPos place(36, 0, 1);

            auto radar = MakeRef<Building>();
            radar->Id = EBuilding::TerraRadar;
            radar->HP = 0.3F;
            radar->X = place.x;
            radar->Z = place.z;
            terra.Buildings.Add(radar);
        }
    }

    Ref<BaseTerra> ChapterMaps::Create(ELocation chapter)
    {
        const TerraPos clearing(8, 0, 0); // all start on the same kind of cell, whose middle is taken

        // T1Landing has no entry in the table, so the search below fails for it and the terra made
        // here is what counts. Chapter1 throws when its map can't be read, so that failure does
        // not come back as nullptr.
        auto terra = chapter == ELocation::T1Landing ? Chapter1() : nullptr;
        const auto found = std::ranges::find(Chapters(), chapter, &Chapter::Id);
        if (!terra && found == Chapters().end())
            return nullptr;
        if (!terra)
        {
            terra = MakeRef<BaseTerra>();
            terra->Map = BaseMap(static_cast<int>(found->Rows[0].size()), static_cast<int>(found->Rows.size()));
            terra->Map.StartPos = {PositionExt::GetCentrTerraPos(found->Start) + clearing};
            for (int y = 0; y < terra->Map.Height; ++y)
                for (int x = 0; x < terra->Map.Width; ++x)
                {
                    // The table is indexed by row first and the map by column first. In T3Defence
                    // "13P-0-2P-4L" stands in Rows[1][3] and ends up in Maps[3][1].
                    const auto& piece = found->Rows[static_cast<size_t>(y)][static_cast<size_t>(x)];
                    auto cell = MakeRef<TerrainDataDescription>(piece.Id);
                    cell->X = x;
                    cell->Y = y;
                    cell->R = piece.Turn;
                    cell->TV = 1;
                    terra->Map.Maps[static_cast<size_t>(x)][static_cast<size_t>(y)] = cell;
                }
            // Stays inside this branch because Chapter1 has already given its terra an id.
            terra->NewId();
        }
        // Cell (2, 2) in the T4Boss table is "0-0-0-0_BK_Silver", so a change to that table's
        // layout has to move the boss along with it.
        if (chapter == ELocation::T3Defence)
            AddRadar(*terra);
        else if (chapter == ELocation::T4Boss)
            terra->SetBoss(EMob::BossCyborg, MapPos(2, 2));
        // Set here for both paths, since Chapter1 fills in just the map and the id.
        terra->Location = chapter;
        terra->State = EMapState::Init;
        return terra;
    }
}
