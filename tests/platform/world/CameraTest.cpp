/*
 * Checks the camera's conversions between world and pixels against each other, its test for
 * visible points, and the choice of the main camera. The screen has a fixed size of 1000 by 500,
 * so pixel positions near its edges are known.
 */
#include "platform/world/Camera.h"

#include <gtest/gtest.h>

#include "platform/input/Input.h"
#include "platform/interface/Interface.h"
#include "platform/maths/Chance.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Platform
{
    class CameraTest : public testing::Test
    {
    protected:
        FrameLoop Loop{0.05f};
        Input Keys;
        Interface Screen{{1000, 500}};
        Camera& Eye = Object::Create("Camera").AddComponent<Camera>();
    };

    TEST_F(CameraTest, PointsAndPixelsLeadToEachOther)
    {
        // Turned about all three axes and drawn into a part of the screen, the camera gives no
        // mistaken sign or offset a chance to cancel out. It stands about 14.7 from the origin,
        // well outside the ball of 5 from which the points come.
        Eye.GetTransform().SetPosition({3, 8, -12});
        Eye.GetTransform().SetAngles({30, -20, 5});
        Eye.Part = {0.5f, 0, 0.5f, 1};
        for (const bool isFlat : {false, true})
        {
            Eye.IsOrthographic = isFlat;
            const Rect area = Eye.Area();
            for (int i = 0; i < 20; ++i)
            {
                const Vector3 point = Chance::InBall(5);
                const Vector3 pixel = Eye.ToPixels(point);
                EXPECT_LT(Vector3::Distance(Eye.ToWorld(pixel), point), 0.001f);

                const Vector3 drawn = Eye.ToScreen().Point(point); // as the card has it
                // Drawn positions run from -1 to 1 across the area, so 0 falls in its middle.
                EXPECT_NEAR(area.X + area.Width * (drawn.X + 1) / 2, pixel.X, 0.05f);
                EXPECT_NEAR(area.Y + area.Height * (drawn.Y + 1) / 2, pixel.Y, 0.05f);

                const Ray ray = Eye.RayThrough(pixel.XY());
                // The point's distance along the ray; for this the direction must have a length of
                // 1.
                const float along = Vector3::Dot(point - ray.From, ray.Direction);
                EXPECT_LT(Vector3::Distance(ray.At(along), point), 0.005f);
            }
        }
    }

    TEST_F(CameraTest, TellsWhatIsOnTheScreen)
    {
        EXPECT_TRUE(Eye.IsOnScreen({0, 0, 10}));
        EXPECT_FALSE(Eye.IsOnScreen({0, 0, -10})) << "behind it";
        EXPECT_FALSE(Eye.IsOnScreen({0, 0, 1000})) << "too far";
        const Vector3 edge = Eye.ToWorld({995, 250, 10});
        EXPECT_TRUE(Eye.IsOnScreen(edge));
        // A margin of 20 pixels narrows the screen to 980, which leaves 995 outside; below, -20
        // widens it to 1020 and lets 1010 in.
        EXPECT_FALSE(Eye.IsOnScreen(edge, 20));
        EXPECT_TRUE(Eye.IsOnScreen(Eye.ToWorld({1010, 250, 10}), -20));
    }

    TEST_F(CameraTest, TheTaggedCameraIsTheMainOneWhileItIsOn)
    {
        auto& other = Object::Create("Other").AddComponent<Camera>();
        other.GetObject().Tag = Camera::MainTag;
        EXPECT_EQ(Camera::Main(), &other);
        other.SetActive(false);
        // Without an active tagged camera any enabled one will do, and with none left the answer
        // is null.
        EXPECT_EQ(Camera::Main(), &Eye);
        Eye.SetEnabled(false);
        EXPECT_EQ(Camera::Main(), nullptr);
    }
}
