#pragma once

#include "base/Enum.h"
#include "base/Flags.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    ENUM(ETerraParams, int, None, NotCaptured, NoMobs, Captured = 4)
    FLAGS(ETerraParams)

    // How a piece of a chapter's map differs from an ordinary terra.
    struct TerraState final : Component
    {
        ETerraParams State = ETerraParams::None;
        int X = 1; // seconds until a captured one is given to the player

        FIELDS_AFTER(Component, State, X)
    };
}
