#pragma once

#include "base/Ref.h"
#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    struct MapPos;
    struct TerraTrigger;
}

namespace Trelvane::Client
{
    // Something on a terra that can be taken or used.
    struct TerraTriggerController : Platform::Component
    {
        FIELDS_AFTER(Component)

        static void Load(const Ref<Common::TerraTrigger>& trigger);
        static void CreateGolds(const Common::MapPos& cell, int count);
    };
}
