/*
 * A command whose Index has a meaning only with SelectPart, as the part; a default one carries
 * None and 0.
 */
#pragma once

#include <string>

#include "base/Enum.h"
#include "base/Fields.h"

namespace Trelvane::Common
{
    ENUM(ETitanCommand, int, None, Get, StartBuild, SelectPart, SendResources, StopBuild, SendDrons)

    struct TitanCommand
    {
        ETitanCommand Command = ETitanCommand::None;
        int Index = 0; // of SelectPart: the part

        FIELDS(Command, Index)

        std::string ToString() const; // "SelectPart-3"
    };
}
