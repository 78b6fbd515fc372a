#pragma once

#include <string>

#include "base/Fields.h"

namespace Trelvane::Common
{
    // Asks for the social map.
    struct SocialMapRequest
    {
        FIELDS()

        std::string ToString() const;
    };
}
