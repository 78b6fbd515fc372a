#pragma once

#include <string>

namespace Trelvane::Client
{
    // How long a player has to wait: "9:57", and from an hour on "8h 20m", as "8:20" is taken for minutes.
    std::string WaitText(int seconds);
}
