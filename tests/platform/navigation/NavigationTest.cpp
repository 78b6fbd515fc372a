/*
 * Builds small walkable meshes from boxes and checks what is asked of them: paths, nearest points,
 * areas with a cost, and agents that walk frame by frame. The fixture collects sources, builds
 * them into one mesh and hands that to Navigation, which the queries and the agents then use.
 * Nothing can be asked of the yard before Build has been called. Building beside the main thread
 * and switching obstacles take effect only as frames run, so those tests run the loop between the
 * change and the check.
 */
#include "platform/navigation/Navigation.h"

#include <gmock/gmock.h>

#include "ErrorWatch.h"
#include "platform/navigation/NavAgent.h"
#include "platform/navigation/NavObstacle.h"
#include "platform/time/FrameLoop.h"
#include "platform/world/meshes/MeshShape.h"

namespace Trelvane::Platform
{
    // A yard of 30 by 30 metres with a wall across it that leaves 5 metres free at its right end.
    class NavigationTest : public testing::Test
    {
    protected:
        // The ground's upper side lies at height 0. The wall reaches from x = -15 to 10 and from z
        // = -0.5 to 0.5.
        NavigationTest()
        {
            Add({.Size = {30, 0.2f, 30}, .Position = {0, -0.1f, 0}});
            Add({.Size = {25, 3, 1}, .Position = {-2.5f, 1.5f, 0}});
        }

        // Sources pile up over a test, so the next Build holds everything added so far, the yard
        // and its wall included.
        void Add(const MeshShape& shape, int area = 0) { Sources.push_back({MeshShape::Build({&shape, 1}), {}, area}); }

        void Build()
        {
            Mesh->Build(Sources, Box);
            Navigation::Use(Mesh);
        }

        static NavAgent& Walker(Vector3 position, const std::string& name = "walker")
        {
            auto& object = Object::Create(name);
            object.GetTransform().SetPosition(position);
            return object.AddComponent<NavAgent>();
        }

        FrameLoop Loop{0.05f};
        std::vector<NavSource> Sources;
        const Bounds Box{{0, 0, 0}, {40, 20, 40}};
        Ref<NavMesh> Mesh = MakeRef<NavMesh>();
    };

    TEST_F(NavigationTest, PathsLeadAroundWalls)
    {
        Build();
        const auto path = Navigation::FindPath({0, 0, -5}, {0, 0, 5});
        ASSERT_TRUE(path.IsComplete);
        EXPECT_EQ(path.Corners.front().XZ(), Vector2(0, -5));
        EXPECT_EQ(path.Corners.back().XZ(), Vector2(0, 5));
        // The mesh keeps about 0.4 from the wall, so the way bends at (10.4, -0.9) and (10.4,
        // 0.9): two slanting legs of 11.2 each and 1.8 along the wall's end, 24.2 in all.
        EXPECT_NEAR(path.Length(), 2 * std::hypot(10.4f, 4.1f) + 1.8f, 0.6f);
        for (const auto corner : path.Corners)
            EXPECT_TRUE(std::abs(corner.Z) > 4.9f || corner.X > 10.2f) << corner.X << " " << corner.Z;

        // A place that can't be reached: as near as possible.
        Add({.Size = {2, 3, 2}, .Position = {10, 1.5f, 10}});
        Build();
        // The top of a block 3 metres high can't be climbed. Such a path is found but not
        // complete, whereas for a goal far outside the yard none is found at all.
        const auto onTop = Navigation::FindPath({0, 0, 5}, {10, 3, 10});
        ASSERT_TRUE(onTop.IsFound());
        EXPECT_FALSE(onTop.IsComplete);
        EXPECT_LT(Vector3::Distance(onTop.Corners.back(), {10, 0, 10}), 2.5f);
        EXPECT_FALSE(Navigation::FindPath({0, 0, -5}, {100, 0, 0}).IsFound());
    }

    TEST_F(NavigationTest, NearestPoints)
    {
        Build();
        EXPECT_FALSE(Navigation::Nearest({0, 0, 0}, 0.5f)); // inside the wall
        const auto beside = Navigation::Nearest({0, 0, 0.3f}, 1);
        ASSERT_TRUE(beside);
        EXPECT_NEAR(beside->Z, 0.9f, 0.2f); // the wall, and the walker's own width
        EXPECT_FALSE(Navigation::Nearest({0, 8, 5}, 2));
        EXPECT_NEAR(Navigation::Nearest({0, 1, 5}, 2)->Y, 0, 0.1f);

        Navigation::Use(nullptr);
        EXPECT_EQ(*Navigation::Nearest({500, 8, 5}, 2), Vector3(500, 8, 5)); // the open plain
        EXPECT_TRUE(Navigation::FindPath({}, {500, 0, 0}).IsComplete);
    }

    // A marsh that costs three times as much, or can't be walked on at all.
    TEST_F(NavigationTest, Areas)
    {
        Sources.clear();
        // Three strips side by side: the middle one is area 3 up to z = 5 and ordinary ground
        // beyond it.
        Add({.Size = {10, 0.2f, 30}, .Position = {-10, -0.1f, 0}});
        Add({.Size = {10, 0.2f, 20}, .Position = {0, -0.1f, -5}}, 3);
        Add({.Size = {10, 0.2f, 10}, .Position = {0, -0.1f, 10}});
        Add({.Size = {10, 0.2f, 30}, .Position = {10, -0.1f, 0}});
        Build();
        const Vector3 from{-8, 0, 0}, to{8, 0, 0};
        EXPECT_NEAR(Navigation::FindPath(from, to).Length(), 16, 0.5f);
        // Areas are bits in this mask: without bit 3 the way leads through the dry end of the
        // middle strip.
        const auto around = Navigation::FindPath(from, to, AllAreas & ~(1 << 3));
        EXPECT_TRUE(around.IsComplete);
        EXPECT_GT(around.Length(), 18);
        // The first 3 is the area, the second its cost. Straight on now costs 6 + 10 * 3 = 36,
        // more than the way around of about 22 metres.
        Mesh->SetAreaCost(3, 3);
        EXPECT_NEAR(Navigation::FindPath(from, to).Length(), around.Length(), 0.5f);
        // The last 1 is a mask for area 0 alone, and that is 5 metres away.
        EXPECT_FALSE(Navigation::Nearest({0, 0, -5}, 1, 1));
    }

    TEST_F(NavigationTest, BuiltBesideTheMainThread)
    {
        Build();
        const int version = Mesh->Version();
        Add({.Size = {5, 3, 1}, .Position = {12.5f, 1.5f, 0}}); // closes the gap
        const auto building = Mesh->BuildBeside(Sources, Box);
        // A finished mesh is taken over in a frame, so nothing can have changed yet, however quick
        // the building was.
        EXPECT_FALSE(building.IsDone());
        EXPECT_TRUE(Navigation::FindPath({0, 0, -5}, {0, 0, 5}).IsComplete); // the old one serves
        Loop.RunFrame();
        EXPECT_TRUE(building.IsDone());
        EXPECT_FALSE(Navigation::FindPath({0, 0, -5}, {0, 0, 5}).IsComplete);
        EXPECT_NE(Mesh->Version(), version);

        // What is older than the present mesh is dropped.
        Sources.pop_back();
        // Holds the ground and the wall; the Build below holds the ground alone and is newer. If
        // the late one were taken over, the way would be 24 metres instead of the straight 10.
        const auto late = Mesh->BuildBeside(Sources, Box);
        Sources.pop_back();
        Build();
        Loop.RunFrame();
        EXPECT_TRUE(late.IsDone());
        EXPECT_NEAR(Navigation::FindPath({0, 0, -5}, {0, 0, 5}).Length(), 10, 0.1f);

        Mesh->BuildBeside(Sources, Box);
        Navigation::Use(nullptr);
        Mesh = nullptr; // and one that nobody needs any more does no harm
        Loop.RunFrame();
    }

    TEST_F(NavigationTest, ABuildingThatFailsSaysSoAndLeavesTheOldMesh)
    {
        ExpectError("a navigation mesh");
        Build();
        const auto building = Mesh->BuildBeside(Sources, {{}, {2.4e10F, 20, 2.4e10F}}); // more than any memory holds
        Loop.RunFrame();
        EXPECT_TRUE(building.IsDone());
        EXPECT_TRUE(building.HasFailed());
        EXPECT_TRUE(Navigation::FindPath({0, 0, -5}, {0, 0, 5}).IsComplete);
    }

    TEST_F(NavigationTest, AgentsWalkToTheEnd)
    {
        Build();
        auto& walker = Walker({0, 0, -5});
        EXPECT_TRUE(walker.IsOnMesh());
        EXPECT_TRUE(walker.SetDestination({0, 0, 5}));
        const float way = walker.RemainingDistance();
        EXPECT_NEAR(way, walker.Path().Length(), 0.01f);

        float seconds = 0;
        // Counts what a frame of Loop takes. The limit of 30 seconds ends the walk if the distance
        // never falls, for example when it is infinite.
        for (; seconds < 30 && walker.RemainingDistance() > 0.1f; seconds += 0.05f)
        {
            Loop.RunFrame();
            const auto place = walker.GetTransform().Position();
            ASSERT_TRUE(std::abs(place.Z) > 0.7f || place.X > 10.2f) << place.X << " " << place.Z;
            ASSERT_LT(walker.Velocity().Length(), walker.Speed + 0.01f);
        }
        EXPECT_NEAR(seconds, way / walker.Speed, 2);
        Loop.RunFor(0.5f);
        EXPECT_LT(walker.Velocity().SqrLength(), 0.0001f);
        EXPECT_LT(Vector3::Distance(walker.GetTransform().Position(), {0, 0, 5}), 0.2f);
        // The last leg runs from about (10.4, 0.9) to (0, 5), and the walker still looks along it
        // after halting.
        EXPECT_LT(Vector3::Angle(walker.GetTransform().Forward(), {-10, 0, 4}), 15);

        walker.StoppingDistance = 2;
        walker.SetDestination({0, 0, 10});
        Loop.RunFor(1);
        // Halts but keeps the destination: some distance remains, and once released the walker
        // goes on by itself to z = 10 - 2 = 8.
        walker.IsStopped = true;
        Loop.RunFor(1);
        EXPECT_EQ(walker.Velocity(), Vector3());
        EXPECT_GT(walker.RemainingDistance(), 1.5f);
        walker.IsStopped = false;
        Loop.RunFor(3);
        EXPECT_NEAR(walker.GetTransform().Position().Z, 8, 0.2f);

        EXPECT_FALSE(walker.SetDestination({100, 0, 0}));
        EXPECT_EQ(walker.RemainingDistance(), std::numeric_limits<float>::infinity());
        EXPECT_FALSE(walker.Warp({100, 0, 0}));
        EXPECT_TRUE(walker.Warp({5, 0.3f, 5}));
        EXPECT_NEAR(walker.GetTransform().Position().Y, 0, 0.11f);
        walker.SetEnabled(false);
        EXPECT_FALSE(walker.IsOnMesh());
        EXPECT_FALSE(walker.SetDestination({0, 0, 5}));
    }

    // He comes with a swing, and misses them.
    TEST_F(NavigationTest, AFastRiderDoesNotCircleAroundCorners)
    {
        Build();
        for (const float frame : {1.0F / 60, 1.0F / 30, 1.0F / 20})
        {
            auto& rider = Walker({8, 0, -3});
            rider.Speed = 7.5F;
            rider.Acceleration = 10;
            rider.SetDestination({0, 0, 3}); // 15 metres around the end of the wall
            float seconds = 0;
            for (; seconds < 30 && rider.RemainingDistance() > 0.1F; seconds += frame)
                Loop.RunFrame(frame);
            // 15 metres at 7.5 take 2 seconds, and speeding up and braking at 10 add about 0.75; a
            // rider that circles would use up the rest.
            EXPECT_LT(seconds, 4.5F) << frame;
            rider.GetObject().DestroyNow();
        }
    }

    TEST_F(NavigationTest, WhoIsPushedBehindACornerFindsItsWayAgain)
    {
        Build();
        for (const float acceleration : {1.0F, 8.0F, 1000.0F})
        {
            SCOPED_TRACE(acceleration);
            auto& walker = Walker({11, 0, 3});
            walker.Acceleration = acceleration;
            const Vector3 goal{4, 0, -5};
            walker.SetDestination(goal);
            while (walker.GetTransform().Position().Z > -1.5F)
                Loop.RunFrame();
            // To the right, back through the gap and left behind the wall, with no frame in
            // between for the walker to answer.
            for (const auto push : {Vector3{4, 0, 0}, {0, 0, 5}, {-5, 0, 0}}) // the wall lies between them again
                walker.Move(push);
            for (int frame = 0; frame < 60 * 20; ++frame)
                Loop.RunFrame(1 / 60.0F);
            EXPECT_LT(Vector3::Distance(walker.GetTransform().Position(), goal), 1);
            walker.GetObject().DestroyNow();
        }
    }

    // Its height there is not that of a straight line between the corners.
    TEST_F(NavigationTest, WhoSlidesAlongTheEdgeStaysOnTheGround)
    {
        // Three boxes around the same middle, each 0.3 higher and 4 shorter than the one before,
        // make stairs: the last is 0.9 high from z = 6 to 10.
        for (const float step : {1.0F, 2.0F, 3.0F}) // a hill that one can climb
            Add({.Size = {8, 0.3F * step, 16 - 4 * step}, .Position = {11, 0.15F * step, 8}});
        Build();
        // x = 20 lies outside the yard, so the point slides along the right edge up to z = 8,
        // which is on the highest box.
        EXPECT_NEAR(Mesh->Slide({13, 0, 1}, {20, 0, 8}).Y, 0.9F, 0.15F);
    }

    TEST_F(NavigationTest, ObstaclesTurnWalkersAround)
    {
        Build();
        auto& gate = Object::Create("gate");
        gate.GetTransform().SetPosition({12.5f, 0, 0});
        auto& obstacle = gate.AddComponent<NavObstacle>();
        obstacle.Size = {6, 2, 1};
        // Off at first, so that the walker gets a complete path; its 6 metres are enough to cover
        // the gap of 5.
        obstacle.SetEnabled(false);

        auto& walker = Walker({0, 0, -5});
        walker.SetDestination({0, 0, 5});
        Loop.RunFor(1);
        EXPECT_TRUE(walker.Path().IsComplete);
        Navigation::SetObstacles(gate, true);
        Loop.RunFor(0.2f); // the tiles are built beside the frames
        EXPECT_FALSE(walker.Path().IsComplete);
        // Beyond the ground, which ends at z = 15, so the gap is free again; the walker must find
        // its path without a new order.
        gate.GetTransform().SetPosition({12.5f, 0, 30});
        Loop.RunFor(0.5f);
        EXPECT_TRUE(walker.Path().IsComplete);
        Loop.RunFor(10);
        EXPECT_LT(Vector3::Distance(walker.GetTransform().Position(), {0, 0, 5}), 0.2f);
    }

    TEST_F(NavigationTest, WalkersMakeWayForEachOther)
    {
        Build();
        auto& left = Walker({-5, 0, 5}, "left");
        auto& right = Walker({5, 0, 5}, "right");
        auto& post = Walker({0, 0, 8}, "post");
        left.SetDestination({5, 0, 5});
        right.SetDestination({-5, 0, 5});
        float nearest = 100;
        // 160 frames of 0.05 are 8 seconds. Both come along z = 5 towards each other, so they
        // can't pass without stepping aside.
        for (int i = 0; i < 160; ++i)
        {
            Loop.RunFrame();
            nearest =
                std::min(nearest, Vector3::Distance(left.GetTransform().Position(), right.GetTransform().Position()));
        }
        EXPECT_GT(nearest, 0.4f);
        EXPECT_LT(Vector3::Distance(left.GetTransform().Position(), {5, 0, 5}), 0.3f);
        EXPECT_LT(Vector3::Distance(right.GetTransform().Position(), {-5, 0, 5}), 0.3f);

        // The lower number keeps its place.
        post.Priority = 10;
        left.SetDestination({0, 0, 8});
        Loop.RunFor(5);
        EXPECT_EQ(post.GetTransform().Position().XZ(), Vector2(0, 8));
        EXPECT_GT(Vector3::Distance(left.GetTransform().Position(), post.GetTransform().Position()), 0.6f);
    }
}
