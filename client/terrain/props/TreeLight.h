#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // Gives a tree a glimmer of one of three colours.
    struct TreeLight final : Component
    {
        FIELDS_AFTER(Component)

        void OnStart() override;
    };
}
