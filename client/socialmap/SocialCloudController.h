#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // The clouds through which the camera rises from the land to the social map.
    struct SocialCloudController final : Component
    {
        FIELDS_AFTER(Component)

        void Show(bool show, float density); // from 4 on they open the social map
        void Close();
    };
}
