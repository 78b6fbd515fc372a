/*
 * Gives interface tests a loop, an input queue, an interface and a canvas, and turns gestures into
 * events. Play shifts a place from the middle to screen pixels, queues it and runs one frame, so a
 * press and its release fall into different frames.
 */
#pragma once

#include <gtest/gtest.h>

#include "platform/input/Input.h"
#include "platform/interface/Canvas.h"
#include "platform/interface/Image.h"
#include "platform/interface/Interface.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Platform
{
    // A screen of 1000 by 500 pixels without a window, with one canvas whose units are pixels and whose middle is
    // (0, 0). Places are counted from that middle.
    class TestScreen : public testing::Test
    {
    protected:
        TestScreen()
        {
            // The same size as the screen, which makes one unit one pixel. The frame after it lets
            // the canvas take this up before a test measures anything.
            Top.GetComponent<Canvas>()->Reference = {1000, 500};
            Frame();
        }

        void Frame(int count = 1)
        {
            for (; count > 0; --count)
                Loop.RunFrame();
        }

        // A plate that takes touches.
        static Image& Plate(Object& parent, const std::string& name, Vector2 at, Vector2 size)
        {
            auto& image = Object::Create(name, &parent).AddComponent<Image>();
            image.Area().SetPosition(at);
            image.Area().SetSize(size);
            return image;
        }

        void Play(InputEvent::EKind kind, Vector2 at, int pointer = InputEvent::Mouse)
        {
            Keys.Add({.Kind = kind, .Pointer = pointer, .Position = at + Vector2{500, 250}});
            Frame();
        }
        void Press(Vector2 at) { Play(InputEvent::EKind::PointerDown, at); }
        void Move(Vector2 at) { Play(InputEvent::EKind::PointerMove, at); }
        void LetGo(Vector2 at) { Play(InputEvent::EKind::PointerUp, at); }
        void Tap(Vector2 at)
        {
            Press(at);
            LetGo(at);
        }
        void Rest() { Frame(10); } // the next tap is no second one
        // Only queues the text; it arrives with the next frame, for instance that of Hit.
        void Write(const std::string& text) { Keys.Add({.Kind = InputEvent::EKind::Text, .Text = text}); }
        void Hit(EKey key)
        {
            Keys.Add({.Kind = InputEvent::EKind::KeyDown, .Key = key});
            Keys.Add({.Kind = InputEvent::EKind::KeyUp, .Key = key});
            Frame();
        }

        // Members are built in this order, so the loop, the input and the interface exist before
        // Top. Ten frames of 0.05 make Rest half a second.
        FrameLoop Loop{0.05f};
        Input Keys;
        Interface Screen{{1000, 500}};
        Object& Top = Object::Create("Canvas").AddComponent<Canvas>().GetObject();
    };
}
