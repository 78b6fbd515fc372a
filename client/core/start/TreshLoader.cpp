/*
 * Goes straight on to the lobby when the component starts.
 */
#include "client/core/start/TreshLoader.h"

#include "base/Records.h"
#include "client/core/start/LoadingSystem.h"

namespace Trelvane::Client
{
    RECORDS(TreshLoader)

    void TreshLoader::OnStart()
    {
        LoadingSystem::LoadLobby();
    }
}
