#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>

#include "base/Result.h"

namespace Trelvane::Server
{
    // What the command line asks of the server.
    struct ServerOptions
    {
        std::string Data;             // the folder of the settings, the keys and the database
        std::optional<uint16_t> Port; // instead of the one in the settings
        std::optional<uint64_t> Seed; // of all chance; another each time when none is given
        bool IsCheck = false;         // only tell whether a server answers there already

        ServerOptions();

        static const char* Usage();
        static Result<ServerOptions> Parse(std::span<char*> arguments);
    };
}
