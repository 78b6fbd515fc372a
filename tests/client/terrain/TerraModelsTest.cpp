// The generated models of the terras against what the map and the game expect of them.

#include <gtest/gtest.h>

#include "client/ClientFixture.h"
#include "client/terrain/terra/TerraTag.h"
#include "client/toolkit/Tags.h"
#include "common/terra/generation/MapTerraInfoForGeneration.h"
#include "platform/interface/Theme.h"
#include "platform/navigation/NavMesh.h"
#include "platform/objects/Clone.h"
#include "platform/physics/Collider.h"
#include "platform/physics/Physics.h"
#include "platform/scenes/Templates.h"
#include "platform/world/MeshRenderer.h"

namespace Trelvane::Client
{
    namespace
    {
        using Heights = std::vector<float>;

        // Measures the templates themselves: ForEach sets up the solid parts of one model after
        // the other, and the tests probe them with rays or a navigation mesh.
        class TerraModelsTest : public ClientFixture
        {
        protected:
            TerraModelsTest() { Theme::Current(); } // it names the colours of templates

            // Every model with only what can be stood on or bumped into, one after the other in the origin.
            template <class Check>
            void ForEach(std::string_view look, Check check)
            {
                for (const auto& [id, type] : TerraInfoList::Terras())
                {
                    if (type->IsTunnel() || type->IsDummy())
                        continue;
                    SCOPED_TRACE(fmt::format("{0}/{1}", look, id));
                    // The check gets the whole template besides the cloned parts, since markers
                    // and the like are not cloned. Both have to stand in the origin for positions
                    // from one to fit the other.
                    const auto* original = Templates::Find(fmt::format("Prefabs/Terras/{0}/{1}", look, id));
                    ASSERT_TRUE(original);
                    auto& shapes = Object::Create();
                    for (const char* part : {"Ground", "Blocks"})
                        if (const auto* child = original->Child(part))
                            Clone(child, {.Parent = &shapes});
                    // An ASSERT in the check leaves only the check, so the walk goes on with the
                    // next model. The ASSERT above, for a template that is not found, ends the
                    // whole walk.
                    check(*type, *original);
                    // All models stand in the same place, so the last one has to be switched off,
                    // or rays would hit it instead of the next.
                    shapes.SetActive(false);
                }
            }

            // Clockwise along a side, from the north on. Not into the corners, where two sides of a template may
            // disagree.
            static Heights Along(int side)
            {
                Heights heights;
                // 27 samples, one unit apart, in the direction in which the sides follow each
                // other. A neighbour walks the same edge the other way round.
                for (float step = -13; step <= 13; ++step)
                {
                    const auto point =
                        Quaternion::Euler(0, 90.0F * static_cast<float>(side), 0) * Vector3{step, 0, 14.99F};
                    const auto hit = Physics::Ground(point, Platform::Layers::Seen);
                    // Where there is no ground the height is NAN, which FloatNear never matches,
                    // not even with another NAN. A hole in a side therefore always fails.
                    heights.push_back(hit ? hit->Point.Y : NAN);
                }
                return heights;
            }
        };
    }

    TEST_F(TerraModelsTest, SidesThatTheMapJoinsHaveTheSameHeights)
    {
        std::map<std::string, Heights> known; // as the neighbour beside such a side must have them
        ForEach("Full",
                [&](const MapTerraInfoForGeneration& type, const Object&)
                {
                    for (int side = 0; side < 4; ++side)
                    {
                        auto code = type.GetDirection(90 * side);
                        const auto heights = Along(side);
                        // The first model with a code sets the measure, and every later side with
                        // that code is compared with it. At the first one the heights are compared
                        // with themselves, which only finds holes.
                        const auto& wanted = known.try_emplace(code, heights).first->second;
                        EXPECT_THAT(heights, testing::Pointwise(testing::FloatNear(0.1F), wanted)) << code;
                        // The neighbour's side has the opposite letter at its end: beside a side
                        // that ends in P lies one that ends in L. Codes without such a letter stay
                        // as they are, so these sides must also look the same when read backwards.
                        if (code.ends_with('L') || code.ends_with('P'))
                            code.back() = code.back() == 'L' ? 'P' : 'L';
                        // What the neighbour has to measure along the shared edge, in its own
                        // direction: heights of 0, 1, 2 here are 2, 1, 0 there.
                        const Heights facing(heights.rbegin(), heights.rend());
                        EXPECT_THAT(facing, testing::Pointwise(testing::FloatNear(0.1F),
                                                               known.try_emplace(code, facing).first->second))
                            << code;
                    }
                });
        // Guards against a walk that found hardly any models and so compared nothing.
        EXPECT_GT(known.size(), 5U);
    }

    TEST_F(TerraModelsTest, ACapsuleFindsFreeLevelGroundWhereANewcomerLands)
    {
        ForEach("Full",
                [](const MapTerraInfoForGeneration& type, const Object&)
                {
                    if (!type.Start)
                        return;
                    const Vector3 start{static_cast<float>(type.Start->x), 0, static_cast<float>(type.Start->z)};
                    const auto middle = Physics::Ground(start, Platform::Layers::Seen);
                    ASSERT_TRUE(middle);
                    // Four points around the start, each about 2.8 away from it. They must hit the
                    // ground itself and not something that stands on it, and differ by at most 0.2
                    // from the height in the middle.
                    for (const Vector3 way : {Vector3{-2, 0, -2}, {2, 0, -2}, {-2, 0, 2}, {2, 0, 2}})
                    {
                        const auto hit = Physics::Ground(start + way, Platform::Layers::Seen);
                        ASSERT_TRUE(hit);
                        EXPECT_EQ(hit->Tag(), Tags::Ground);
                        EXPECT_NEAR(hit->Point.Y, middle->Point.Y, 0.2);
                    }
                });
    }

    // To its beast, which comes up as well.
    TEST_F(TerraModelsTest, OneCanGoDownIntoAPit)
    {
        int pits = 0;
        ForEach("Full",
                [&](const MapTerraInfoForGeneration& type, const Object& model)
                {
                    if (type.SpecialTerraType != ESpecialTerra::Pit)
                        return;
                    ++pits;
                    std::vector<NavSource> sources;
                    // Blocks are included, as they may bar the way down or be the steps of it.
                    for (const char* part : {"Ground", "Blocks"})
                        for (const auto* shape : model.Child(part)->GetComponentsBelow<MeshRenderer>(true))
                            sources.push_back({shape->Mesh, shape->GetTransform().ToWorld(), 0});
                    NavMesh mesh({.Radius = 0.4F, .Height = 1.8F, .Step = 0.45F, .Slope = 46, .Cell = 0.25F});
                    mesh.Build(sources, {{}, {30, 30, 30}});
                    // The bottom is looked for around a depth of 5. If none is found, the model
                    // has no pit that one can stand in.
                    const auto bottom = mesh.Nearest({0, -5, 0}, 2);
                    ASSERT_TRUE(bottom);
                    // One point near the middle of each side, so the way down must be open from
                    // whichever neighbour one comes.
                    for (const Vector3 side : {Vector3{0, 0, 14}, {14, 0, 0}, {0, 0, -14}, {-14, 0, 0}})
                    {
                        const auto rim = mesh.Nearest(side, 2);
                        EXPECT_TRUE(rim && mesh.FindPath(*rim, *bottom).IsComplete) << side.X << " " << side.Z;
                    }
                });
        // The checks above run only for pits, so without this count the test would pass if none
        // were found. It has to change along with the number of pit models.
        EXPECT_EQ(pits, 2);
    }

    TEST_F(TerraModelsTest, EveryTerraHasPlacesForMobsAndTheyLieOnItsGround)
    {
        ForEach("Gray",
                [](const MapTerraInfoForGeneration&, const Object& model)
                {
                    // Read from the template, because the clones contain only ground and blocks.
                    // The ray then hits the clone at the same place.
                    const auto markers = model.GetComponentsBelow<TerraTag>(true);
                    EXPECT_GT(std::ranges::count(markers, ETerraTag::SpawnBossPoint, &TerraTag::Tag), 0);
                    for (const auto* marker : markers)
                    {
                        const auto place = marker->GetTransform().Position();
                        const auto hit = Physics::Ground(place, Platform::Layers::Seen);
                        ASSERT_TRUE(hit);
                        EXPECT_NEAR(hit->Point.Y, place.Y, 0.3) << marker->Name();
                    }
                });
    }

    // Stored maps know a block that is gone by its place in the model: after a change of these lists they lose others.
    TEST_F(TerraModelsTest, StoredChangesFindTheirBlocks)
    {
        // Each entry holds the place of "Blocks" in the model, the place of the block in it, its
        // name, and its rounded X and Z. If "3/2" were taken out, the boulder at -2 -5 would move
        // up from 3/3, and a stored change for 3/3 would remove the rock at 2 -2 instead.
        const std::pair<const char*, std::vector<std::string>> models[]{
            {"0-14P-5L-5P_C16_DOP",
             {"3/0 x_stone_cube_ -7 -5", "3/1 x_stone_cube_ -8 -5", "3/2 x_boulder_crash -10 5",
              "3/3 x_boulder_crash -2 -5", "3/4 x_rock_crash 2 -2", "3/5 x_rock_crash 5 -2", "3/6 x_rock_crash -6 9",
              "3/7 x_rock_crash -12 -6", "3/8 x_rock_crash -7 5", "3/9 x_rock_crash -6 4", "3/10 x_rock_crash 6 -4"}},
            {"0-0-0-0_Y1_Silver",
             {"6/0 x_skala_dont_crash -7 10", "6/1 x_skala_dont_crash -12 1", "6/2 x_skala_dont_crash -8 12",
              "6/3 x_skala_dont_crash -4 11", "6/4 x_rock_crash -11 12", "6/5 x_rock_crash -12 -4",
              "6/6 x_rock_crash 7 10", "6/7 x_rock_crash 7 8"}}};

        for (const auto& [id, known] : models)
        {
            const auto* blocks = Templates::Find(fmt::format("Prefabs/Terras/Full/{0}", id))->Child("Blocks");
            std::vector<std::string> found;
            for (const auto& block : blocks->Children())
            {
                const auto place = block->GetTransform().LocalPosition();
                // The size before the push is the index of this block. Positions are rounded to
                // whole units, so small shifts pass, while a new order or another name does not.
                found.push_back(fmt::format("{0}/{1} {2} {3} {4}", blocks->SiblingIndex(), found.size(), block->Name,
                                            std::lround(place.X), std::lround(place.Z)));
            }
            EXPECT_EQ(found, known) << id;
        }
    }
}
