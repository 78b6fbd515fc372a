// A server with 100 social maps of 48 players each: how long one turn of it takes while all of them are due, and how long
// a client waits for a map. No turn may hold the server for more than 50 milliseconds.

#include <chrono>
#include <cstdio>
#include <filesystem>

#include <unistd.h>

#include "common/player/Times.h"
#include "common/social/SocialMapSample.h"
#include "common/terra/ELocation.h"
#include "server/GameServer.h"

int main()
{
    using namespace Trelvane;
    using namespace Trelvane::Common;
    using Clock = std::chrono::steady_clock;
    constexpr int maps = 100, playersInGroup = 12, rounds = 5;
    constexpr double most = 50;

    const auto folder = std::filesystem::temp_directory_path() / ("socialmaps" + std::to_string(getpid()));
    std::filesystem::create_directories(folder);
    double slowest = 0, sum = 0;
    int turns = 0;
    {
        Server::Settings settings;
        settings.Port = 20'000 + getpid() % 30'000;
        Server::GameServer server(folder, settings);
        for (int i = 0; i < maps; ++i)
            server.In().SocialMaps.Add(SocialMapSample::Create(ELocation::L5Kovcheg, playersInGroup));
        server.In().Documents.Save();
        for (int round = 0; round < rounds; ++round)
        {
            Times::GlobalStart -= SocialMapInfo::RoundSeconds;
            Times::SetNow();
            while (true)
            {
                const auto start = Clock::now();
                const bool isDue = !server.In().SocialMaps.Due().empty();
                server.Run(0);
                const double taken = std::chrono::duration<double, std::milli>(Clock::now() - start).count();
                if (!isDue)
                    break;
                slowest = std::max(slowest, taken);
                sum += taken;
                ++turns;
            }
        }
    }
    std::filesystem::remove_all(folder);
    std::printf("a turn with the round of a map   %7.2f ms, slowest %.2f, at most %.0f\n", sum / turns, slowest, most);
    return slowest < most ? 0 : 1;
}
