#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // The first scene that holds one leads into the lobby, once in a run.
    struct GameRestarter : Component
    {
        static inline bool IsRestarted = false;

        FIELDS_AFTER(Component)

        void OnWake() override;
    };
}
