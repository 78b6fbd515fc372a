/*
 * Holds a colour as four floats, with its text form, its constants and the arithmetic on it. The
 * operators work on all four parts alike and never clamp, so opacity takes part in each of them
 * and results may leave the range 0 to 1.
 */
#pragma once

#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "base/TextKind.h"

namespace Trelvane::Platform
{
    // Red, green, blue and opacity from 0 to 1. Greater values are kept and drawn as 1.
    struct Color
    {
        float R = 1;
        float G = 1;
        float B = 1;
        float A = 1;

        // Only declared here, because Color is not complete inside its own body; the values follow
        // below the struct.
        static const Color White, Black, Gray, Red, Green, Blue, Yellow, Cyan, Magenta, Clear;

        // Maps 255 to exactly 1 and 128 to about 0.502; ToText finds the same bytes again.
        static constexpr Color FromBytes(uint8_t r, uint8_t g, uint8_t b, uint8_t a = 255)
        {
            return {static_cast<float>(r) / 255, static_cast<float>(g) / 255, static_cast<float>(b) / 255,
                    static_cast<float>(a) / 255};
        }

        // "#fff", "#ff8000", "#ff8000c0", one of the names above in any letter case, or a defined one.
        static std::optional<Color> Parse(std::string_view text);
        static void Define(std::string name, Color value); // as the theme does
        std::string ToText() const;                        // "#ff8000c0"

        static Color Lerp(Color from, Color to, float fraction); // the fraction is clamped
        Color WithAlpha(float alpha) const { return {R, G, B, alpha}; }

        // Compares exactly, red first, then green, blue and opacity; bytes that look alike in text
        // may still differ here.
        auto operator<=>(const Color&) const = default;
    };

    // Tints: white leaves the other colour as it is, and two opacities of 0.5 give 0.25.
    constexpr Color operator*(Color a, Color b)
    {
        return {a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A};
    }

    constexpr Color operator+(Color a, Color b)
    {
        return {a.R + b.R, a.G + b.G, a.B + b.B, a.A + b.A};
    }
    // The difference of two opaque colours has opacity 0, and parts may turn negative.
    constexpr Color operator-(Color a, Color b)
    {
        return {a.R - b.R, a.G - b.G, a.B - b.B, a.A - b.A};
    }
    // Fades the opacity as well; WithAlpha can put the old one back.
    constexpr Color operator*(Color a, float n)
    {
        return {a.R * n, a.G * n, a.B * n, a.A * n};
    }

    inline constexpr Color Color::White{1, 1, 1, 1};
    inline constexpr Color Color::Black{0, 0, 0, 1};
    inline constexpr Color Color::Gray{0.5f, 0.5f, 0.5f, 1};
    inline constexpr Color Color::Red{1, 0, 0, 1};
    inline constexpr Color Color::Green{0, 1, 0, 1};
    inline constexpr Color Color::Blue{0, 0, 1, 1};
    // The bytes 255, 235 and 4, so it is not the plain sum of red and green.
    inline constexpr Color Color::Yellow{1, 0.92156863f, 0.015686275f, 1};
    inline constexpr Color Color::Cyan{0, 1, 1, 1};
    inline constexpr Color Color::Magenta{1, 0, 1, 1};
    inline constexpr Color Color::Clear{0, 0, 0, 0};
}

template <>
struct Trelvane::TypeTable<Trelvane::Platform::Color> : Trelvane::TextTable<Trelvane::Platform::Color>
{
};
