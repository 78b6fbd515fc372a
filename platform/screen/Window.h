#pragma once

#include <memory>
#include <string>

#include "base/Result.h"
#include "platform/drawing/Picture.h"
#include "platform/maths/Rect.h"

namespace Trelvane::Platform
{
    class Input;

    // The one window of the program with its drawing context, or a hidden picture of the same size where
    // there is no display. What was sent to the GPU outlives it: the next one takes it over.
    class Window
    {
    public:
        struct Settings
        {
            std::string Title;
            int Width = 1280;
            int Height = 720;
            bool IsOffscreen = false;
        };

        static Result<std::unique_ptr<Window>> Open(const Settings& settings);
        static Window* Current(); // nullptr while none is open
        ~Window();

        // In pixels; the system may have its own mind about a new size.
        int Width() const;
        int Height() const;
        void SetSize(int width, int height);

        bool IsOffscreen() const;
        bool IsFullScreen() const;
        void SetFullScreen(bool isFull);
        void SetVerticalSync(int frames); // the pause between two pictures, in frames of the screen; 0 is none

        // Hands over what the player did; false once he has closed the window.
        bool TakeEvents(Input* to = nullptr);

        bool HasMouse() const; // over it

        // Asks the system for written text, with a keyboard on the screen where there is no other; `place` stays
        // visible. Without a place that ends.
        void SetWriting(const Rect* place);

        // Brings what was drawn to the screen.
        void Show();

        // What was drawn since the last Show.
        Picture Read() const;

    private:
        struct State;
        explicit Window(State& state) : state_(state) {}

        State& state_;
    };
}
