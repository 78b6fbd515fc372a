// A server with 100 social maps of 48 players each, all of which are due at the same time: what the round of one map
// costs. No turn may hold the server for more than 50 milliseconds.

#include <cstdio>
#include <ctime>
#include <filesystem>

#include <unistd.h>

#include "common/player/Times.h"
#include "common/social/map/SocialMapSample.h"
#include "common/terra/ELocation.h"
#include "server/GameServer.h"

int main()
{
    using namespace Trelvane;
    using namespace Trelvane::Common;
    constexpr int maps = 100, playersInGroup = 12, rounds = 5;
    constexpr double most = 50;

    const auto folder = std::filesystem::temp_directory_path() / ("socialmaps" + std::to_string(getpid()));
    std::filesystem::create_directories(folder);
    double slowest = 0, sum = 0;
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
                const auto start = std::clock(); // of the processor: a busy machine does not change it much
                const bool isDue = !server.In().SocialMaps.Due().empty();
                server.Run(0);
                const double taken = 1000.0 * static_cast<double>(std::clock() - start) / CLOCKS_PER_SEC;
                if (!isDue)
                    break;
                slowest = std::max(slowest, taken);
                sum += taken;
            }
        }
    }
    std::filesystem::remove_all(folder);
    std::printf("the round of a map %.2f ms, the slowest turn %.2f of %.0f\n", sum / (maps * rounds), slowest, most);
    return slowest < most ? 0 : 1;
}
