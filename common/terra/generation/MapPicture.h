#pragma once

#include <string>

namespace Trelvane::Common
{
    struct BaseTerra;

    // A location map as text, for developers and tests: its cells with their owners, and a legend.
    std::string DrawMap(const BaseTerra& map);
}
