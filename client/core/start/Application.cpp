#include "client/core/start/Application.h"

#include "client/core/Dock.h"
#include "client/core/server/ConnectionSettings.h"
#include "client/core/server/ServerController.h"
#include "client/dev/scenes/TestScenes.h"
#include "client/ui/LocalText.h"
#include "client/ui/windows/SettingsWindow.h"
#include "platform/files/Folders.h"
#include "platform/interface/TextInput.h"
#include "platform/scenes/Scenes.h"
#include "platform/scenes/Templates.h"

namespace Trelvane::Client
{
    Result<std::unique_ptr<Application>> Application::Open(const RunOptions& options, float fixedFrame)
    {
        if (!options.Data.empty())
            Folders::SetData(options.Data);
        ConnectionSettings::ServerFolder = options.Server;
        LocalText::LanguageOfRun = options.Language;
        ServerController::StartsInLobby = options.IsLobby;
        auto window = Platform::Window::Open({"Trelvane", options.Width, options.Height, options.IsOffscreen});
        if (!window)
            return Failure{window.Error()};
        return std::make_unique<Application>(std::move(*window), fixedFrame);
    }

    Application::Application(std::unique_ptr<Platform::Window> window, float fixedFrame)
        : Window(std::move(window)), Loop(fixedFrame), Interface(*Window), World(Interface)
    {
        Loop.SetMostFramesASecond(60);
        if (!Window->IsOffscreen())
            Sound.emplace();
    }

    static Routine FollowEscape()
    {
        for (;; co_await NextFrame())
            if (Input::WentUp(EKey::Escape) && Dock::I && !TextInput::Active() &&
                Dock::I->AdminCanvas->IsActive()) // else a developer has hidden all pages, and calls them back
                SettingsWindow::OpenOrClose();
    }

    void Application::StartGame()
    {
        FrameLoop::Hub().Run(FollowEscape());
        Clone(Platform::Templates::Find("UI/Splash"));
        TestScenes::SetOrder();
        Scenes::Add("Start");
    }
}
