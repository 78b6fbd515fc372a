#include <csignal>

#include <fmt/format.h>

#include "base/RunSeed.h"
#include "client/Names.h"
#include "client/battle/spawning/SpawnSystem.h"
#include "client/core/server/PageWatch.h"
#include "client/core/server/ServerController.h"
#include "client/core/start/Application.h"
#include "client/core/start/RunOptions.h"
#include "client/dev/Gallery.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/Log.h"
#include "client/ui/UIController.h"
#include "common/protocol/ESubScreen.h"
#include "platform/files/EngineLog.h"
#include "platform/files/Folders.h"
#include "platform/scenes/Scenes.h"
#include "platform/services/Notifications.h"

namespace
{
    using namespace Trelvane;

    // The status lines of the screen are worth reading in a terminal too; errors are there already.
    void TellStatus(const std::string& text, bool isStatus)
    {
        if (isStatus)
            Platform::EngineLog::Info(text);
    }

    // As after Ctrl+C, which the window takes for its end: what the present fight has earned is still sent. Who has
    // started the game with nohup plays on.
    void EndWithTheTerminal()
    {
        if (std::signal(SIGHUP, SIG_IGN) != SIG_IGN)
            std::signal(SIGHUP, [](int) { std::raise(SIGTERM); });
    }

    int Play(const Client::RunOptions& options)
    {
        if (options.Seed)
            RunSeed::Set(*options.Seed);
        Platform::EngineLog::Info(fmt::format("seed {}", RunSeed::Value()));
        Client::PageWatch watch(options); // it and the page outlive the game, which still tells of pages as it closes
        std::string page = "Splash";
        const auto opened = Client::Application::Open(options);
        if (!opened)
        {
            fmt::print(stderr, "The game cannot start: {}\n", opened.Error());
            return 1;
        }

        auto& game = **opened;
        if (game.Window->IsOffscreen() && !options.IsOffscreen)
        {
            fmt::print(stderr, "The game cannot start: there is no display (--offscreen plays without one)\n");
            return 1;
        }
        EndWithTheTerminal();
        Client::GameEvents::OnScreenChange.Add([&](Common::ESubScreen next, Common::EScreen) { page = NameOf(next); });
        game.Interface.OnDrawn.Add(
            [&]
            {
                if (!Client::UIController::I || Client::UIController::I->IsSettled())
                    watch.Shown(Client::Gallery::I ? "Gallery" : page, [&] { return game.Window->Read(); });
            });

        if (options.IsGallery)
            Platform::Scenes::Add("Gallery");
        else
            game.StartGame();
        while (!game.Loop.IsStopped())
        {
            game.Loop.RunFrame();
            if (const auto outcome = watch.Outcome(Platform::Clock::UnscaledSeconds()))
                return *outcome;
        }
        // Who closes the game right after a victory finds its prizes at his return.
        if (Client::SpawnSystem::I && Client::ServerController::Game)
            Client::SpawnSystem::I->SendAllResults();
        return 0;
    }
}

int main(int count, char** arguments)
{
    using Platform::Notifications;
    if (count == 3 && std::string_view(arguments[1]) == Notifications::StaySwitch)
    {
        Platform::Folders::SetData(arguments[2]);
        Notifications::StayBehind();
        return 0;
    }
    const auto options = Client::RunOptions::Parse({arguments + 1, arguments + count});
    if (!options)
    {
        fmt::print(stderr, "{}\n{}", options.Error(), Client::RunOptions::Usage());
        return 2;
    }
    Client::Log::OnShowLog.Add(&TellStatus);
    const int outcome = Play(*options);
    if (!options->IsOffscreen)
        Notifications::LeaveWatch();
    return outcome;
}
