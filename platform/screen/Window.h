#pragma once

#include <memory>
#include <string>

#include "base/Result.h"
#include "platform/drawing/Picture.h"

namespace Trelvane::Platform
{
    // The one window of the program with its drawing context, or a hidden picture of the same size where
    // there is no display.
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
        ~Window();

        int Width() const;
        int Height() const;
        bool IsOffscreen() const;

        // Takes what the system reports; false once the player has closed the window.
        bool TakeEvents();

        // Brings what was drawn to the screen.
        void Show();

        // What was drawn since the last Show.
        Picture Read() const;

    private:
        struct State;
        explicit Window(std::unique_ptr<State> state);

        std::unique_ptr<State> state_;
    };
}
