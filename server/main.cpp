#include <csignal>

#include <fmt/format.h>

#include "platform/network/Listener.h"
#include "server/ServerOptions.h"

namespace
{
    using namespace Trelvane;

    volatile std::sig_atomic_t isAskedToStop = 0;

    int Serve(const Server::ServerOptions& options)
    {
        const auto listener = Network::Listener::Open(options.Address, options.Port);
        if (!listener)
        {
            fmt::print(stderr, "{}\n", listener.Error());
            return 1;
        }
        std::signal(SIGTERM, [](int) { isAskedToStop = 1; });
        std::signal(SIGINT, [](int) { isAskedToStop = 1; });
        fmt::print("listening at {}:{}\n", options.Address, options.Port);
        std::fflush(stdout);
        while (!isAskedToStop)
            (*listener)->Service(100);
        return 0;
    }
}

int main(int count, char** arguments)
{
    const auto options = Server::ServerOptions::Parse({arguments + 1, arguments + count});
    if (!options)
    {
        fmt::print(stderr, "{}\n{}", options.Error(), Server::ServerOptions::Usage());
        return 2;
    }
    if (options->IsCheck)
        return Network::Answers(options->Address, options->Port, 500) ? 0 : 1;
    return Serve(*options);
}
