#include "client/core/InputManager.h"

#include <gtest/gtest.h>

#include "platform/input/Input.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Client
{
    namespace
    {
        using Kind = InputEvent::EKind;
        using Point = Vector2;

        struct InputManagerTest : testing::Test
        {
            FrameLoop Loop{0.1f};
            Input Input;
            InputManager& Manager = Object::Create("Input").AddComponent<InputManager>();
            std::vector<float> Zooms;
            int Clicks = 0, Drags = 0;

            InputManagerTest()
            {
                InputManager::OnZoom.Set([this](float zoom) { Zooms.push_back(zoom); });
                InputManager::OnPointerClickHandler.Set([this](Point) { ++Clicks; });
                InputManager::OnDragHandler.Set([this](Point) { ++Drags; });
            }
            ~InputManagerTest() override
            {
                InputManager::OnZoom.Clear();
                InputManager::OnPointerClickHandler.Clear();
                InputManager::OnDragHandler.Clear();
            }

            void Frame(const std::vector<InputEvent>& events)
            {
                for (const auto& event : events)
                    Input.Add(event);
                Input.BeginFrame({1280, 720});
                Manager.OnFrame();
                Input.EndFrame([](int) { return false; });
            }
        };
    }

    TEST_F(InputManagerTest, AShakingFingerStillClicks)
    {
        for (const float way : {3.0f, 4.0f})
        {
            const PointerEvent event{.Pointer = 0, .Button = 0, .Position = {50, 60}, .Delta = {way, 0}};
            Manager.OnDragBegin(event);
            Manager.OnDrag(event);
            Manager.OnPointerClick(event);
            Manager.OnDragEnd(event);
        }
        EXPECT_EQ(Clicks, 1);
        EXPECT_EQ(Drags, 1);
        EXPECT_EQ(InputManager::PointerPosition, Point(50, 60));
    }

    // A window has opened under the finger, and got the end of the drag.
    TEST_F(InputManagerTest, ADragWithoutAnEndTakesNoTap)
    {
        Manager.OnDragBegin({.Delta = {20, 0}});
        Manager.OnPointerDown({});
        Manager.OnPointerClick({});
        EXPECT_EQ(Clicks, 1);
    }

    TEST_F(InputManagerTest, FingersDragEachForItself)
    {
        const PointerEvent first{.Pointer = 0, .Delta = {20, 0}}, second{.Pointer = 1, .Delta = {20, 0}};
        Manager.OnPointerDown(first);
        Manager.OnDragBegin(first);
        Manager.OnPointerDown(second);
        Manager.OnDrag(first);
        EXPECT_EQ(Drags, 1);
        Manager.OnDragBegin(second);
        for (const auto& finger : {first, second}) // as they are lifted
        {
            Manager.OnPointerClick(finger);
            Manager.OnDragEnd(finger);
        }
        EXPECT_EQ(Clicks, 0);
    }

    TEST_F(InputManagerTest, FingersAndTheWheelZoom)
    {
        Frame({{.Kind = Kind::PointerDown, .Pointer = 0, .Position = {100, 100}},
               {.Kind = Kind::PointerDown, .Pointer = 1, .Position = {200, 100}}});
        Frame({{.Kind = Kind::PointerMove, .Pointer = 1, .Position = {230, 100}}}); // apart: nearer
        EXPECT_EQ(Zooms, (std::vector<float>{0, -30}));
        Frame({{.Kind = Kind::PointerUp, .Pointer = 0}, {.Kind = Kind::PointerUp, .Pointer = 1}});
        Frame({});

        Zooms.clear();
        Frame({{.Kind = Kind::Wheel, .Amount = -1}});
        Frame({});
        Frame({});
        ASSERT_EQ(Zooms.size(), 2u);
        EXPECT_GT(Zooms[0], 0);
        EXPECT_EQ(Zooms[1], 0);
    }
}
