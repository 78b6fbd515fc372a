/*
 * Keeps the device connected to a game server and logged in, and opens the first screen once the
 * server has answered. OnWake makes the client object, OnStart hooks on to its events, connects
 * and starts a login, and OnFrame lets the client work. A login is a routine that waits until
 * CurrentState is JoinedLobby. What a profile, an acceptance or a refusal then leads to depends on
 * login_, which tells the first login, a typed one and a return after a lost connection apart. The
 * realm and the login are kept in the preferences, the password in the credentials store.
 */
#include "client/core/server/ServerController.h"

#include <algorithm>

#include <fmt/format.h>
#include <unistd.h>

#include "base/Records.h"
#include "client/base/buildings/BuildingExt.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/base/buildings/BuildingList.h"
#include "client/battle/units/Person.h"
#include "client/core/Statics.h"
#include "client/core/player/FolderSave.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/ConnectionSettings.h"
#include "client/core/server/FirstAccount.h"
#include "client/core/server/GameClient.h"
#include "client/core/start/DoNotDestroyedObjects.h"
#include "client/core/start/LoadingSystem.h"
#include "client/core/start/SplashScreenController.h"
#include "client/lobby/rewards/DefeatUIController.h"
#include "client/services/AnaliticsController.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/Log.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/options/PlayerOptionsExt.h"
#include "client/ui/DisconnectController.h"
#include "client/ui/LocalText.h"
#include "client/ui/UIController.h"
#include "client/ui/UIObjects.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/Player.h"
#include "common/player/PlayerOptions.h"
#include "common/player/heroes/Character.h"
#include "common/protocol/EScreen.h"
#include "common/protocol/EServerCommand.h"
#include "common/protocol/ESubScreen.h"
#include "common/terra/BaseTerra.h"
#include "common/texts/FileResource.h"
#include "common/texts/TextLocalExt.h"
#include "platform/files/Credentials.h"
#include "platform/files/Preferences.h"
#include "platform/interface/LogViewer.h"
#include "platform/scenes/Scenes.h"
#include "platform/time/Clock.h"

namespace Trelvane::Client
{
    RECORDS(ServerController)
    RESETS(Run, ServerController::Game)

    using Network::EClientState;

    namespace
    {
        // Also serves as a mark: an account with this login is not handed to FirstAccount, and
        // GetPassword may make a new password for it.
        constexpr const char* NoLoginYet = "Log"; // the server gives the account a login of its own
        constexpr int FramesAfterSplash = 100;
        constexpr float BusySeconds = 3; // the server checks few passwords at a time

        std::string DeviceName()
        {
            // Zeroed, and filled up to one byte less than its size, so the text ends in a zero
            // even if a long name is cut off.
            char name[256] = {};
            ::gethostname(name, sizeof(name) - 1);
            return name;
        }

        // Twelve characters that nobody mixes up: the player may have to type them on another device.
        std::string NewPassword()
        {
            // 256 values of a byte over 32 signs make exactly 8 for each sign, so the remainder
            // favours none. A byte of 77 gives 77 % 32 = 13, the letter p.
            constexpr std::string_view signs = "abcdefghijkmnpqrstuvwxyz23456789";
            static_assert(signs.size() == 32, "every sign is equally likely");
            unsigned char bytes[12];
            // Without random bytes there is no password at all, rather than one that could be
            // guessed.
            if (::getentropy(bytes, sizeof(bytes)) != 0)
                throw std::runtime_error("the system has no random numbers");
            std::string password;
            for (const auto byte : bytes)
                password += signs[byte % signs.size()];
            return password;
        }

        // What the player has chosen. The developers' device goes to their own server, and shows the log.
        EServerHosts StoredRealm()
        {
            // A choice saved by ChangeRealm wins over the device's name. A number that is no
            // member of the enum, perhaps from other settings, counts as no choice.
            const auto stored = static_cast<EServerHosts>(Preferences::GetInt(ServerController::Realm));
            if (Preferences::Has(ServerController::Realm) && IsMember(stored))
                return stored;
            // An empty setting matches no device, not even one whose name could not be read.
            const auto& developer = ConnectionSettings::I().DeveloperDevice;
            if (developer.empty() || DeviceName() != developer)
                return EServerHosts::Azure;
            if (auto* log = Scenes::FindComponent<LogViewer>(true))
                log->Open();
            return EServerHosts::Develop;
        }

        // Passing false leaves login_ as it is, so the second attempt is of the same kind as the
        // first: a typed login sends typed_ again.
        Routine LogInAgain(ServerController& server)
        {
            co_await RealSeconds{BusySeconds};
            server.DoLogIn(false);
        }

        // A world whose server knows nobody in it is dead: the lobby says what is wrong, and has the fields.
        void LeaveWorld()
        {
            // OnStateChangeAction reads this too: with nobody playing, a connection lost in the
            // lobby later on brings up no message.
            PlayerModel::IsPlayer = false;
            if (UIController::I)
                UIController::I->SwitchScreen(EScreen::LobbyUI, false, ESubScreen::LobbyRegistration, true);
        }

        // The server has another land for him by now, or none was ever built in place of the one that he has left.
        bool IsWorldGone(const UIController& screens)
        {
            // In the 3d game a map whose id differs from CurrentTerra is gone, while a missing map
            // does not count as gone. Outside it, the world is gone if the outer screen is still
            // showing. PlayerModel must hold a player here.
            const auto& map = GlobalMapGenerator2::Model;
            return UIController::Game3d ? map && map->_id != PlayerModel::I->Player->CurrentTerra
                                        : screens.ActiveUI() == EScreen::OuterUI;
        }

        bool IsDead(const Link<Person>& person)
        {
            return person && person->IsDead();
        }

        // What was told on a connection that was dead already, nobody tells again.
        void TakeUpWorld()
        {
            auto* screens = UIController::I.Get();
            // This runs after a wait for loading, and by then the screens or the player may be
            // gone.
            if (!screens || !PlayerModel::IsPlayer)
                return;
            // On the outer screen there is no 3d game to close, so the lobby is opened directly.
            // Either way the hero and the buildings of the old land are left alone.
            if (IsWorldGone(*screens))
                return screens->ActiveUI() == EScreen::OuterUI
                           ? screens->SwitchScreen(EScreen::LobbyUI, false, ESubScreen::LobbyLobby, false)
                           : screens->CloseGame3d(false);
            const auto& hero = PlayerLinks::PlayerPerson;
            // With the defeat window open, his death is not sent a second time.
            if (IsDead(hero) && !UIObjects::IsActive<DefeatUIController>())
                ServerController::Game->SendPersonKill(*hero, nullptr);
            if (const auto* buildings = BuildingList::I().Model)
                for (const auto& building : buildings->Buildings)
                    if (const auto* view = BuildingExt::GetView(*building); view && IsDead(view->Person))
                        BuildingList::I().Destroy(building);
        }
    }

    // ---- its life ----

    void ServerController::OnWake()
    {
        I = this;
        timeTick_ = FrameSkiper(120);
        FolderSave::Init();
        TextLocalExt::Init(&FileResource::Load);
        LocalText::ChooseLanguage();
        PlayerOptionsExt::ApplyWithoutWorld();
        DoNotDestroyedObjects::Add(GetObject());
        // Has to exist before OnStart, which adds its handlers to it.
        Game = MakeRef<GameClient>();
    }

    void ServerController::OnStart()
    {
        if (PlayerModel::I)
            PlayerModel::I->OnUpdatePlayerProfile.Add(this, &ServerController::OnPlayerProfileEvent);
        // The handlers are in place before the connection is opened, so no answer can come too
        // early for them.
        Game->OnLogged.Add(this, &ServerController::OnLoginAccepted);
        Game->OnLoggedFailed.Add(this, &ServerController::OnLoginFailed);
        // DoConnect reads ServerHost, so it must be known before TryConnect.
        ServerHost = StoredRealm();
        TryConnect();
        DoLogIn(false);
    }

    void ServerController::OnFrame()
    {
        Game->Service(); // a failure in it is logged; what else has arrived waits for the next frame
        if (timeTick_.Frame())
            Game->SendTime();
    }

    void ServerController::OnQuit()
    {
        DisposeNetwork();
    }

    // ---- the connection ----

    void ServerController::DoConnect()
    {
        Game->OnStateChange = [this](EClientState state) { OnStateChangeAction(state); };
        // This runs again for every new connection. The event keeps its handlers, so without the
        // removal a profile of settings would be handled once more after each reconnect;
        // OnStateChange is simply overwritten.
        Game->OnUpdateDomainConfigurationEvent.Remove(this, &ServerController::OnUpdateDomainConfigurationEvent);
        Game->OnUpdateDomainConfigurationEvent.Add(this, &ServerController::OnUpdateDomainConfigurationEvent);
        Game->DoConnect(ServerHost);
    }

    void ServerController::TryConnect()
    {
        if (!Game->IsConnected())
            DoConnect();
    }

    void ServerController::OnStateChangeAction(EClientState state)
    {
        // The new state is stored first, as the waiting login routines poll it; the old one is
        // still needed to tell where the connection was lost.
        const auto before = std::exchange(CurrentState, state);
        Log::ShowLog("Network connection state:" + NameOf(state), true);
        if (state != EClientState::Disconnected)
            return;
        // The server keeps no place for who has logged out. To log in connects him again.
        const bool isNobody =
            PlayerModel::I && !PlayerModel::IsPlayer && !PlayerModel::Id().empty() && !IsTryingLogin();
        // Somebody who has logged out still has an id but IsPlayer is false, so his loss from the
        // lobby stays silent. Before the first profile the id is empty, and the message does
        // appear.
        if (before == EClientState::JoinedLobby && isNobody)
            return;
        UIObjects::Disconnect()->Show(
            [this]
            {
                // The login can be started right away, since it waits for the lobby by itself.
                DoConnect();
                DoLogIn(true);
            });
    }

    void ServerController::ChangeRealm()
    {
        // Goes round over the numbers 0, 1 and 2: 1 leads to 2, and 2 to (2 + 1) % 3 = 0.
        ChangeRealm(static_cast<EServerHosts>((ToNumber(ServerHost) + 1) % 3));
    }

    // The message about the lost connection leads to the new server.
    void ServerController::ChangeRealm(EServerHosts host)
    {
        // The old connection is closed while ServerHost still names its server. Nothing connects
        // here; the next DoConnect picks up the new host, and StoredRealm finds it at the next
        // start.
        DisposeNetwork();
        ServerHost = host;
        Preferences::SetInt(Realm, ToNumber(host));
        Preferences::Save();
    }

    void ServerController::DisposeNetwork()
    {
        if (!Game)
            return Log::ShowLog("Error in Disposing network! Game is null", true);
        // Nothing to stop, or it is stopping already. ChangeRealm still stores its choice after
        // this.
        if (!Game->IsConnected() || Game->State() == EClientState::Disconnecting)
            return Log::ShowLog("Cannot stop network thread", true);
        Log::ShowLog("Stop network thread", true);
        // Game itself is kept, as DoConnect uses the same object again.
        Game->Disconnect();
        Game->StopThread();
    }

    // ---- the login ----

    // Who was not in yet when the connection was lost goes on with the same login.
    void ServerController::DoLogIn(bool reconnect)
    {
        // A player who was in has None here and becomes Back. A typed login that was cut off stays
        // Typed, so its own name and password are sent again.
        if (reconnect && login_ == ELogin::None)
            login_ = ELogin::Back;
        // An older routine may still be waiting for the lobby or for a full server. Left running,
        // it would send a second login.
        sending_.Stop();
        sending_ = Run(LogInWhenReady());
    }

    Routine ServerController::LogInWhenReady()
    {
        while (CurrentState != EClientState::JoinedLobby)
            co_await EndOfFrame();
        // Typed data is sent from typed_ because it is not stored until the server accepts it.
        // Otherwise the stored account is used, which the getters create on a new device.
        if (IsTryingLogin())
            Game->SendLogin(typed_.Login, typed_.Password);
        else
            Game->SendLogin(GetLogin(), GetPassword());
        (IsComingBack() ? GameEvents::OnAccountReconnect : GameEvents::OnAccountLogin)();
    }

    void ServerController::DoLogIn(const std::string& login, const std::string& pass)
    {
        // Has to happen before the new login is accepted, while GetPassword still gives the
        // password of the present account.
        if (const auto present = GetLogin(); login != present && present != NoLoginYet)
            FirstAccount::Keep({present, GetPassword()});
        typed_ = {login, pass};
        login_ = ELogin::Typed;
        DoLogIn(false);
        if (UIController::I)
            UIController::I->CloseGame3d(false);
    }

    // Profiles come at other times, too. The lobby itself shows that of a typed login.
    void ServerController::OnPlayerProfileEvent()
    {
        switch (login_)
        {
        // The account's login is stored because the server may have replaced the placeholder.
        // StartGame then sets login_ to None, so a later profile does not open the first screen
        // again.
        case ELogin::First:
            Game->SendTime();
            SaveUserId(PlayerModel::Id());
            SaveLogin(PlayerModel::I->Player->Account.Login);
            if (const auto& login = PlayerModel::I->Player->Account.Login; login != NoLoginYet)
                FirstAccount::Keep({login, GetPassword()});
            return StartGame(EAutoLogin::StartGame);
        case ELogin::Back: return ReconnectOnPlayerProfileEvent();
        case ELogin::None:
        case ELogin::Typed: return;
        }
    }

    // The profile has come before this answer. Its login counts: the server may have issued it just now.
    void ServerController::OnLoginAccepted()
    {
        // Cleared here and not earlier: the profile comes first, and ReconnectOnPlayerProfileEvent
        // still has to read it.
        DisconnectController::IsReplaced = false;
        // The kind is reset in any case, but only a typed login brings a password to store.
        if (std::exchange(login_, ELogin::None) == ELogin::Typed)
            SaveLogin(PlayerModel::I->Player->Account.Login, typed_.Password);
    }

    void ServerController::OnLoginFailed(EErrorCode code)
    {
        // Returns before login_ is reset, so the next attempt keeps its kind. The wait is held in
        // sending_, where a login typed in the meantime stops it.
        if (code == EErrorCode::ServerFull)
        {
            sending_ = Run(LogInAgain(*this));
            return;
        }
        // A refused typed login changes nothing in storage, so the former account is used at the
        // next start. A refused first login still opens the game, in the lobby.
        switch (std::exchange(login_, ELogin::None))
        {
        case ELogin::First:
            Log::Error("OnLoginFailed: " + NameOf(code), EColor::Server);
            return StartGame(EAutoLogin::No);
        case ELogin::Back:
            if (PlayerModel::IsPlayer)
                LeaveWorld();
            return;
        case ELogin::None:
        case ELogin::Typed: return;
        }
    }

    void ServerController::DoChangeLogIn(const std::string& login, const std::string& pass)
    {
        // Not held in sending_, so a later DoLogIn does not stop it. The event below is raised at
        // once, even if the request is still waiting for the lobby.
        Run(ChangeLoginWhenReady(login, pass));
        GameEvents::OnAccountChange();
    }

    // The texts are taken by value because the routine outlives the call: references could point
    // to strings that are gone by the time the lobby is joined.
    Routine ServerController::ChangeLoginWhenReady(std::string login, std::string pass)
    {
        while (CurrentState != EClientState::JoinedLobby)
            co_await EndOfFrame();
        Game->SendChangeLogin(login, pass);
    }

    // The screens stay as they are: only the server has to hear again who plays, and where.
    void ServerController::ReconnectOnPlayerProfileEvent()
    {
        const auto& heroes = PlayerModel::I->Player->Characters;
        if (std::ranges::find(heroes, PlayerModel::I->Character) == heroes.end())
            return; // he has none yet
        // The hero goes first, as the status and the bonus that follow are about him.
        Game->SendSelectCharacter(PlayerModel::I->Character->Name);
        // His land has gone on without this device: the lobby loads it anew.
        if (DisconnectController::IsReplaced && UIController::I && UIController::I->ActiveUI() != EScreen::LobbyUI)
            return UIController::I->SwitchScreen(EScreen::LobbyUI, true, ESubScreen::LobbyRegistration, false);
        if (UIController::I)
            Game->SendGameStatus(UIController::I->ActiveUI(), UIController::I->PageBelowHints());
        const bool isOnLand = UIPlayController::I && !IsWorldGone(*UIController::I);
        if (isOnLand) // its clock goes on, and perhaps it has not begun yet
            Game->SendAddBonus(EServerCommand::GameStart);
        Game->SendTime();
        // During loading the world is not complete, and TakeUpWorld would judge a land that is
        // still being replaced.
        When([] { return !LoadingSystem::I; }, [] { TakeUpWorld(); });
    }

    void ServerController::OnUpdateDomainConfigurationEvent(const DomainConfiguration& data)
    {
        Config = data;
        Log::ShowLog(fmt::format("{}> OnUpdateDomainConfigurationEvent", Clock::UnscaledSeconds()), true);
    }

    // ---- the start of the game ----

    void ServerController::StartGame(EAutoLogin login)
    {
        login_ = ELogin::None;
        Run(OpenFirstScreen(login));
    }

    Routine ServerController::OpenFirstScreen(EAutoLogin login)
    {
        // Frames count only once the video has ended: the right side of the && is not reached
        // before that. From then on the hundredth check leaves the loop.
        for (int left = FramesAfterSplash;; co_await NextFrame())
            if (SplashScreenController::IsVideoEnded && --left == 0)
                break;
        if (!UIController::I)
            co_return;
        const auto& model = PlayerModel::I;
        // The order matters. After a refused login the first test fails and the model is not
        // touched, and SelectLastCharacter is not called without characters. It also selects the
        // hero, even if the lobby is opened below.
        const bool canPlay = login == EAutoLogin::StartGame && !model->Player->Characters.empty() &&
                             model->SelectLastCharacter() && model->Player->Currencies.IsHasLife() &&
                             !model->Player->CurrentTerra.empty(); // else he has to choose a location
        if (canPlay && !StartsInLobby && PlayerOptions::I().AutoLogin != EAutoLogin::Login)
            UIController::I->SwitchScreen(EScreen::OuterUI, false, ESubScreen::OuterNormal, true);
        else
            UIController::I->SwitchScreen(EScreen::LobbyUI, false, ESubScreen::LobbyRegistration, true);
    }

    // ---- what the device remembers ----

    void ServerController::SaveLogin(const std::string& login, const std::string& pass)
    {
        // The login is removed and saved before the new one is written. A stop in between leaves
        // no login beside the new password, instead of the former account's.
        Platform::Credentials::Write(Password, pass);
        Preferences::Delete(Login); // another game may have stored its own there since: the password's counts
        Preferences::Save();
        SaveLogin(login);
    }

    void ServerController::SaveLogin(const std::string& login)
    {
        Preferences::SetText(Login, login);
        Preferences::Save();
    }

    void ServerController::SaveUserId(const std::string& id)
    {
        Preferences::SetText(UserId, id);
        Preferences::Save();
    }

    std::string ServerController::GetUserId()
    {
        return Preferences::GetText(UserId);
    }

    std::string ServerController::GetLogin()
    {
        // Reading also writes: on a new device the placeholder is stored by the first call.
        return GetSetString(Login, NoLoginYet);
    }

    std::string ServerController::GetPassword()
    {
        // An empty entry counts as none.
        if (auto stored = Platform::Credentials::Read(Password); stored && !stored->empty())
            return *stored;
        if (GetLogin() != NoLoginYet) // the keyring is locked: a new one would take the place of his account's
            return "";
        // Stored before it is handed out, so that the next call finds the same password for the
        // account the server is about to make.
        auto made = NewPassword();
        Platform::Credentials::Write(Password, made);
        return made;
    }

    std::string ServerController::GetSetString(const std::string& path, const std::string& defaultToSet)
    {
        auto stored = Preferences::GetText(path);
        // Blanks alone count as nothing and are replaced by the default. A text with blanks around
        // it is returned as it is, untrimmed.
        if (stored.find_first_not_of(" \t\r\n") != stored.npos)
            return stored;
        Preferences::SetText(path, defaultToSet);
        Preferences::Save();
        return defaultToSet;
    }

    void ServerController::AmplitudeEvent(const std::string& eventName, const std::map<std::string, std::string>& props)
    {
        // The map hands its entries over sorted by name, and no name occurs twice.
        AnaliticsController::Values values;
        for (const auto& [name, value] : props)
            values.push_back({name, value});
        AnaliticsController::Tell(eventName, values);
    }
}
