#include "client/core/start/GameRestarter.h"

#include "base/Records.h"
#include "client/core/Statics.h"
#include "client/core/start/LoadingSystem.h"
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
        EngineLog::Clear();
        LoadingSystem::LoadLobby();
    }
}
