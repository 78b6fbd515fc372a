#pragma once

#include <cstdint>
#include <span>
#include <string>

#include "base/Result.h"

namespace Trelvane::Server
{
    // What the command line asks of the server.
    struct ServerOptions
    {
        std::string Address = "127.0.0.1"; // this machine only
        uint16_t Port = 5055;
        bool IsCheck = false; // only tell whether a server answers there already

        static const char* Usage();
        static Result<ServerOptions> Parse(std::span<char*> arguments);
    };
}
