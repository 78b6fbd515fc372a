#pragma once

#include "platform/interface/Text.h"

namespace Trelvane::Client
{
    // Parts of the achievements' templates without a behaviour of their own.

    struct AchiverTestController : Component // on the window that trials work with
    {
        FIELDS_AFTER(Component)
    };

    struct TerraPlayerStatController : Component // on what tells about the player on his land
    {
        Link<Platform::Text> Text;

        FIELDS_AFTER(Component, Text)
    };
}
