#include "server/ServerOptions.h"

#include <charconv>
#include <cstdlib>
#include <string_view>

namespace Trelvane::Server
{
    namespace
    {
        // Beside what the game keeps on this machine, so that the client finds the key.
        std::string DefaultFolder()
        {
            const auto variable = [](const char* name) -> std::string
            {
                const char* value = std::getenv(name);
                return value ? value : "";
            };
            if (const auto own = variable("TRELVANE_DATA"); !own.empty())
                return own + "/server";
            if (const auto shared = variable("XDG_DATA_HOME"); !shared.empty())
                return shared + "/trelvane/server";
            return variable("HOME") + "/.local/share/trelvane/server";
        }
    }

    ServerOptions::ServerOptions() : Data(DefaultFolder()) {}

    const char* ServerOptions::Usage()
    {
        return "usage: trelvane-server [switches]\n"
               "  --data DIR  where accounts, keys and settings lie (~/.local/share/trelvane/server)\n"
               "  --port N    the port to listen at (that of the settings, 5055)\n"
               "  --check     end with 0 if a server answers there already, with 1 if none does\n";
    }

    Result<ServerOptions> ServerOptions::Parse(std::span<char*> arguments)
    {
        ServerOptions options;
        for (size_t i = 0; i < arguments.size(); ++i)
        {
            const std::string_view name = arguments[i];
            if (name == "--check")
            {
                options.IsCheck = true;
                continue;
            }
            const std::string_view value = i + 1 < arguments.size() ? arguments[++i] : "";
            const auto end = value.data() + value.size();
            uint16_t port = 0;
            const auto read = std::from_chars(value.data(), end, port);
            if (name == "--data" && !value.empty())
                options.Data = value;
            else if (name == "--port" && read.ec == std::errc() && read.ptr == end)
                options.Port = port;
            else
                return Failure{"unknown switch, or one without its value: " + std::string(name)};
        }
        return options;
    }
}
