#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // Lets every button of its template click when it is pressed.
    struct ClickSounds : Component
    {
        FIELDS_AFTER(Component)

        void OnWake() override;
    };
}
