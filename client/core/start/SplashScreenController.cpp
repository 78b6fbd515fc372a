/*
 * Runs the splash: waits out the intro, fades an overlay in and lets the held-back scene appear.
 * OnStart runs Play, which ends the splash without an overlay; FadeToScene is run from outside
 * when there is a target scene. IsVideoEnded is false from OnWake until OnDestroy.
 */
#include "client/core/start/SplashScreenController.h"

#include "base/Records.h"
#include "client/core/Statics.h"
#include "client/core/server/Waits.h"
#include "platform/time/Clock.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(SplashScreenController)
    RESETS(Run, SplashScreenController::IsVideoEnded)

    void SplashScreenController::OnWake()
    {
        IsVideoEnded = false;
    }

    void SplashScreenController::OnStart()
    {
        GetObject().Keep();
        Clock::SetScale(1);
        Run(Play());
    }

    Routine SplashScreenController::Play()
    {
        co_await Waits::Wait5s;
        co_await WaitForVideo();
        DropVideo();
        DestroyObject();
    }

    Routine SplashScreenController::WaitForVideo() const
    {
        while (videoPlayer && videoPlayer->IsPlaying())
            co_await NextFrame();
    }

    void SplashScreenController::DropVideo()
    {
        // The film's object outlives this call by half of timeLoadingScreen: 0.5 seconds at the
        // default of 1.
        if (videoPlayer)
            videoPlayer->GetObject().Destroy(TimeToEndVideo());
    }

    Routine SplashScreenController::FadeToScene()
    {
        co_await Waits::Wait1s;
        co_await WaitForVideo();
        // Comes at half the fade, before DestroyObject below ends the splash.
        Delay(TimeToEndVideo(), [this] { RevealScene(); });
        for (float left = 1; left > 0;)
        {
            // Runs from 1 down to 0 in timeLoadingScreen seconds: at 2 seconds, a frame of 0.02
            // takes off 0.01. The last step may pass 0, so AC can be asked slightly beyond 1.
            left -= Clock::FrameSeconds() / timeLoadingScreen;
            const float alpha = AC.At(1 - left);
            if (img_loading)
                img_loading->Color = Color::White.WithAlpha(alpha);
            if (img_black)
                img_black->Color = Color::Black.WithAlpha(alpha);
            co_await NextFrame();
        }
        DestroyObject();
    }

    void SplashScreenController::RevealScene()
    {
        constexpr float FonSeconds = 2;
        DropVideo();
        if (targetScene)
            targetScene->Allow();
        if (!Fon)
            return;
        Fon->SetActive(true);
        Tweens::Fade(*Fon, 1, FonSeconds);
    }

    // Whichever way the splash ends, nothing waits for it any longer.
    void SplashScreenController::OnDestroy()
    {
        IsVideoEnded = true;
        // Needed when the splash ends before RevealScene has run.
        if (targetScene)
            targetScene->Allow();
    }
}
