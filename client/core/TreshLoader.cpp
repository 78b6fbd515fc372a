/*
 * Leads on to the lobby as soon as its object starts.
 */
#include "client/core/TreshLoader.h"

#include "base/Records.h"
#include "client/core/LoadingSystem.h"

namespace Trelvane::Client
{
    RECORDS(TreshLoader)

    void TreshLoader::OnStart()
    {
        LoadingSystem::LoadLobby();
    }
}
