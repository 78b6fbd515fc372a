/*
 * Runs the intro: waking lowers a static flag, then the start launches a routine that waits for
 * the player to stop, raises the flag and removes the object.
 */
#include "client/core/SplashScreenController.h"

#include "base/Records.h"
#include "client/core/Waits.h"
#include "platform/time/Clock.h"

namespace Trelvane::Client
{
    RECORDS(SplashScreenController)

    void SplashScreenController::OnWake()
    {
        IsVideoEnded = false;
    }

    void SplashScreenController::OnStart()
    {
        GetObject().Keep();
        Platform::Clock::SetScale(1);
        Run(Play());
    }

    Platform::Routine SplashScreenController::Play()
    {
        co_await Waits::Wait5s;
        while (videoPlayer && videoPlayer->IsPlaying())
            co_await Platform::NextFrame();
        IsVideoEnded = true;
        // With the default of 1 the player goes 0.5 seconds later.
        if (videoPlayer)
            videoPlayer->GetObject().Destroy(timeLoadingScreen * 0.5f);
        DestroyObject();
    }
}
