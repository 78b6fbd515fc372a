#pragma once

#include <charconv>
#include <functional>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace Trelvane
{
    // A switch of a command line, and where it goes: "--offscreen" stands alone, "--size 800x600" has its value behind
    // it.
    struct Switch
    {
        std::string_view Name;
        std::function<bool(std::string_view value)> Read; // false for a value that does not fit
        bool IsAlone = false;

        Switch(std::string_view name, bool& isGiven);
        Switch(std::string_view name, std::string& text);
        Switch(std::string_view name, std::function<bool(std::string_view)> read) : Name(name), Read(std::move(read)) {}

        template <class Number>
        Switch(std::string_view name, std::optional<Number>& number)
            : Switch(name, [&number](std::string_view text) { return ReadNumber(text, number.emplace()); })
        {
        }

        template <class Number>
        static bool ReadNumber(std::string_view text, Number& number)
        {
            const auto end = text.data() + text.size();
            const auto parsed = std::from_chars(text.data(), end, number);
            return parsed.ec == std::errc() && parsed.ptr == end;
        }
    };

    // Reads what a program was started with; says what is wrong with it, or nothing.
    std::string ReadSwitches(std::span<char*> arguments, const std::vector<Switch>& switches);
}
