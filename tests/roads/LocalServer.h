#pragma once

#include <functional>
#include <string>
#include <vector>

#include "ServerProcess.h"

namespace Trelvane::Common
{
    struct Player;
}

namespace Trelvane::Server
{
    class Profile;
    struct Settings;
    struct World;
}

namespace Trelvane::Roads
{
    // A server whose stores can be looked into and changed while it is stopped.
    class LocalServer : public ServerProcess
    {
    public:
        using ServerProcess::ServerProcess;

        // What its owner decides; from its next start on.
        void Set(const std::function<void(Server::Settings&)>& change) const;
        void AddDeveloper(const std::string& login) const;
        int CountPlayers() const;
        std::string IssuedLogin() const; // of an account that it has made for a device
        std::vector<std::string> IssuedLogins() const;
        Common::Player Stored(const std::string& login) const;
        void Change(const std::string& login, const std::function<void(Common::Player&)>& change) const;
        void ChangeWorld(const std::function<void(Server::World&)>& change) const;
        void ChangeProfile(const std::string& login, const std::function<void(Server::Profile&)>& change) const;
    };
}
