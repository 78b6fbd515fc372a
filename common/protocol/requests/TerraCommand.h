/*
 * Describes what happens to one map cell and who owns it afterwards. NewOwner is filled from a
 * player id and is empty in a default-built command, whose Command is None.
 */
#pragma once

#include <string>

#include "base/Enum.h"
#include "base/Fields.h"
#include "common/terra/positions/MapPos.h"

namespace Trelvane::Common
{
    ENUM(ETerraCommand, int, None, Capture, Destroy)

    // A cell changes hands or is destroyed.
    struct TerraCommand
    {
        ETerraCommand Command = ETerraCommand::None;
        MapPos Position;
        std::string NewOwner;

        FIELDS(Command, Position, NewOwner)

        TerraCommand() = default;
        TerraCommand(ETerraCommand command, const MapPos& position, std::string playerId)
            : Command(command), Position(position), NewOwner(std::move(playerId))
        {
        }
    };
}
