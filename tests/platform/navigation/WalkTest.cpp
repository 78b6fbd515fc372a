/*
 * Plays whole scenes with a human figure. In the first a point on the ground is found by a ray,
 * the agent walks there around two walls, and its pace drives the animator until the figure
 * arrives and cheers. In the second fourteen figures are stopped in fourteen states for one
 * picture, and the log must stay empty meanwhile. The camera is switched off while time passes and
 * on again before a picture is taken.
 */
#include <gmock/gmock.h>

#include "platform/animation/Animator.h"
#include "platform/files/EngineLog.h"
#include "platform/navigation/NavAgent.h"
#include "platform/objects/Clone.h"
#include "platform/physics/MeshCollider.h"
#include "platform/physics/Physics.h"
#include "platform/scenes/Templates.h"
#include "platform/world/TestWorld.h"
#include "platform/world/effects/LineRenderer.h"

namespace Trelvane::Platform
{
    using WalkTest = TestWorld;

    // Everything that lives in a place, together: a figure goes where somebody has tapped, around a wall.
    TEST_F(WalkTest, AFigureWalksAroundAWall)
    {
        PutGround().GetObject().AddComponent<MeshCollider>();
        std::vector<NavSource> sources;
        // The wall is given by its foot: half its height is added so that it stands on the ground.
        // The mesh that is seen also goes to navigation with the same placement, so the two can't
        // differ.
        const auto build = [&](Vector3 at, Vector3 size)
        {
            auto& wall = Put(EMeshShape::Box, at + Vector3::Up * (size.Y / 2), size, Color::FromBytes(108, 122, 150));
            wall.GetObject().AddComponent<BoxCollider>();
            sources.push_back({wall.Mesh, wall.GetTransform().ToWorld()});
        };
        const MeshShape floor{.Size = {30, 0.2f, 30}, .Position = {0, -0.1f, 0}};
        sources.push_back({MeshShape::Build({&floor, 1}), {}});
        build({-1, 0, 0}, {8, 1.6f, 0.6f});
        build({2.7f, 0, 1.7f}, {0.6f, 1.6f, 4});
        const auto mesh = MakeRef<NavMesh>();
        mesh->Build(sources, {{0, 0, 0}, {30, 10, 30}});
        Navigation::Use(mesh);

        auto& figure = *Clone(Templates::Find("Figures/Human"), {.Position = Vector3{-2, 0, -3}});
        auto& agent = figure.AddComponent<NavAgent>();
        auto& animator = *figure.GetComponent<Animator>();
        agent.Speed = 2;
        agent.AngularSpeed = 360;
        Look({1, 8.5f, -9}, {0, 0.5f, 0});

        const Vector3 goal{0, 0, 3};
        // The camera has to be in place before this: the goal goes to a pixel and back along a
        // ray, and a hit within 5 centimetres of it means that no wall stands in between.
        const auto tapped = Physics::Cast(Eye.RayThrough(Eye.ToPixels(goal).XY()));
        ASSERT_TRUE(tapped);
        ASSERT_LT(Vector3::Distance(tapped->Point, goal), 0.05f);
        ASSERT_TRUE(agent.SetDestination(tapped->Point));
        auto& line = Object::Create("way").AddComponent<LineRenderer>();
        for (const auto corner : agent.Path().Corners)
            line.Points.push_back(corner + Vector3::Up * 0.08f);
        line.Width = 0.12f;
        line.IsFlat = true;
        line.Tint = Color::FromBytes(0, 255, 255);

        const auto walk = [&](float seconds)
        {
            Eye.SetEnabled(false); // nobody has to see every step
            for (float passed = 0; passed < seconds; passed += 0.04f)
            {
                // The animator learns the agent's pace only from here, so it is told before each
                // frame.
                animator.SetFloat("Speed", agent.Velocity().Length(), 0.1f);
                Loop.RunFrame(0.04f);
            }
            Eye.SetEnabled(true);
        };
        walk(1.6f);
        Shot("walk-begins");
        // A bent knee shows that the movement reaches the bones.
        EXPECT_GT(figure.FindBelow("LeftLowerLeg")->GetTransform().LocalAngles().X, 1);
        walk(2);
        Shot("walk-turns");
        // The way around the left end is about 11.5 metres, under six seconds at speed 2; the
        // three walks together give 7.6.
        walk(4);
        EXPECT_LT(Vector3::Distance(figure.GetTransform().Position(), goal), 0.2f);
        animator.SetTrigger("VictoryTrigger");
        walk(0.6f);
        Look(goal + Vector3{1.2f, 1.8f, 3.4f}, goal + Vector3::Up);
        Shot("walk-ends");
        EXPECT_TRUE(animator.IsIn("Victory"));
    }

    // The body that everybody has who has none of his own: all of its movements, side by side.
    TEST_F(WalkTest, WhatAFigureCanDo)
    {
        std::vector<std::string> complaints;
        const Event<ELogLevel, const std::string&>::Handler listener([&](ELogLevel, const std::string& line)
                                                                     { complaints.push_back(line); });
        // Added before the figures are cloned, so that complaints about their parts are heard too,
        // and removed below while the list it writes to still exists.
        EngineLog::OnLine.Add(listener);
        PutGround();
        // A state, and how many seconds of it are to have passed in the picture.
        const std::pair<const char*, float> moves[] = {
            {"Moving", 0.3f},  {"Strike", 0.38f}, {"Smash", 0.35f},   {"Shoot", 0.1f},   {"Cast", 0.6f},
            {"Block", 0.3f},   {"Evade", 0.2f},   {"Hit", 0.1f},      {"Reload", 0.35f}, {"Victory", 0.5f},
            {"Working", 0.4f}, {"Sitting", 0.5f}, {"Crawling", 0.3f}, {"Dying", 1.5f}};
        std::vector<Animator*> all;
        for (const auto& [state, seconds] : moves)
        {
            const auto number = static_cast<int>(all.size());
            // Seven to a row, 1.7 apart: number 9 is column 2 of the second row, at x = 3.4 - 5.1
            // = -1.7 and z = -2.6.
            const Vector3 place{static_cast<float>(number % 7) * 1.7f - 5.1f, 0,
                                static_cast<float>(number / 7) * -2.6f};
            auto& figure = *Clone(Templates::Find("Figures/Human"), {.Position = place});
            figure.GetTransform().SetAngles({0, 150, 0});
            all.push_back(figure.GetComponent<Animator>());
            all.back()->SetInt("SpecialPose", 1);
            // The name is a bare pointer; as a string_view its letters are compared, not its
            // address.
            all.back()->SetInt("BattleType", std::string_view(state) == "Crawling" ? 1000 : 0);
        }
        Eye.SetEnabled(false);
        Loop.RunFrame();
        for (size_t i = 0; i < all.size(); ++i)
        {
            all[i]->Play(moves[i].first);
            all[i]->SetEnabled(false);
        }
        for (float passed = 0; passed < 1.6f; passed += 0.02f)
        {
            // They start one after another and end together: Dying runs from 0.1 on for 1.5
            // seconds, Shoot only from 1.5 on for 0.1. So 1.6 has to exceed the longest time in
            // the list.
            for (size_t i = 0; i < all.size(); ++i)
                all[i]->SetEnabled(1.6f - passed <= moves[i].second);
            Loop.RunFrame(0.02f);
        }
        Look({0, 3.4f, -8}, {0, 0.7f, -1});
        Eye.SetEnabled(true);
        Shot("figure");
        EngineLog::OnLine.Remove(listener);
        EXPECT_THAT(complaints, testing::IsEmpty()); // nothing that its plan names is missing
        for (size_t i = 0; i < all.size(); ++i)
            EXPECT_TRUE(all[i]->IsIn(moves[i].first)) << moves[i].first;
    }
}
