#pragma once

#include <memory>
#include <optional>

#include "client/core/start/RunOptions.h"
#include "platform/input/Input.h"
#include "platform/interface/Interface.h"
#include "platform/screen/Window.h"
#include "platform/sound/SoundOutput.h"
#include "platform/time/FrameLoop.h"
#include "platform/world/World.h"

namespace Trelvane::Client
{
    // One run of the game in its window. The program turns its loop in real time, the scripted player of the tests as
    // fast as he can.
    class Application
    {
    public:
        // fixedFrame: the length of every frame in seconds; 0 is real time.
        static Result<std::unique_ptr<Application>> Open(const RunOptions& options, float fixedFrame = 0);
        Application(std::unique_ptr<Platform::Window> window, float fixedFrame);

        void StartGame(); // the splash, and behind it the login

        // In the order in which they need each other.
        std::unique_ptr<Platform::Window> Window;
        FrameLoop Loop;
        Input Input;
        Interface Interface;
        World World;
        std::optional<SoundOutput> Sound;
    };
}
