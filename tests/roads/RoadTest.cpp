#include "roads/RoadTest.h"

#include <cstdio>
#include <cstdlib>
#include <filesystem>

#include <sys/wait.h>
#include <unistd.h>

#include "ErrorWatch.h"
#include "base/Guid.h"
#include "client/core/server/ConnectionSettings.h"

namespace Trelvane::Roads
{
    std::string Setting::Name() const
    {
        return fmt::format("{}_{}x{}", Language, Width, Height);
    }

    bool RoadTest::Play(const Script& script)
    {
        return RunApart(script, true);
    }

    bool RoadTest::PlayWithoutServer(const Script& script)
    {
        return RunApart(script, false);
    }

    bool RoadTest::RunApart(const Script& script, bool hasServer)
    {
        ++runs_;
        std::fflush(nullptr);
        if (const auto game = ::fork(); game != 0)
        {
            int status = 1;
            ::waitpid(game, &status, 0);
            return status == 0;
        }
        // Each run has a copy of the ids that were drawn in advance: none may give them out a second time.
        for (int drawn = 0; drawn < 16; ++drawn)
            NewGuid();
        try
        {
            Run(script, hasServer);
            SettleErrors();
        }
        catch (const std::exception& error)
        {
            ADD_FAILURE() << error.what();
        }
        Server.Stop();
        std::fflush(nullptr);
        ::_exit(HasFailure());
    }

    void RoadTest::Run(const Script& script, bool hasServer)
    {
        const auto device = folder_.Path(fmt::format("device{}", device_));
        ::setenv("TRELVANE_KEYS", (device + "/keys").c_str(), 1);
        ::setenv("DBUS_SESSION_BUS_ADDRESS", "disabled:", 1); // the keyring of whoever runs the tests is not ours
        for (const auto realm : ValuesOf<Common::EServerHosts>())
            Client::ConnectionSettings::I().Servers[realm] = {.Address = Server.Address()};
        Client::ConnectionSettings::I().SilenceEnds = SilenceEnds * 1000;
        if (hasServer)
            Server.Start();

        const auto& setting = GetParam();
        const auto shots = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "../shots" / setting.Name();
        std::filesystem::create_directories(shots);
        const std::string road = testing::UnitTest::GetInstance()->current_test_info()->name();
        Newcomer player({.IsOffscreen = true,
                         .IsLobby = StartsInLobby,
                         .Width = setting.Width,
                         .Height = setting.Height,
                         .Data = DataFolder(),
                         .Language = setting.Language,
                         .Server = Server.Folder()},
                        shots / fmt::format("{}-{}", road.substr(0, road.find('/')), runs_));
        script(player);
    }
}
