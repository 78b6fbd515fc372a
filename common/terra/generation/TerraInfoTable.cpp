/*
 * Holds the table of landscape templates and turns it into the shared catalogue. Terras converts
 * each row into a template on its first call and afterwards returns the same map. An id does
 * double duty: its first part gives the edges that decide where a piece fits, and words in the
 * rest, such as Silver, are searched for by the piece's own tests. Rows is filled during static
 * initialisation, so Terras must not be called from the initialiser of a static in another source
 * file, where the table might still be empty.
 */
#include "common/terra/generation/MapTerraInfoForGeneration.h"

#include <vector>

namespace Trelvane::Common
{
    namespace
    {
        // One template as written in the table. The role is stated apart from the id and neither
        // is derived from the other: "2L-0-13L-4P_Bunker" has the bunker role but, lacking the
        // word Silver, does not count as a silver piece.
        struct Row
        {
            // Must be unique, as it is the key of the catalogue, and must begin with four sides in
            // the order north, east, south, west.
            const char* Id;
            int Cubes;
            // Decides how the map generator uses the row: chapter and bunker rows are not drawn,
            // so of the two rows beginning with 5L-13P-14P-0 only the plain one can come up. A new
            // row with no role joins the random choice at once.
            ESpecialTerra Special;
            // Empty braces mean no landing point, which differs from TerraPos(0, 0.0F, 0), a
            // landing point right at the centre.
            std::optional<TerraPos> Start;
        };

        using S = ESpecialTerra;

        // clang-format off
        const std::vector<Row> Rows{
            // north, east, south, west; name            cubes  role           landing point
            {"0-0-0-0_Y1_Silver",              0,   S::Pit,        {}},
            {"5L-13P-14P-0_C12_T1Landing_Mod", 194, S::Chapter,    {}},
            {"0-0-0-0_C4",                     270, S::None,       {}},
            {"0-0-0-0_C4_3",                   558, S::None,       {}},
            {"0-0-0-0_C4_4",                   592, S::None,       {}},
            {"0-0-0-0_HR",                     558, S::None,       {}},
            {"0-5L-5P-0_C1",                   407, S::None,       {}},
            {"1-1-1-1_Y12",                    271, S::None,       {}},
            {"1-2L-2P-1_Y2",                   221, S::None,       {}},
            {"1-2L-5L-4P_Y5_3",                262, S::None,       {}},
            {"2L-0-0-2P_Y3",                   252, S::None,       {}},
            {"4P-1-1-4L_Y7",                   251, S::None,       {}},
            {"4P-2L-5L-888_Y9",                201, S::None,       {}},
            {"5L-4P-5L-4P_Y5_4",               231, S::None,       {}},
            {"5L-13P-5L-13P_C11",              260, S::None,       {}},
            {"5L-13P-14P-0_C12",               194, S::None,       {}},
            {"5L-888-5P-0_C2",                 281, S::None,       {}},
            {"5L-888-888-5P_C3",               188, S::None,       {}},
            {"5P-0-0-13L_C14",                 178, S::None,       {}},
            {"5P-0-14L-13L_C12_3",             192, S::None,       {}},
            {"5P-2P-1-4L_Y5",                  221, S::None,       {}},
            {"5P-2P-2L-4L_Y5_2",               216, S::None,       {}},
            {"5P-13L-5P-13L_C11_2",            200, S::None,       {}},
            {"13L-13P-14P-14P_C13_6",          75,  S::None,       {}},
            {"13P-13L-13P-13L_C13_2",          115, S::None,       {}},
            {"13P-14L-0-5L_C12_2",             130, S::None,       {}},
            {"14L-13L-13P-14L_C13",            109, S::None,       {}},
            {"14L-14P-14P-14L_C13_5",          81,  S::None,       {}},
            {"14P-14L-14P-14L_C13_3",          78,  S::None,       {}},
            {"0-14P-5L-5P_C16_DOP",            146, S::None,       {}},
            {"2L-0-13L-4P",                    129, S::None,       {}},
            {"13P-0-14P-5L_C15_DOP",           149, S::None,       {}},
            {"13P-0-2P-4L",                    149, S::None,       {}},
            {"4L-888-5P-2P_Y9_2",              182, S::None,       TerraPos(0, 0.0F, -8)},
            {"0-0-0-0_C4_2",                   467, S::Start,      TerraPos(0, 0.0F, 0)},
            {"2L-0-2P-1_Y1",                   260, S::Start,      TerraPos(4, 0.0F, 0)},
            {"5P-5L-5P-5L_C7",                 190, S::Start,      TerraPos(-4, -5.0F, -8)},
            {"14L-14P-13L-13P_C13_4",          69,  S::Start,      TerraPos(-8, -5.0F, -4)},
            {"888-888-4P-4L_Y8",               132, S::Start,      TerraPos(0, 3.1F, -4)},
            {"5P-14P-0-5L_C17_Stub003",        152, S::Start,      TerraPos(2, 0.0F, 0)},
            {"0-0-0-0_K5_Silver",              155, S::Covcheg,    {}},
            {"4L-0-0-0_K4_Silver",             87,  S::Covcheg,    {}},
            {"13L-5P-0-0_K6_Silver",           144, S::Covcheg,    {}},
            {"0-0-0-0_BK_Silver",              379, S::Castle,     {}},
            {"0-0-0-0_B1_Silver",              425, S::Castle,     {}},
            {"13L-888-888-5P_B2_Silver",       161, S::Castle,     {}},
            {"13L-4P-4L-4P_ZM_Silver",         154, S::Shop,       {}},
            {"4L-5P-14P-0_K3_Silver",          62,  S::Microscope, {}},
            {"1-4L-5P-2P_K1_Silver",           306, S::Smiths,     {}},
            {"4L-0-0-4P_K2_Silver",            347, S::Smiths,     {}},
            {"0-0-0-0_LR1_Silver",             16,  S::Pit,        {}},
            {"1-2L-5L-4P_Y5_Bunker_Silver",    0,   S::Bunker,     {}},
            {"13P-0-2P-4L_Bunker_Silver",      0,   S::Bunker,     {}},
            {"2L-0-13L-4P_Bunker",             0,   S::Bunker,     {}},
        };
        // clang-format on
    }

    const OrderedMap<std::string, TerraInfoList::Template>& TerraInfoList::Terras()
    {
        // Built once, even if several threads make the first call together. If a row's id is
        // malformed, the exception leaves the static uninitialised, so no catalogue comes into
        // being and the next call tries again.
        static const auto terras = []
        {
            OrderedMap<std::string, Template> all;
            for (const auto& row : Rows)
            {
                // The row "1-4L-5P-2P_K1_Silver" becomes a piece with the edges 1, 4L, 5P and 2P,
                // 306 cubes, the Smiths role and no landing point. Templates are stored unturned,
                // since other code applies the rotation to a copy.
                auto terra = MakeRef<MapTerraInfoForGeneration>(row.Id, ETerraConnectorRotate::None);
                terra->CubesCount = row.Cubes;
                terra->SpecialTerraType = row.Special;
                terra->Start = row.Start;
                // A repeated id would replace the earlier template without an error. From here on
                // the piece is reachable only as const, so users have to copy it before they turn
                // or place it.
                all[row.Id] = terra;
            }
            return all;
        }();
        return terras;
    }
}
