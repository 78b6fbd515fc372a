#pragma once

#include "platform/interface/Button.h"

namespace Trelvane::Client
{
    // The ways to sign in, for developers. Two providers are shown that nobody has built yet.
    struct AuthControler : Component
    {
        Required<Button> PlatformAccount, Games;
        std::vector<Required<Button>> Others;

        FIELDS_AFTER(Component, PlatformAccount, Games, Others)

        void OnWake() override;
    };
}
