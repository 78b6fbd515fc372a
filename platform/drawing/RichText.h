#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/maths/Color.h"

namespace Trelvane::Platform
{
    // A text without its tags, and what they said of each character. Known are <color=#f80>, <color=yellow>,
    // <size=20> and <b> with their ends; they may lie in each other. Anything else stays as it is written.
    struct RichText
    {
        struct Look
        {
            std::optional<Platform::Color> Color;
            std::optional<float> Size;
            bool IsBold = false;

            bool operator==(const Look&) const = default;
        };

        std::u32string Signs;
        std::vector<uint16_t> LookOf; // for each character an index into Looks
        std::vector<Look> Looks{1};   // the first one is the text's own

        static RichText Parse(std::string_view text, bool hasTags = true);
    };
}
