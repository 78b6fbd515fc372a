/*
 * Draws the simple shapes side by side under the sun and one lamp, and compares points on the
 * ground to see that both lights do their work. It uses the shared fixture as it is, under a name
 * of its own.
 */
#include "TestWorld.h"

namespace Trelvane::Platform
{
    using WorldTest = TestWorld;

    TEST_F(WorldTest, DrawsBodiesInTheLightOfSunAndLamps)
    {
        PutGround();
        Put(EMeshShape::Box, {-3.5f, 0.75f, 0}, {1.5f, 1.5f, 1.5f}, Color::FromBytes(90, 120, 170));
        Put(EMeshShape::Sphere, {-1.3f, 0.7f, -2.2f}, {1.4f, 1.4f, 1.4f}, Color::FromBytes(200, 60, 90));
        Put(EMeshShape::Capsule, {0.8f, 1, 0}, Vector3::One, Color::FromBytes(220, 230, 245));
        Put(EMeshShape::Cylinder, {2.6f, 0.5f, 1}, Vector3::One, Color::FromBytes(120, 180, 40));
        Put(EMeshShape::Cone, {4.5f, 0.8f, 0}, {1.2f, 1.6f, 1.2f}, Color::FromBytes(255, 209, 89));
        Put(EMeshShape::Ring, {0.8f, 0.03f, 0}, {2.4f, 0.06f, 2.4f}, Color::FromBytes(0, 255, 255));
        auto& lamp = Object::Create("Lamp").AddComponent<Light>();
        lamp.Color = {0.3f, 0.8f, 1};
        lamp.Intensity = 2;
        lamp.Range = 6;
        lamp.GetTransform().SetPosition({-2, 1.6f, -3});
        const auto shot = Shot("bodies");

        // The sun shines towards positive x and z, so the first point lies in the shadow beyond
        // the box and the second on the open side facing the sun.
        const Vector3 dark = {-3.5f + 1.7f, 0, 1.1f}, light = {-3.5f - 1.8f, 0, -1.5f};
        EXPECT_LT(Brightness(At(shot, dark)), Brightness(At(shot, light)) * 0.7f) << "the box throws a shadow";

        lamp.SetEnabled(false);
        // This is the ground 1.6 straight below the lamp, whose strongest colour is blue.
        const Vector3 below{-2, 0, -3};
        EXPECT_GT(At(shot, below).B, At(Shot(), below).B * 1.5f);
    }
}
