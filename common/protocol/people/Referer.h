/*
 * Bundles the id, name and code of one player.
 */
#pragma once

#include <string>

#include "base/Fields.h"

namespace Trelvane::Common
{
    // By whose code the player came.
    struct Referer
    {
        std::string Id;
        std::string Name;
        std::string Code;

        FIELDS(Id, Name, Code)

        Referer() = default;
        // The code comes before the name here, unlike in the fields; all three are strings, so a
        // swap would still compile.
        Referer(std::string id, std::string referalCode, std::string name)
            : Id(std::move(id)), Name(std::move(name)), Code(std::move(referalCode))
        {
        }
    };
}
