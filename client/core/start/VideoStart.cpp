/*
 * Watches the intro frame by frame and opens the lobby when the film has stopped, is missing or is
 * tapped.
 */
#include "client/core/start/VideoStart.h"

#include "base/Records.h"
#include "client/core/start/LoadingSystem.h"
#include "client/core/start/ObbDownloader.h"

namespace Trelvane::Client
{
    RECORDS(VideoStart)

    void VideoStart::OnStart()
    {
        if (!LoaderCanvas)
            return;
        LoaderCanvas->SetParent(nullptr); // the intro must not be kept with it
        LoaderCanvas->Keep();
    }

    void VideoStart::OnFrame()
    {
        if (!Vp || !Vp->IsPlaying())
            OpenLobby();
    }

    void VideoStart::OpenLobby()
    {
        // OnFrame keeps calling after the film's end: IsPlayed limits that to one load, and while
        // CanStart is false the next frame tries again.
        if (IsPlayed || !ObbDownloader::CanStart)
            return;
        IsPlayed = true;
        if (LoaderCanvas)
            LoaderCanvas->SetActive(true);
        if (VideoCanvas)
            VideoCanvas->SetActive(false);
        LoadingSystem::LoadLobbyAsync();
    }
}
