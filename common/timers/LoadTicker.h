#pragma once

#include <string>

namespace Trelvane::Common
{
    // Turns repeated calls into a small number that slowly goes round: the dots after "Loading".
    struct LoadTicker
    {
        int Count = 0; // calls so far
        int Max = 4;   // different ticks
        int Step = 60; // calls a tick

        int GetTick();

        // The text, filled up with blanks to as many characters as the tick.
        std::string GetText(const std::string& text);
    };
}
