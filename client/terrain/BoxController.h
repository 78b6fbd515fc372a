#pragma once

#include <string>

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // A chest on a terra.
    struct BoxController : Platform::Component
    {
        bool IsOpen = false;

        FIELDS_AFTER(Component)

        std::string ToStringSaveName() const; // its place in the world
    };
}
