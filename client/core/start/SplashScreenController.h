#pragma once

#include <optional>

#include "platform/interface/Image.h"
#include "platform/maths/Curve.h"
#include "platform/objects/Component.h"
#include "platform/scenes/Scenes.h"
#include "platform/video/VideoPlayer.h"

namespace Trelvane::Client
{
    // What is seen while the game starts: a picture, and an intro that plays on it. The game waits for its end.
    struct SplashScreenController : Component
    {
        static inline bool IsVideoEnded = true; // no splash is running

        Link<VideoPlayer> videoPlayer; // none: there is no intro
        float timeLoadingScreen = 1;   // seconds of the overlay's fade; the intro's last picture stays for half of them
        Curve AC;                      // how opaque the overlay is in the course of that time
        Link<Image> img_loading;       // the overlay: a picture on black
        Link<Image> img_black;
        Link<Image> Fon; // comes up behind it

        FIELDS_AFTER(Component, videoPlayer, timeLoadingScreen, AC, img_loading, img_black, Fon)

        std::optional<SceneLoading> targetScene; // held back until the intro is over

        // For a splash that leads to targetScene under its overlay; whoever sets that scene runs this.
        Routine FadeToScene();

        void OnWake() override;
        void OnStart() override;
        void OnDestroy() override;

    private:
        float TimeToEndVideo() const { return timeLoadingScreen * 0.5f; }
        Routine Play();
        Routine WaitForVideo() const;
        void DropVideo();
        void RevealScene();
    };
}
