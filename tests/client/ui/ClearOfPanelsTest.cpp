#include "client/ui/floats/ClearOfPanels.h"

#include <gtest/gtest.h>

#include "client/ui/floats/FloatPlace.h"
#include "platform/input/Input.h"
#include "platform/interface/Canvas.h"
#include "platform/interface/Interface.h"
#include "platform/interface/Widgets.h"
#include "platform/time/FrameLoop.h"
#include "platform/world/Camera.h"

namespace Trelvane::Client
{
    namespace Widgets = Platform::Widgets;

    TEST(ClearOfPanelsTest, ASignBehindAPanelStandsNextToItTowardsTheMiddleOfTheScreen)
    {
        constexpr float side = 1000;

        FrameLoop loop(0.05F);
        const Input input;
        const Interface screen({side, side});
        auto& eye = Object::Create("Eye").AddComponent<Camera>();
        eye.GetTransform().SetPosition({0, 0, -10});
        auto& canvas = Object::Create("Canvas").AddComponent<Canvas>().GetObject();
        auto& layer = Widgets::Add(canvas, "Layer");
        layer.Fill({}, {});
        auto& panel = Widgets::Add(canvas, "Panel");
        panel.SetSizeDelta({500, 200});
        panel.GetObject().AddComponent<ScreenPanel>();
        auto& sign = Widgets::Add(layer.GetObject(), "Sign");
        sign.SetSizeDelta({100, 50});
        ClearOfPanels::Keep(sign);

        for (const float height : {3.0F, -3.0F})
        {
            const Vector3 thing{0, height, 0};
            const auto pixel = eye.ToPixels(thing).XY();
            panel.SetActive(true);
            panel.GetTransform().SetPosition({pixel.X, pixel.Y, 0});
            FloatAt(sign, thing);
            loop.RunFor(0.2F);
            const auto own = sign.Corners(), taken = panel.Corners();
            const float gap = height > 0 ? taken[0].Y - own[2].Y : own[0].Y - taken[2].Y;
            EXPECT_GE(gap, 0);
            EXPECT_LT(gap, 20);

            panel.SetActive(false);
            loop.RunFor(0.2F);
            EXPECT_LT(Vector2::Distance(sign.GetTransform().Position().XY(), pixel), 1);
        }
    }
}
