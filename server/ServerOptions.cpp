#include "server/ServerOptions.h"

#include <charconv>
#include <string_view>

namespace Trelvane::Server
{
    const char* ServerOptions::Usage()
    {
        return "usage: trelvane-server [switches]\n"
               "  --port N   the port to listen at (5055)\n"
               "  --check    end with 0 if a server answers there already, with 1 if none does\n";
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
            const auto port = std::from_chars(value.data(), end, options.Port);
            if (name != "--port" || port.ec != std::errc() || port.ptr != end)
                return Failure{"unknown switch, or one without its value: " + std::string(name)};
        }
        return options;
    }
}
