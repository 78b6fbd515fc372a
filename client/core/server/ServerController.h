#pragma once

#include <map>
#include <string>

#include "base/Enum.h"
#include "base/Ref.h"
#include "common/player/DomainConfiguration.h"
#include "common/player/PlayerOptions.h"
#include "common/protocol/EServerHosts.h"
#include "common/timers/FrameSkiper.h"
#include "platform/network/Codes.h"
#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    enum class EErrorCode : int16_t;
}

namespace Trelvane::Client
{
    class GameClient;

    // Owns the connection and the login: finds the server, logs in with what this device remembers, starts the game
    // once the profile is there, and comes back after a lost connection.
    struct ServerController : Component
    {
        // Where the device remembers the account.
        static constexpr const char* Login = "TRKL38";
        static constexpr const char* Password = "TRKP39"; // among the credentials
        static constexpr const char* UserId = "UserId";
        static constexpr const char* Realm = "Realm";

        static inline bool StartsInLobby = false; // asked for on the command line
        static inline Link<ServerController> I;
        static inline Ref<GameClient> Game; // the one client, from OnWake on

        Network::EClientState CurrentState = Network::EClientState::Disconnected;
        DomainConfiguration Config; // empty until the server sends it
        EServerHosts ServerHost{};

        FIELDS_AFTER(Component)

        void DoConnect();
        void TryConnect(); // unless it is connected

        void DoLogIn(bool reconnect); // once in the lobby of the server
        void DoLogIn(const std::string& login,
                     const std::string& pass); // as another player; stored once the server accepts it
        void DoChangeLogIn(const std::string& login, const std::string& pass);

        // Each until it is answered.
        bool IsTryingLogin() const { return login_ == ELogin::Typed; }
        bool IsComingBack() const { return login_ == ELogin::Back; }

        void ChangeRealm(); // the next of the first three
        void ChangeRealm(EServerHosts host);
        static void DisposeNetwork();

        static void SaveLogin(const std::string& login, const std::string& pass);
        static void SaveLogin(const std::string& login);
        static void SaveUserId(const std::string& id);
        static std::string GetUserId();
        static std::string GetLogin();    // made up at the first login
        static std::string GetPassword(); // the same
        static std::string GetSetString(const std::string& path, const std::string& defaultToSet);

        static void AmplitudeEvent(const std::string& eventName, const std::map<std::string, std::string>& props = {});

        void StartGame(EAutoLogin login); // ends the login; the first screen follows the splash

        void OnWake() override;
        void OnStart() override;
        void OnFrame() override;
        void OnQuit() override;

    private:
        // The login that is under way. It ends with its answer; the first one with its profile, which comes before
        // that.
        enum class ELogin
        {
            None,
            First, // the game starts after it
            Typed,
            Back // of who was in when the connection was lost
        };

        void OnStateChangeAction(Network::EClientState state);
        void OnPlayerProfileEvent();
        void ReconnectOnPlayerProfileEvent();
        void OnLoginAccepted();
        void OnLoginFailed(EErrorCode code);
        void OnUpdateDomainConfigurationEvent(const DomainConfiguration& data);
        Routine LogInWhenReady();
        Routine ChangeLoginWhenReady(std::string login, std::string pass);
        Routine OpenFirstScreen(EAutoLogin login);

        struct Credentials
        {
            std::string Login, Password;
        };

        ELogin login_ = ELogin::First;
        Credentials typed_;
        FrameSkiper timeTick_;
        RoutineLink sending_; // waits for the lobby
    };
}
