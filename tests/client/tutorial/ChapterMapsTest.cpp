// The land of the story, as the server keeps it and as the player sees it.

#include "client/ClientFixture.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "common/terra/generation/MapGenerator.h"
#include "common/terra/generation/MapTerraInfoForGeneration.h"
#include "platform/interface/Theme.h"
#include "platform/maths/Maths.h"

namespace Trelvane::Client
{
    namespace
    {
        class ChapterMapsTest : public ClientFixture, public testing::WithParamInterface<ELocation>
        {
        protected:
            ChapterMapsTest() { Theme::Current(); } // brings the names of the colours
        };
    }

    // Compares two descriptions of the same chapter, the server's map and the scene's prefab. It
    // goes through the pieces of the scene and looks up the stored cell for each.
    TEST_P(ChapterMapsTest, TheServersCellsAreThoseOfTheScene)
    {
        const auto map = ChapterMaps::Create(GetParam());
        const auto* scene = PrefabExt::GetTerraPrefab(GetParam());
        ASSERT_TRUE(map && scene);
        const auto& pieces = scene->GetObject().Child(0)->Children();
        // The loop visits pieces and not cells, so a piece missing from the scene shows up in this
        // count.
        EXPECT_EQ(std::ssize(pieces), map->Map.Width * map->Map.Height);
        for (const auto& piece : pieces)
        {
            const auto& place = piece->GetTransform();
            const auto cell = ClientPositionExt::GetMapPos(place.Position());
            SCOPED_TRACE(fmt::format("{0} at {1}, {2}", piece->Name, cell.X, cell.Y));
            // Stops here, because a place outside the map has no cell to look up.
            ASSERT_FALSE(map->Map.IsOutOfMap(cell.X, cell.Y));
            const auto stored = map->Map.GetTerraOrNull(cell);
            ASSERT_TRUE(stored);
            // The name of a scene piece serves as the id of its terrain, so renaming one in the
            // prefab breaks the match.
            EXPECT_EQ(stored->Id, piece->Name);
            EXPECT_NEAR(AngleBetween(place.Angles().Y, static_cast<float>(ToNumber(stored->R))), 0, 0.1F);
        }
    }

    // A new chapter is tested only once it is listed here. The names must be unique and fit for a
    // test name.
    INSTANTIATE_TEST_SUITE_P(, ChapterMapsTest,
                             testing::Values(ELocation::T0Start, ELocation::T1Landing, ELocation::T2Allies,
                                             ELocation::T3Defence, ELocation::T4Boss),
                             [](const auto& info) { return NameOf(info.param); });
}
