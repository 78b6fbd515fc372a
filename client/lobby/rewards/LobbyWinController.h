#pragma once

#include "base/Ref.h"
#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    struct WinResult;
}

namespace Trelvane::Client
{
    // The result of a mission, in the lobby.
    struct LobbyWinController : Platform::Component
    {
        FIELDS_AFTER(Component)

        void ShowWin(const Ref<Common::WinResult>& result);
    };
}
