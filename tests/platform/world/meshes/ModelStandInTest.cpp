/*
 * Tries the replacements for missing models and worlds as a game would use them: made from a
 * description, cloned, drawn, hit by physics and given joints. The second test adds a scene whose
 * ground has to appear with it and go with it.
 */
#include "platform/world/TestWorld.h"

#include "base/Records.h"
#include "platform/animation/Joints.h"
#include "platform/physics/Physics.h"
#include "platform/scenes/Scenes.h"
#include "platform/world/meshes/ModelStandIn.h"

namespace Client
{
    struct StandInGuard : Trelvane::Platform::Component
    {
        Trelvane::Platform::Link<Trelvane::Platform::Transform> Muzzle;

        FIELDS_AFTER(Component, Muzzle)
    };

    RECORDS(StandInGuard)
}

namespace Trelvane::Platform
{
    using ModelStandInTest = TestWorld;

    TEST_F(ModelStandInTest, AMissingModelCanBeSeenHitAndEquipped)
    {
        const ModelStandIn guard{.IsFigure = true,
                                 .Size = {1.2f, 3.6f, 1.2f},
                                 .Tint = Color::Green,
                                 .Tag = "Player",
                                 .Layer = 9,
                                 .Nodes = {"LookPos"}};
        // The same path is asked for twice. The second call has to return what the first one made,
        // as building it again would add a second collider, which is counted below.
        guard.For<Client::StandInGuard>("Prefabs/NoGuard");
        auto& copy = *Clone(&guard.For<Client::StandInGuard>("Prefabs/NoGuard"), {.Position = Vector3{-2, 0, 0}});
        Clone(&ModelStandIn{.Size = {2, 1, 1}}.For<Transform>("Prefabs/NoChest"), {.Position = Vector3{2, 0, 0}});
        ModelStandIn::AddGround(Scenes::Active());
        const auto shot = Shot("stand-ins");
        EXPECT_GT(At(shot, Vector3{-2, 3, 0}).G, At(shot, Vector3{-2, 3, 0}).R * 2);

        // The mask holds only the guard's layer, so the ground can't answer in its place.
        const auto head = Physics::Ground({-2, 0, 0}, Layers::Mask(9));
        ASSERT_TRUE(head);
        EXPECT_EQ(head->Tag(), "Player");
        EXPECT_NEAR(head->Point.Y, 3.6f, 0.05f);
        // The chest is 2 wide around x 2 and so ends at 3; at 2.9 the probe still meets its top at
        // 1 and not the ground at 0.
        EXPECT_NEAR(Physics::Ground({2.9f, 0, 0}, Layers::All)->Point.Y, 1, 0.05f);

        EXPECT_EQ(copy.GetObject().GetComponents<Collider>().size(), 1u) << "it is made once";
        EXPECT_TRUE(copy.Muzzle && copy.GetObject().Child("LookPos"));
        // The hand is expected at about half of the figure's height of 3.6.
        EXPECT_NEAR(copy.GetComponent<Joints>()->Find(EJoint::RightHand)->GetTransform().Position().Y, 1.8f, 0.2f);
    }

    TEST_F(ModelStandInTest, AWorldWithoutAFileHasAGroundUntilItGoes)
    {
        // The probe is far from the origin, so a small ground around the middle would not be
        // enough.
        const auto probe = [] { return Physics::Ground({300, 4, -450}, Layers::Mask({"Ground"})); };
        Scenes::Add("NoMap");
        Loop.RunFor(0.1f);
        ASSERT_TRUE(probe());
        EXPECT_NEAR(probe()->Point.Y, 0, 0.01f);
        Scenes::Unload("NoMap");
        // The ground may last until the next frame after the unloading.
        Loop.RunFrame();
        EXPECT_FALSE(probe());
    }
}
