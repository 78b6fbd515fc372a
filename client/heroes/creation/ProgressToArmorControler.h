#pragma once

#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/objects/Component.h"
#include "platform/video/VideoPlayer.h"

namespace Trelvane::Client
{
    struct PlayButtonController;
    // How far the player is from a costume for his hero. Opened, it explains that and lets the start button buy it.
    struct ProgressToArmorControler : Component
    {
        Required<PlayButtonController> PlayButton;
        Required<Button> TargetButton;
        Required<Image> ProgressImage, FonImage; // the second stands in for the film until that plays
        Required<Object> FullView;
        Required<VideoPlayer> Video;

        FIELDS_AFTER(Component, PlayButton, TargetButton, ProgressImage, FonImage, FullView, Video)
        OPERATIONS(&ProgressToArmorControler::Toggle)

        void Show();
        void SwichView(bool show);
        void Toggle();

        void OnWake() override;
        void OnEnable() override;
        void OnFrame() override;

    private:
        bool IsOffered() const; // by the start button
        void StartSwichView();
        void ShowFon(bool show);
        void ShowVideo();
    };
}
