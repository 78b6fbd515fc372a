#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // Makes the keys and the stick on the screen walk the hero, or move the camera while the player builds.
    struct CNCJCustom : Component
    {
        FIELDS_AFTER(Component)

        void OnWake() override;
        void OnDestroy() override;

    private:
        void Steer();
    };
}
