/*
 * Defines the methods of ServerController: plain ones for connection, login and life cycle, and
 * two coroutines that hand their caller a Routine.
 */
#include "client/core/ServerController.h"

#include "client/core/GameClient.h"

#include "base/NotBuilt.h"

namespace Trelvane::Client
{
    void ServerController::DoConnect()
    {
        NOT_BUILT;
    }

    void ServerController::TryConnect()
    {
        NOT_BUILT;
    }

    void ServerController::DoLogIn(bool reconnect)
    {
        NOT_BUILT;
    }

    void ServerController::DoLogIn(const std::string& login, const std::string& pass)
    {
        NOT_BUILT;
    }

    void ServerController::DoChangeLogIn(const std::string& login, const std::string& pass)
    {
        NOT_BUILT;
    }

    void ServerController::ChangeRealm()
    {
        NOT_BUILT;
    }

    void ServerController::ChangeRealm(Common::EServerHosts host)
    {
        NOT_BUILT;
    }

    void ServerController::DisposeNetwork()
    {
        NOT_BUILT;
    }

    void ServerController::SaveLogin(const std::string& login, const std::string& pass)
    {
        NOT_BUILT;
    }

    void ServerController::SaveLogin(const std::string& login)
    {
        NOT_BUILT;
    }

    void ServerController::SaveUserId(const std::string& id)
    {
        NOT_BUILT;
    }

    std::string ServerController::GetUserId()
    {
        NOT_BUILT_VALUE;
    }

    std::string ServerController::GetLogin()
    {
        NOT_BUILT_VALUE;
    }

    std::string ServerController::GetPassword()
    {
        NOT_BUILT_VALUE;
    }

    std::string ServerController::GetSetString(const std::string& path, const std::string& defaultToSet)
    {
        NOT_BUILT_VALUE;
    }

    void ServerController::AmplitudeEvent(const std::string& eventName, const std::map<std::string, std::string>& props)
    {
        NOT_BUILT;
    }

    void ServerController::StartGame(EAutoLogin login)
    {
        NOT_BUILT;
    }

    void ServerController::OnWake()
    {
        NOT_BUILT;
    }

    void ServerController::OnStart()
    {
        NOT_BUILT;
    }

    void ServerController::OnFrame()
    {
        NOT_BUILT;
    }

    void ServerController::OnDestroy()
    {
        NOT_BUILT;
    }

    void ServerController::OnQuit()
    {
        NOT_BUILT;
    }

    void ServerController::OnStateChangeAction(Network::EClientState state)
    {
        NOT_BUILT;
    }

    void ServerController::OnPlayerProfileEvent()
    {
        NOT_BUILT;
    }

    void ServerController::ReconnectOnPlayerProfileEvent()
    {
        NOT_BUILT;
    }

    void ServerController::OnLoginFailed(Common::EErrorCode code)
    {
        NOT_BUILT;
    }

    void ServerController::OnUpdateDomainConfigurationEvent(const Common::DomainConfiguration& data)
    {
        NOT_BUILT;
    }

    // The parameter comes by value, so the coroutine holds its own copy in its frame. A reference
    // could point to an argument that is gone by the time a suspended coroutine goes on.
    Platform::Routine ServerController::LogInWhenReady(bool reconnect)
    {
        NOT_BUILT;
        // A co_return makes the whole body a coroutine, whether or not it is reached; without one
        // the function would have to return a finished Routine itself. For the same reason no
        // plain return may stand in this body.
        co_return;
    }

    // Like LogInWhenReady, this takes its argument by value, so the choice of login stays valid
    // across a suspension.
    Platform::Routine ServerController::OpenFirstScreen(EAutoLogin login)
    {
        NOT_BUILT;
        // Keeps this a coroutine even if the body awaits nothing.
        co_return;
    }
}
