#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // A part of the terrain that looks like a building and can be bought back.
    struct TerraBuildingProfile : Platform::Component
    {
        FIELDS_AFTER(Component)
    };
}
