#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // Hides what stands between the camera and the one it follows.
    struct HiderObject : Platform::Component
    {
        Platform::Link<Platform::Transform> FollowPlayer;

        FIELDS_AFTER(Component, FollowPlayer)
    };
}
