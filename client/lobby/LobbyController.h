#pragma once

#include "base/Ref.h"
#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    struct WinResult;
}

namespace Trelvane::Client
{
    struct LobbyController : Platform::Component
    {
        static inline Platform::Link<LobbyController> I;
        static inline Ref<Common::WinResult> WinResult; // to be shown

        FIELDS_AFTER(Component)

        void ShowRegistration();
    };
}
