/*
 * Settles where the server keeps its data and what its command line asks for. Parse starts from
 * options that already hold the default folder, and the switches write over them, so --data wins
 * over the environment.
 */
#include "server/ServerOptions.h"

#include <cstdlib>

#include "base/Switches.h"

namespace Trelvane::Server
{
    namespace
    {
        // Beside what the game keeps on this machine, so that the client finds the key.
        std::string DefaultFolder()
        {
            const auto variable = [](const char* name) -> std::string
            {
                // getenv gives null for an unset variable, from which no string may be made; unset
                // and empty ones are thus treated alike below.
                const char* value = std::getenv(name);
                return value ? value : "";
            };
            // The first variable that is set decides. TRELVANE_DATA=/a gives /a/server, while
            // XDG_DATA_HOME=/b gives /b/trelvane/server, because that folder is shared with other
            // programs.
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
        // The folder named here is the one used when neither of the two variables is set.
        return "usage: trelvane-server [switches]\n"
               "  --data DIR  where accounts, keys and settings are kept (~/.local/share/trelvane/server)\n"
               "  --port N    the port to listen on (the one in the settings, or 5055)\n"
               "  --seed N    the random seed, to repeat a run: each run prints its own\n"
               "  --check     exit with 0 if a server already answers there, with 1 if none does\n";
    }

    Result<ServerOptions> ServerOptions::Parse(std::span<char*> arguments)
    {
        ServerOptions options;
        // The switches are read straight into the members, and those not given keep their
        // defaults. An empty text means success; any other becomes the Failure, and the options
        // are dropped.
        auto fault = ReadSwitches(arguments, {{"--data", options.Data},
                                              {"--port", options.Port},
                                              {"--seed", options.Seed},
                                              {"--check", options.IsCheck}});
        return fault.empty() ? Result(std::move(options)) : Failure{std::move(fault)};
    }
}
