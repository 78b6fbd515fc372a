#pragma once

#include "platform/interface/FramePlayer.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // What is seen while the game starts: a picture, and an intro that plays on it. The game waits for its end.
    struct SplashScreenController : Platform::Component
    {
        static inline bool IsVideoEnded = true; // no splash is running

        Platform::Link<Platform::FramePlayer> videoPlayer; // none: there is no intro
        float timeLoadingScreen = 1;                       // seconds; the intro's last picture stays for half of them

        FIELDS_AFTER(Component, videoPlayer, timeLoadingScreen)

        void OnWake() override;
        void OnStart() override;

    private:
        Platform::Routine Play();
    };
}
