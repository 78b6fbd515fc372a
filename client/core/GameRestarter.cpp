/*
 * Clears the log and loads the lobby when the first GameRestarter wakes; IsRestarted is set before
 * the load, so later wakes return at once.
 */
#include "client/core/GameRestarter.h"

#include "base/Records.h"
#include "client/core/LoadingSystem.h"
#include "client/core/Statics.h"
#include "platform/files/EngineLog.h"

namespace Trelvane::Client
{
    RECORDS(GameRestarter)
    RESETS(Run, GameRestarter::IsRestarted)

    void GameRestarter::OnWake()
    {
        if (IsRestarted)
            return;
        IsRestarted = true;
        Platform::EngineLog::Clear();
        LoadingSystem::LoadLobby();
    }
}
