#include "server/ServerOptions.h"

#include <charconv>
#include <string_view>

namespace Trelvane::Server
{
    const char* ServerOptions::Usage()
    {
        return "usage: trelvane-server [switches]\n"
               "  --data DIR  where accounts, keys and settings lie (server-data)\n"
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
