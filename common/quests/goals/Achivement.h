/*
 * Holds one plain record of a type, a name and a number, 0 by default.
 */
#pragma once

#include <string>

#include "base/Fields.h"
#include "common/player/progress/EAchivement.h"

namespace Trelvane::Common
{
    struct Achivement
    {
        EAchivement Type{};
        std::string Name;
        int FirstVal = 0;

        FIELDS(Type, Name, FirstVal)
    };
}
