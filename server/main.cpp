/*
 * Reads the options and server.conf from the data folder, then either checks whether a running
 * server answers or serves until it is told to stop. A port among the options wins over the one in
 * the file. The exit code is 0 after an ordinary stop or an answered check, 1 for a check without
 * an answer or an exception, and 2 for options or settings that cannot be used. Messages for these
 * failures go to stderr, while the running server writes to its log.
 */
#include <csignal>
#include <filesystem>

#include <fmt/format.h>

#include "base/RunSeed.h"
#include "common/player/DomainConfiguration.h"
#include "common/protocol/Serialization.h"
#include "common/texts/FileResource.h"
#include "common/texts/TextLocalExt.h"
#include "common/util/CLog.h"
#include "platform/network/Client.h"
#include "server/GameServer.h"
#include "server/Log.h"
#include "server/ServerOptions.h"

namespace
{
    using namespace Trelvane;

    // A signal handler may interrupt the program anywhere, and a volatile sig_atomic_t is a type
    // that it may set portably.
    volatile std::sig_atomic_t isAskedToStop = 0;

    int Serve(const std::string& folder, const Server::Settings& settings)
    {
        Common::CLog::OnError.Add([](const std::string& text, Common::EColor) { Server::Log::Write("! " + text); });
        Common::CLog::OnWarning.Add([](const std::string& text, Common::EColor) { Server::Log::Write("? " + text); });
        Common::TextLocalExt::Init(&Common::FileResource::Load);
        // The tables that go out with each login: else the first one would let everybody wait for them.
        Common::Serialization::ToBsonA(Common::DomainConfiguration::Create());
        Server::GameServer server(folder, settings);
        // The handlers only set the flag, and the loop sees it once the current Run returns. So
        // Serve ends by returning, which runs the destructor of the server; the default action of
        // these signals would skip it.
        std::signal(SIGTERM, [](int) { isAskedToStop = 1; });
        std::signal(SIGINT, [](int) { isAskedToStop = 1; });
        Server::Log::Write(fmt::format("listening at {}:{}, data in {}, seed {}", settings.Address, settings.Port,
                                       folder, RunSeed::Value()));
        while (!isAskedToStop)
            server.Run(50);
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
    std::filesystem::create_directories(options->Data);
    auto settings = Server::Settings::Load(options->Data + "/server.conf");
    if (!settings)
    {
        fmt::print(stderr, "{}\n", settings.Error());
        return 2;
    }
    settings->Port = options->Port.value_or(settings->Port);
    if (options->IsCheck) // from all addresses it answers with the one that it was asked by
    {
        // The two arms differ in type, so the result is a temporary string, which the reference
        // keeps alive to the end of the block.
        const auto& address = settings->Address == "0.0.0.0" ? "127.0.0.1" : settings->Address;
        return Network::Answers(fmt::format("{}:{}", address, settings->Port), 500) ? 0 : 1;
    }
    if (options->Seed)
        RunSeed::Set(*options->Seed);
    return Serve(options->Data, *settings);
}
catch (const std::exception& error)
{
    fmt::print(stderr, "{}\n", error.what());
    return 1;
}
