/*
 * Says where a player wants to jump. Connect picks the kind of jump, while PlayerId and Location
 * hold the possible targets and are both always present.
 */
#pragma once

#include <string>

#include "base/Enum.h"
#include "base/Fields.h"
#include "common/terra/ELocation.h"

namespace Trelvane::Common
{
    ENUM(EJumpToTerra, int, None, Land, Help, Reverse, Location)

    // Goes to another player's map, or to a location.
    struct JumpToTerraRequest
    {
        EJumpToTerra Connect = EJumpToTerra::None;
        ELocation Location = ELocation::None;
        std::string PlayerId;

        FIELDS(Connect, Location, PlayerId)

        std::string ToString() const;
    };
}
