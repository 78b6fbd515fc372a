/*
 * Tells at which kind of place a hero respawns, None until set, with a readable form for logs.
 */
#pragma once

#include <string>

#include "base/Enum.h"
#include "base/Fields.h"

namespace Trelvane::Common
{
    ENUM(ERespawnPos, int, None, AtBase, InBattle)

    // Where the hero comes back.
    struct RespawnResult
    {
        ERespawnPos Type = ERespawnPos::None;

        FIELDS(Type)

        std::string ToString() const;
    };
}
