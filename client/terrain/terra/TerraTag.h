#pragma once

#include "base/Enum.h"
#include "base/Flags.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // What may stand at a marker. A marker has a kind when it has all of its bits: a boss's point is a spawn point too.
    ENUM(ETerraTag, int, None, Flag, TerraStorage = 4, SpawnPoint = 8, SpawnBossPoint = 10, BossTurret = 16,
         TerraMarket = 2048, TerraBunker = 4096, TerraMiner = 8192, TerraRadar = 16384, TerraZavod = 32768,
         TerraWarehouse = 65536, TerraBuilding = 129024)
    FLAGS(ETerraTag)

    // A place in a terra's gray model.
    struct TerraTag final : Component
    {
        ETerraTag Tag = ETerraTag::None;
        float Size = 1;

        FIELDS_AFTER(Component, Tag, Size)
    };
}
