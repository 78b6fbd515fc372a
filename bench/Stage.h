/*
 * Bundles a hidden window with its frame loop, input and interface for the benchmarks; if the
 * window can't be opened, the constructor throws.
 */
#pragma once

#include <stdexcept>

#include "platform/input/Input.h"
#include "platform/interface/Interface.h"
#include "platform/screen/Window.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Platform
{
    // A window that nobody sees, and what runs and draws in it.
    struct Stage
    {
        Stage(const char* name, int width, int height) : Screen(Open({name, width, height, true})), Interface(*Screen)
        {
        }

        // Declared before Interface, which is built from *Screen: the window has to be made first
        // and destroyed last.
        std::unique_ptr<Window> Screen;
        FrameLoop Loop{1.0f / 60};
        Platform::Input Input;
        Platform::Interface Interface;

    private:
        static std::unique_ptr<Window> Open(const Window::Settings& settings)
        {
            auto window = Window::Open(settings);
            if (!window)
                throw std::runtime_error(window.Error());
            return std::move(*window);
        }
    };
}
