#include "client/ui/ConnectionNotice.h"

#include "base/Records.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/core/start/LoadingSystem.h"
#include "client/core/start/SplashScreenController.h"
#include "client/ui/UIController.h"
#include "platform/time/Clock.h"

namespace Trelvane::Client
{
    RECORDS(ConnectionNotice)

    void ConnectionNotice::OnStart()
    {
        UIController::I->OnLoadDone.Add(this, &ConnectionNotice::OnScreenCame);
        UIController::I->OnLoadDoneLate.Add(this, &ConnectionNotice::HideBackdrop);
    }

    void ConnectionNotice::OnScreenCame()
    {
        hasScreen_ = true;
        Motto->SetActive(false);
    }

    // The screen needs a few frames until it covers everything.
    void ConnectionNotice::HideBackdrop()
    {
        Backdrop->SetActive(false);
    }

    void ConnectionNotice::OnFrame()
    {
        using Network::EClientState;
        constexpr float DegreesASecond = 290;

        if (!hasScreen_ && LoadingSystem::I) // a player with a hero begins with that one
        {
            OnScreenCame();
            HideBackdrop();
        }
        const auto state = ServerController::I->CurrentState;
        const bool isLost = state != EClientState::JoinedLobby || ServerController::I->IsComingBack() || !hasScreen_;
        const bool isWaiting = state != EClientState::Disconnected && // that has a window of its own
                               (isLost || ServerController::Game->IsAway());
        Notice->SetActive(isWaiting && SplashScreenController::IsVideoEnded);
        Blocker->SetActive(isLost); // what he asks for while the server is only away reaches it later
        if (isWaiting)
            Ring->Turn({0, 0, -DegreesASecond * Clock::UnscaledFrameSeconds()});
    }
}
