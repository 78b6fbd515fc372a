#include "client/core/start/RunOptions.h"

#include <charconv>
#include <string_view>

namespace Trelvane::Client
{
    namespace
    {
        template <class Number>
        bool ReadNumber(std::string_view text, Number& number)
        {
            const auto end = text.data() + text.size();
            const auto parsed = std::from_chars(text.data(), end, number);
            return parsed.ec == std::errc() && parsed.ptr == end && number > 0;
        }

        bool ReadSize(std::string_view text, int& width, int& height)
        {
            constexpr int Longest = 8192;
            const auto cross = text.find('x');
            return cross != std::string_view::npos && ReadNumber(text.substr(0, cross), width) &&
                   ReadNumber(text.substr(cross + 1), height) && width <= Longest && height <= Longest;
        }
    }

    const char* RunOptions::Usage()
    {
        return "usage: play [switches]\n"
               "  --offscreen     draw without a display\n"
               "  --gallery       show all pictures, objects, colours and sounds instead of the game\n"
               "  --size WxH      size of the window (1280x720)\n"
               "  --lobby         begin in the lobby, also with a hero\n"
               "  --language L    Ru or En (as the options or the system say)\n"
               "  --shots DIR     write a picture at every change of page\n"
               "  --until PAGE    end with 0 as soon as that page is shown\n"
               "  --seconds N     ... and with 1 when it is not shown so soon (60)\n"
               "  --data DIR      keep all files of the run there\n"
               "  --server DIR    where the game server of this machine has its data\n";
    }

    Result<RunOptions> RunOptions::Parse(std::span<char*> arguments)
    {
        RunOptions options;
        for (size_t i = 0; i < arguments.size(); ++i)
        {
            const std::string_view name = arguments[i];
            if (name == "--offscreen" || name == "--gallery" || name == "--lobby")
            {
                (name == "--gallery" ? options.IsGallery
                 : name == "--lobby" ? options.IsLobby
                                     : options.IsOffscreen) = true;
                continue;
            }
            if (i + 1 == arguments.size())
                return Failure{"unknown switch, or one without its value: " + std::string(name)};

            const std::string_view value = arguments[++i];
            bool isRead = !value.empty();
            if (name == "--size")
                isRead = ReadSize(value, options.Width, options.Height);
            else if (name == "--seconds")
                isRead = ReadNumber(value, options.Seconds);
            else if (name == "--language")
            {
                options.Language = value;
                isRead = value == "Ru" || value == "En";
            }
            else if (name == "--shots")
                options.Shots = value;
            else if (name == "--until")
                options.Until = value;
            else if (name == "--data")
                options.Data = value;
            else if (name == "--server")
                options.Server = value;
            else
                return Failure{"unknown switch: " + std::string(name)};
            if (!isRead)
                return Failure{"'" + std::string(value) + "' does not fit " + std::string(name)};
        }
        return options;
    }
}
