/*
 * Tells which collection was taken, at which position, and whether it came from the ground.
 * ToString shows only the first two.
 */
#pragma once

#include <string>

#include "base/Fields.h"
#include "common/player/goods/ECollection.h"
#include "common/terra/positions/TerraPos.h"

namespace Trelvane::Common
{
    // Picks up a collection.
    struct TakeTriggerCommand
    {
        ECollection Collection{};
        TerraPos Pos;
        bool FromGround = false;

        FIELDS(Collection, Pos, FromGround)

        std::string ToString() const;
    };
}
