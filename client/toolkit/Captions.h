#pragma once

#include <algorithm>
#include <string>

namespace Trelvane::Client
{
    // Some captions are padded with blanks for the two lines of one narrow button. Elsewhere the text breaks by itself.
    inline std::string InOneLine(std::string caption)
    {
        const auto end = std::ranges::unique(caption, [](char one, char next) { return one == ' ' && next == ' '; });
        caption.erase(end.begin(), end.end());
        return caption;
    }
}
