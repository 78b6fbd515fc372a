/*
 * Works on the stores in the server's folder directly. Nearly every call opens a World of its own
 * and drops it at the end, so nothing is remembered between calls and each reads what is stored by
 * then. Settings go another way, through server.conf. What a callback changes is stored only after
 * it has returned.
 */
#include "roads/LocalServer.h"

#include <fstream>

#include "common/player/Player.h"
#include "common/player/Times.h"
#include "server/Settings.h"
#include "server/World.h"

namespace Trelvane::Roads
{
    namespace
    {
        // The login leads to an account, and the account to the profile. An unknown login throws,
        // so callers need not test for it.
        Ref<Server::Profile> ProfileOf(Server::World& world, const std::string& login)
        {
            const auto account = world.Accounts.Find(login);
            if (!account)
                throw std::runtime_error("the server knows no " + login);
            return world.Profiles.Get(account->Player);
        }
    }

    void LocalServer::Set(const std::function<void(Server::Settings&)>& change) const
    {
        // The file is read, changed and written again as a whole. The stream is a temporary, so it
        // is closed before the function returns.
        const auto file = Folder() + "/server.conf";
        auto settings = *Server::Settings::Load(file);
        change(settings);
        std::ofstream(file) << settings.ToText();
    }

    void LocalServer::AddDeveloper(const std::string& login) const
    {
        Set([&login](Server::Settings& settings) { settings.Developers.push_back(login); });
    }

    int LocalServer::CountPlayers() const
    {
        return Server::World(Folder(), {}).Profiles.Count();
    }

    std::string LocalServer::IssuedLogin() const
    {
        // Empty when there is none. Of several it is the first row, and the query names no order.
        const auto all = IssuedLogins();
        return all.empty() ? "" : all.front();
    }

    std::vector<std::string> LocalServer::IssuedLogins() const
    {
        Server::World world(Folder(), {});
        std::vector<std::string> logins;
        // Logins with an @ in them are left out.
        auto rows = world.Database.Select("SELECT login FROM accounts WHERE login NOT LIKE '%@%'");
        while (rows.Next())
            logins.push_back(rows.Text(0));
        return logins;
    }

    Common::Player LocalServer::Stored(const std::string& login) const
    {
        Server::World world(Folder(), {});
        // A copy, since the world that it was read from ends with this function.
        return *ProfileOf(world, login)->Player;
    }

    void LocalServer::Change(const std::string& login, const std::function<void(Common::Player&)>& change) const
    {
        ChangeProfile(login, [&change](Server::Profile& profile) { change(*profile.Player); });
    }

    void LocalServer::ChangeWorld(const std::function<void(Server::World&)>& change) const
    {
        Server::World world(Folder(), {});
        change(world);
        // Only the saving runs inside the transaction, and the documents are told of it only after
        // the commit. An exception from the callback comes before all this and leaves nothing
        // saved.
        Server::Database::Transaction transaction(world.Database);
        world.Documents.Save();
        transaction.Commit();
        world.Documents.OnCommitted();
    }

    void LocalServer::ChangeProfile(const std::string& login, const std::function<void(Server::Profile&)>& change) const
    {
        Common::Times::SetNow(); // what is planned must not lie in the past
        Server::World world(Folder(), {});
        const auto profile = ProfileOf(world, login);
        // If the callback throws, Save is not reached and the stored profile stays as it was.
        change(*profile);
        world.Profiles.Save(*profile);
    }
}
