/*
 * Reads colours from text and writes them back. Text with a leading # is taken as hex digits;
 * anything else is looked up among the built-in names first and then in the map that Define fills.
 * That map is shared by the whole program.
 */
#include "platform/maths/Color.h"

#include <algorithm>
#include <charconv>
#include <map>

#include <fmt/format.h>

#include "platform/maths/Maths.h"

namespace Trelvane::Platform
{
    namespace
    {
        struct Named
        {
            std::string_view Name;
            Color Value;
        };

        constexpr Named Names[] = {{"white", Color::White},
                                   {"black", Color::Black},
                                   {"gray", Color::Gray},
                                   {"grey", Color::Gray},
                                   {"red", Color::Red},
                                   {"green", Color::Green},
                                   {"blue", Color::Blue},
                                   {"yellow", Color::Yellow},
                                   {"cyan", Color::Cyan},
                                   {"magenta", Color::Magenta},
                                   {"clear", Color::Clear},
                                   {"lime", Color::Green},
                                   {"orange", Color::FromBytes(255, 165, 0)}};

        std::map<std::string, Color, std::less<>>& Defined()
        {
            // Made on first use, so Define also works while other globals are still being set up.
            static std::map<std::string, Color, std::less<>> names;
            return names;
        }

        bool IsSame(std::string_view name, std::string_view text)
        {
            // Only the text is brought to lower case, so the names in the table must be written in
            // it.
            return std::ranges::equal(name, text,
                                      [](char a, char b) { return a == (b >= 'A' && b <= 'Z' ? b + 32 : b); });
        }

        uint8_t ToByte(float part)
        {
            // Clamping keeps the cast in range and the half rounds to the nearest: 0.5 becomes
            // 127.5 + 0.5 = 128, written as 80.
            return static_cast<uint8_t>(Clamp01(part) * 255 + 0.5f);
        }
    }

    std::optional<Color> Color::Parse(std::string_view text)
    {
        if (!text.starts_with('#'))
        {
            const auto* found =
                std::ranges::find_if(Names, [&](const Named& named) { return IsSame(named.Name, text); });
            if (found != std::end(Names))
                return found->Value;
            // Defined names must match in letter case, unlike the built-in ones. A defined name
            // that equals a built-in one is not reached.
            const auto defined = Defined().find(text);
            return defined == Defined().end() ? std::nullopt : std::optional(defined->second);
        }

        text.remove_prefix(1);
        // Three or four digits mean one per part. Any other length is tried as two per part, and
        // the next check then lets only 6 and 8 through.
        const size_t digits = text.size() == 3 || text.size() == 4 ? 1 : 2;
        if (text.size() != 3 * digits && text.size() != 4 * digits)
            return std::nullopt;
        // Opacity stays at 255 when the text has only three parts.
        uint8_t parts[4] = {0, 0, 0, 255};
        for (size_t i = 0; i < text.size() / digits; ++i)
        {
            const char* start = text.data() + i * digits;
            const auto read = std::from_chars(start, start + digits, parts[i], 16);
            // Reading stops at the first character that is no hex digit, so "1g" yields 1 without
            // an error; the end must be compared too.
            if (read.ec != std::errc() || read.ptr != start + digits)
                return std::nullopt;
            // Doubles the digit: f is 15 * 17 = 255, and 8 is 136, the same as 88.
            if (digits == 1)
                parts[i] *= 17;
        }
        return FromBytes(parts[0], parts[1], parts[2], parts[3]);
    }

    void Color::Define(std::string name, Color value)
    {
        Defined().insert_or_assign(std::move(name), value);
    }

    std::string Color::ToText() const
    {
        return fmt::format("#{:02x}{:02x}{:02x}{:02x}", ToByte(R), ToByte(G), ToByte(B), ToByte(A));
    }

    Color Color::Lerp(Color from, Color to, float fraction)
    {
        const float t = Clamp01(fraction);
        // The four parts blend independently, and values above 1 in either colour are kept.
        return {from.R + (to.R - from.R) * t, from.G + (to.G - from.G) * t, from.B + (to.B - from.B) * t,
                from.A + (to.A - from.A) * t};
    }
}
