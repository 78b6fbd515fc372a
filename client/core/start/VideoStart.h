#pragma once

#include "platform/objects/Component.h"
#include "platform/video/VideoPlayer.h"

namespace Trelvane::Client
{
    // The scene of the intro: leads to the lobby when the film is over or the player taps it, as soon as the large
    // files are there.
    struct VideoStart : Component
    {
        Link<Object> LoaderCanvas; // seen from then on, also in the next scene
        Link<Object> VideoCanvas;
        Link<VideoPlayer> Vp;
        bool IsPlayed = false; // the lobby is on its way

        FIELDS_AFTER(Component, LoaderCanvas, VideoCanvas, Vp)
        OPERATIONS(&VideoStart::OnClick)

        void OnClick() { OpenLobby(); }

        void OnStart() override;
        void OnFrame() override;

    private:
        void OpenLobby();
    };
}
