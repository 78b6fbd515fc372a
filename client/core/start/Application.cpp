#include "client/core/start/Application.h"

#include "client/core/Dock.h"
#include "client/core/server/ConnectionSettings.h"
#include "client/core/server/ServerController.h"
#include "client/dev/scenes/TestScenes.h"
#include "client/heroes/creation/CharacterCreationHeroCreateControler.h"
#include "client/heroes/creation/ProgressToArmorControler.h"
#include "client/heroes/growth/ChangeLeagueController.h"
#include "client/lobby/CharacterCreationController.h"
#include "client/lobby/RegistrationController.h"
#include "client/ui/LocalText.h"
#include "client/ui/MessageBox.h"
#include "client/ui/windows/SettingsWindow.h"
#include "platform/files/Folders.h"
#include "platform/interface/TextInput.h"
#include "platform/scenes/Scenes.h"
#include "platform/scenes/Templates.h"

namespace Trelvane::Client
{
    // Whoever has miswritten his friends' server there would play alone on his own, and not know it.
    static std::string FaultOfConnection()
    {
        const auto file = Resources::Find("Connection", ConnectionSettings::Ending);
        if (!file)
            return "assets/Connection.data is absent";
        std::string fault; // the first of those that the log tells
        const decltype(EngineLog::OnLine)::Handler listener = [&](ELogLevel level, const std::string& line)
        {
            if (level == ELogLevel::Error && fault.empty())
                fault = "assets/" + line;
        };
        EngineLog::OnLine.Add(listener);
        const auto settings = ConnectionSettings::Load(*file);
        EngineLog::OnLine.Remove(listener);
        return settings ? fault : "assets/Connection.data: " + settings.Error();
    }

    Result<std::unique_ptr<Application>> Application::Open(const RunOptions& options, float fixedFrame)
    {
        if (auto fault = FaultOfConnection(); !fault.empty())
            return Failure{std::move(fault)};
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

    // What lies over the lobby's account and hero is left first.
    static bool LeaveLobbyPage()
    {
        const auto isShown = [](const auto& page) { return page && page->IsActive(); };
        if (isShown(RegistrationController::I) && RegistrationController::I->RealmWindow->IsActive())
            RegistrationController::I->RealmWindow->SetActive(false);
        else if (isShown(ChangeLeagueController::I))
            ChangeLeagueController::I->Leave();
        else if (isShown(CharacterCreationController::I) &&
                 isShown(CharacterCreationController::I->HeroCreateControler) &&
                 CharacterCreationController::I->HeroCreateControler->InfoPanelBig->IsActive())
            CharacterCreationController::I->HeroCreateControler->OnMoreBackButtonClick();
        else if (isShown(CharacterCreationController::I) && isShown(CharacterCreationController::I->ProgressToArmor) &&
                 CharacterCreationController::I->ProgressToArmor->FullView->IsActive())
            CharacterCreationController::I->ProgressToArmor->SwichView(false);
        else if (isShown(CharacterCreationController::I) && isShown(CharacterCreationController::I->CloseButton))
            CharacterCreationController::I->OnClickBackButton();
        else
            return false;
        return true;
    }

    static void Escape()
    {
        if (!Dock::I || !Dock::I->AdminCanvas->IsActive()) // a developer has hidden all pages, and calls them back
            return;
        if (MessageBox::IsShown())
            MessageBox::I().OnCancelClick();
        else if (SettingsWindow::IsOpen() || !LeaveLobbyPage())
            SettingsWindow::OpenOrClose();
    }

    // A press that ends the writing in a text field does nothing else.
    static Routine FollowEscape()
    {
        for (bool wasWriting = false, endsWriting = false;; co_await NextFrame())
        {
            if (Input::WentDown(EKey::Escape))
                endsWriting = wasWriting;
            wasWriting = TextInput::Active();
            if (Input::WentUp(EKey::Escape) && !endsWriting)
                Escape();
        }
    }

    void Application::StartGame()
    {
        FrameLoop::Hub().Run(FollowEscape());
        Clone(Templates::Find("UI/Splash"));
        TestScenes::SetOrder();
        Scenes::Add("Start");
    }
}
