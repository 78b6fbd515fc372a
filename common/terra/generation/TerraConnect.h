#pragma once

#include <string>

#include "base/Fields.h"

namespace Trelvane::Common::Domain::Terra
{
    // One edge of a terra template, read from its text: "13P" is side 13, half "P".
    struct TerraConnect
    {
        int Side = 0; // -1: nothing joins here
        std::string SubSide;

        FIELDS(Side, SubSide)

        static TerraConnect GetSideInfo(const std::string& side);
    };
}
