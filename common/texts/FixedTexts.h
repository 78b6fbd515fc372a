#pragma once

#include <string>
#include <string_view>

namespace Trelvane::Common
{
    // A text that the rules have in Russian, in the current language: its row in "Fixed.txt" of that language, or
    // itself.
    std::string InLanguage(std::string_view russian);
}
