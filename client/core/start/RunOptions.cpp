/*
 * Turns the command line into a RunOptions, or into a Failure with the reason. Parse ties each
 * switch to a field or to one of the small readers above it, which refuse a value by returning
 * false. Fields whose switch is absent keep the defaults from the header.
 */
#include "client/core/start/RunOptions.h"

#include <string_view>

#include "base/Switches.h"

namespace Trelvane::Client
{
    namespace
    {
        template <class Number>
        bool ReadAmount(std::string_view text, Number& number)
        {
            // Zero and negative numbers are refused, for whole numbers and fractions alike.
            return Switch::ReadNumber(text, number) && number > 0;
        }

        bool ReadSize(std::string_view text, int& width, int& height)
        {
            constexpr int Longest = 8192;
            const auto cross = text.find('x');
            // For "1280x720" the cross is at 4, so the parts are "1280" and "720". The test for
            // npos must come first: npos + 1 wraps to 0, and the whole text would be read as the
            // height. A side of 8192 still passes, 8193 does not.
            return cross != std::string_view::npos && ReadAmount(text.substr(0, cross), width) &&
                   ReadAmount(text.substr(cross + 1), height) && width <= Longest && height <= Longest;
        }

        bool ReadLanguage(std::string_view value, std::string& language)
        {
            // Stored even when it is refused; the comparison is exact, so "ru" fails.
            language = value;
            return value == "Ru" || value == "En";
        }
    }

    const char* RunOptions::Usage()
    {
        // The switches repeat the table in Parse, and 1280x720 and 60 repeat the defaults in
        // RunOptions: change them together.
        return "usage: play [switches]\n"
               "  --offscreen     draw without a display\n"
               "  --gallery       show all pictures, objects, colours and sounds instead of the game\n"
               "  --size WxH      size of the window (1280x720)\n"
               "  --lobby         start in the lobby, even if you have a hero\n"
               "  --language L    Ru or En (as the options or the system say)\n"
               "  --shots DIR     write a picture at every change of page\n"
               "  --until PAGE    exit with 0 as soon as that page is shown\n"
               "  --seconds N     ... and with 1 if it is not shown within N seconds (60)\n"
               "  --data DIR      keep the player's files there: an empty one is a new device\n"
               "  --server DIR    a running game server's data (TRELVANE_SERVER=DIR ./play starts one there)\n"
               "  --seed N        the random seed, to repeat a run: each run prints its own\n";
    }

    Result<RunOptions> RunOptions::Parse(std::span<char*> arguments)
    {
        RunOptions options;
        auto fault = ReadSwitches(
            arguments,
            {{"--offscreen", options.IsOffscreen},
             {"--gallery", options.IsGallery},
             {"--lobby", options.IsLobby},
             {"--size", [&](std::string_view value) { return ReadSize(value, options.Width, options.Height); }},
             {"--language", [&](std::string_view value) { return ReadLanguage(value, options.Language); }},
             {"--shots", options.Shots},
             {"--until", options.Until},
             {"--seconds", [&](std::string_view value) { return ReadAmount(value, options.Seconds); }},
             {"--data", options.Data},
             {"--server", options.Server},
             {"--seed", options.Seed}});
        // An empty fault means success; otherwise the half-filled options are dropped.
        return fault.empty() ? Result(std::move(options)) : Failure{std::move(fault)};
    }
}
