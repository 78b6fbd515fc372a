#pragma once

#include <string>
#include <string_view>

namespace Trelvane
{
    // What a person has typed, without the blanks around it.
    inline std::string Trimmed(std::string_view text)
    {
        constexpr auto Blanks = " \t\r\n";
        const auto first = text.find_first_not_of(Blanks);
        return first == text.npos ? "" : std::string(text.substr(first, text.find_last_not_of(Blanks) + 1 - first));
    }
}
