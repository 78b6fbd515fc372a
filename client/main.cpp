#include <fmt/format.h>

#include "client/core/ConnectionSettings.h"
#include "client/core/PageWatch.h"
#include "client/core/RunOptions.h"
#include "client/dev/Gallery.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/Log.h"
#include "client/ui/UIController.h"
#include "common/protocol/ESubScreen.h"
#include "platform/files/Folders.h"
#include "platform/input/Input.h"
#include "platform/interface/Interface.h"
#include "platform/scenes/Scenes.h"
#include "platform/scenes/Templates.h"
#include "platform/screen/Window.h"
#include "platform/sound/SoundOutput.h"
#include "platform/time/FrameLoop.h"
#include "platform/world/World.h"

namespace
{
    using namespace Trelvane;

    // The status lines of the screen are worth reading in a terminal too; errors are there already.
    void TellStatus(const std::string& text, bool isStatus)
    {
        if (isStatus)
            Platform::EngineLog::Info(text);
    }

    int Play(const Client::RunOptions& options)
    {
        const auto window = Platform::Window::Open({"Trelvane", options.Width, options.Height, options.IsOffscreen});
        if (!window)
        {
            fmt::print(stderr, "The game cannot start: {}\n", window.Error());
            return 1;
        }

        Platform::FrameLoop loop;
        loop.SetMostFramesASecond(60);
        Platform::Input input;
        Platform::Interface interface(**window);
        Platform::World world(interface);
        std::optional<Platform::SoundOutput> sound;
        if (!(*window)->IsOffscreen())
            sound.emplace();
        Client::PageWatch watch(options);
        std::string page = "Splash";
        Client::GameEvents::OnScreenChange.Add([&](Common::ESubScreen next, Common::EScreen) { page = NameOf(next); });
        interface.OnDrawn.Add(
            [&]
            {
                if (!Client::UIController::I || Client::UIController::I->IsSettled())
                    watch.Shown(Client::Gallery::I ? "Gallery" : page, [&] { return (*window)->Read(); });
            });

        if (!options.IsGallery)
            Platform::Clone(Platform::Templates::Find("UI/Splash"));
        Platform::Scenes::Add(options.IsGallery ? "Gallery" : "Start");
        while (!loop.IsStopped())
        {
            loop.RunFrame();
            if (const auto outcome = watch.Outcome(Platform::Clock::UnscaledSeconds()))
                return *outcome;
        }
        return 0;
    }
}

int main(int count, char** arguments)
{
    const auto options = Client::RunOptions::Parse({arguments + 1, arguments + count});
    if (!options)
    {
        fmt::print(stderr, "{}\n{}", options.Error(), Client::RunOptions::Usage());
        return 2;
    }
    if (!options->Data.empty())
        Platform::Folders::SetData(options->Data);
    Client::ConnectionSettings::ServerFolder = options->Server;
    Client::Log::OnShowLog.Add(&TellStatus);
    return Play(*options);
}
