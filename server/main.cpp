#include <csignal>

#include <fmt/format.h>

#include "platform/network/Client.h"
#include "platform/network/Server.h"
#include "server/ServerOptions.h"

namespace
{
    using namespace Trelvane;

    volatile std::sig_atomic_t isAskedToStop = 0;

    // Answers the connection itself; what the game asks for is refused.
    class Host : public Network::Server
    {
    public:
        explicit Host(const Trelvane::Server::ServerOptions& options)
            : Server(options.Address + ":" + std::to_string(options.Port), Network::ServerKeys::New())
        {
        }

    protected:
        bool IsWelcome(const Network::Table&) override { return true; }
        void OnLeft(PeerId) override {}
        void OnRequest(PeerId peer, const Network::Message& request) override
        {
            Reply(peer, request.Code, -2, "not built yet", {});
        }
    };

    int Serve(const Server::ServerOptions& options)
    {
        Host host(options);
        std::signal(SIGTERM, [](int) { isAskedToStop = 1; });
        std::signal(SIGINT, [](int) { isAskedToStop = 1; });
        fmt::print("listening at {}:{}\n", options.Address, options.Port);
        std::fflush(stdout);
        while (!isAskedToStop)
            host.Service(100);
        return 0;
    }
}

int main(int count, char** arguments)
try
{
    const auto options = Server::ServerOptions::Parse({arguments + 1, arguments + count});
    if (!options)
    {
        fmt::print(stderr, "{}\n{}", options.Error(), Server::ServerOptions::Usage());
        return 2;
    }
    if (options->IsCheck)
        return Network::Answers(options->Address + ":" + std::to_string(options->Port), 500) ? 0 : 1;
    return Serve(*options);
}
catch (const std::exception& error)
{
    fmt::print(stderr, "{}\n", error.what());
    return 1;
}
