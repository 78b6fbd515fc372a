/*
 * Derives a tick from a count of calls and pads a text to that width.
 */
#include "common/timers/LoadTicker.h"

#include "common/util/StringExtensions.h"

namespace Trelvane::Common
{
    int LoadTicker::GetTick()
    {
        // With the defaults, calls 60 to 119 give 1 and call 240 gives 0 again.
        return ++Count / Step % Max;
    }

    std::string LoadTicker::GetText(const std::string& text)
    {
        const auto length = StringExtensions::Length(text);
        const auto width = static_cast<size_t>(GetTick());
        return text + std::string(width > length ? width - length : 0, ' ');
    }
}
