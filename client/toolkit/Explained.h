#pragma once

#include <string_view>

namespace Trelvane::Client
{
    // What this player has been told on this device, by the names of the texts: another start of the game does not
    // repeat it.
    struct Explained
    {
        static bool Is(std::string_view text);
        static void Note(std::string_view text);
    };
}
