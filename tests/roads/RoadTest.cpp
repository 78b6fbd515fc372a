/*
 * Runs every game and every registration of a road in a forked process and brings back only
 * whether it succeeded. Play, PlayWithoutServer and MakeAccount all pass through RunApart, which
 * prepares keys, addresses and server in the child, calls the given work and ends the child with
 * its result. What a run changes in memory is lost with it, so an account reaches a later run only
 * through what is stored on disk. MakeAccount therefore has to come before a Play that needs its
 * account.
 */
#include "roads/RoadTest.h"

#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <thread>

#include <sys/wait.h>
#include <unistd.h>

#include "ErrorWatch.h"
#include "base/Guid.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/ConnectionSettings.h"
#include "client/core/server/ServerController.h"
#include "client/ui/LocalText.h"
#include "common/equipment/abilities/EHeroClass.h"
#include "common/player/Player.h"
#include "common/player/heroes/HeroTypeData.h"
#include "platform/files/EngineLog.h"
#include "platform/files/Folders.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Roads
{
    std::string Setting::Name() const
    {
        // Also serves as a folder name for pictures: "en", 1280 and 720 give "en_1280x720".
        return fmt::format("{}_{}x{}", Language, Width, Height);
    }

    // True only if the script ran to its end without a failed check. Failures are recorded in the
    // child alone, so the caller has to test the result.
    bool RoadTest::Play(const Script& script)
    {
        return RunApart([&] { PlayGame(script); });
    }

    bool RoadTest::PlayWithoutServer(const Script& script)
    {
        return RunApart([&] { PlayGame(script); }, false);
    }

    // Throws instead of returning false, because the steps after it have nothing to work with. An
    // empty name makes an account without a hero.
    void RoadTest::MakeAccount(const std::string& hero)
    {
        if (!RunApart([&] { Register(hero); }))
            throw std::runtime_error("no account was made");
    }

    bool RoadTest::RunApart(const std::function<void()>& run, bool hasServer)
    {
        // Counted before the fork, so the parent keeps the number. Counted in the child, it would
        // start again each time and later pictures would overwrite earlier ones.
        ++runs_;
        // Text still in the buffers would be copied into the child and printed twice.
        std::fflush(nullptr);
        if (const auto game = ::fork(); game != 0)
        {
            // A run that crashes also leaves a status other than 0 and counts as failed.
            int status = 1;
            ::waitpid(game, &status, 0);
            return status == 0;
        }
        // Each run has a copy of the ids that were drawn in advance: none may give them out a second time.
        for (int drawn = 0; drawn < 16; ++drawn)
            NewGuid();
        // An exception must not leave this function in the child, or the child would carry on with
        // the remaining tests beside its parent.
        try
        {
            // Runs with the same device number share their keys; another number is a different
            // device to the game.
            const auto keys = folder_.Path(fmt::format("device{}/keys", device_));
            ::setenv("TRELVANE_KEYS", keys.c_str(), 1);
            ::setenv("DBUS_SESSION_BUS_ADDRESS", "disabled:", 1); // the keyring of whoever runs the tests is not ours
            // Whichever realm the client picks, it ends up at this test's own server.
            for (const auto realm : ValuesOf<Common::EServerHosts>())
                Client::ConnectionSettings::I().Servers[realm] = {.Address = Server.Address()};
            Client::ConnectionSettings::I().SilenceEnds = SilenceEnds * 1000;
            if (hasServer)
                Server.Start();
            run();
            SettleErrors();
        }
        catch (const std::exception& error)
        {
            ADD_FAILURE() << error.what();
        }
        Server.Stop();
        // The hard exit below flushes nothing, so failure messages would be lost without this. It
        // also skips destructors, leaving what the parent still uses alone.
        std::fflush(nullptr);
        ::_exit(HasFailure());
    }

    void RoadTest::Register(const std::string& hero)
    {
        using Client::PlayerModel;
        constexpr auto patience = std::chrono::seconds(150);

        Platform::EngineLog::SetMost(Platform::ELogLevel::Error);
        Platform::Folders::SetData(DataFolder());
        Client::ConnectionSettings::ServerFolder = Server.Folder();
        Client::LocalText::LanguageOfRun = GetParam().Language;
        Platform::FrameLoop loop(0.0001F); // the game does not get as far as its first screen
        // One deadline for both waits: if the account takes 100 seconds, 50 are left for the hero.
        const auto end = std::chrono::steady_clock::now() + patience;
        const auto await = [&](const std::function<bool()>& test)
        {
            for (; !test(); loop.RunFrame())
                if (std::chrono::steady_clock::now() > end)
                    throw std::runtime_error("waited in vain for the account");
                else
                    std::this_thread::sleep_for(std::chrono::milliseconds(2));
        };

        auto& game = Platform::Object::Create("Game");
        game.AddComponent<Client::ServerController>();
        game.AddComponent<PlayerModel>();
        await([] { return PlayerModel::IsPlayer; });
        if (hero.empty())
            return;
        const auto kind = Common::HeroTypeData::Heroes().front().Hero;
        PlayerModel::I->CreateCharacter(hero, kind, Common::EHeroClass::Warrior, {});
        // The hero has to come back from the server before the process may end.
        await([] { return !PlayerModel::I->Player->Characters.empty(); });
    }

    void RoadTest::PlayGame(const Script& script)
    {
        const auto& setting = GetParam();
        // Pictures go beside the program's folder, in one folder for each setting.
        const auto shots = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "../shots" / setting.Name();
        std::filesystem::create_directories(shots);
        // A parameterised test is called "Name/0"; the part from the slash on is cut, so the
        // second run gives "Name-2".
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
