#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // A scene that holds one only leads on to the lobby.
    struct TreshLoader : Component
    {
        FIELDS_AFTER(Component)

        void OnStart() override;
    };
}
