#pragma once

#include "base/Fields.h"

namespace Trelvane::Client
{
    // What is left of a hero's health when he leaves a map; kept on the device.
    struct HeroHealth
    {
        FIELDS()
    };
}
