#pragma once

#include <string>
#include <string_view>

namespace Trelvane
{
    // One code point for each character. Bytes that are no UTF-8 become U+FFFD, one each.
    std::u32string FromUtf8(std::string_view text);
    std::string ToUtf8(std::u32string_view signs);
}
