/*
 * Checks how obstacles cut holes into a mesh that is already in use. Houses are put under one
 * world object and take effect as frames run, so the tests let the loop run before they ask for
 * the nearest point or look where a walker has gone. The mesh's version tells whether anything was
 * built again.
 */
#include <gtest/gtest.h>

#include "platform/navigation/NavAgent.h"
#include "platform/navigation/NavObstacle.h"
#include "platform/navigation/Navigation.h"
#include "platform/time/FrameLoop.h"
#include "platform/world/meshes/MeshShape.h"

namespace Trelvane::Platform
{
    namespace
    {
        class ObstacleTest : public testing::Test
        {
        protected:
            ObstacleTest()
            {
                Ground->Build(Floor(30), Box);
                Navigation::Use(Ground);
            }

            static std::vector<NavSource> Floor(float length)
            {
                const MeshShape floor{.Size = {length, 0.2f, length}, .Position = {0, -0.1f, 0}};
                return {{MeshShape::Build({&floor, 1}), {}}};
            }

            NavObstacle& PutHouse(Vector3 place)
            {
                // A child of World, so that switching World or destroying its children reaches the
                // houses.
                auto& house = Object::Create("house", &World);
                house.GetTransform().SetPosition(place);
                auto& obstacle = house.AddComponent<NavObstacle>();
                obstacle.Size = {6, 3, 6};
                return obstacle;
            }

            FrameLoop Loop{0.1f};
            Object& World = Object::Create("world");
            Bounds Box{{0, 0, 0}, {40, 10, 40}};
            Ref<NavMesh> Ground = MakeRef<NavMesh>();
        };
    }

    TEST_F(ObstacleTest, OneThatComesWhileTheMeshIsBuiltIsKept)
    {
        // The new floor reaches to 18, the old one only to 15, so x = 17 shows that the new mesh
        // has come; the house set during the building must be in it too.
        const auto building = Ground->BuildBeside(Floor(36), Box);
        Ground->SetBlocks({PutHouse({}).Block()});
        Loop.RunFor(1);
        EXPECT_TRUE(building.IsDone());
        EXPECT_TRUE(Navigation::Nearest({17, 0, 0}, 0.5f));
        EXPECT_FALSE(Navigation::Nearest({}, 1));
    }

    TEST_F(ObstacleTest, WhoIsSentIntoAHouseGoesToItsWall)
    {
        PutHouse({});
        Loop.RunFor(1);
        auto& walker = Object::Create("walker");
        walker.GetTransform().SetPosition({-10, 0, 0});
        auto& agent = walker.AddComponent<NavAgent>();
        // Inside the house, whose wall is at x = -3. The order is accepted, but the path ends at
        // the wall and the walker about half a metre before it.
        ASSERT_TRUE(agent.SetDestination({-0.5f, 0, 0}));
        EXPECT_FALSE(agent.Path().IsComplete);
        Loop.RunFor(10);
        EXPECT_NEAR(walker.GetTransform().Position().X, -3.5f, 0.5f);
    }

    TEST_F(ObstacleTest, TheMeshStaysWhileTheWorldIsOff)
    {
        auto& first = PutHouse({});
        PutHouse({0, 0, 7});
        Loop.RunFor(1);
        const int version = Ground->Version();
        // Off and on changes the order of the two houses, not what they cover, so nothing needs to
        // be built.
        first.SetEnabled(false);
        first.SetEnabled(true); // another order
        for (const bool isOn : {false, true})
        {
            World.SetActive(isOn);
            Loop.RunFor(1);
        }
        EXPECT_EQ(Ground->Version(), version);

        // Switching off left the houses in the mesh; destroying them must open the ground again.
        World.DestroyChildren();
        Loop.RunFor(1);
        EXPECT_TRUE(Navigation::Nearest({}, 1));
    }
}
