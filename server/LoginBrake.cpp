/*
 * Keeps two counts of wrong passwords for an address, one with the login and one under an empty
 * text for all its logins, and answers from them whether the next try is held. A further wrong one
 * starts the rest of both anew.
 */
#include "server/LoginBrake.h"

#include "common/util/StringExtensions.h"
#include "server/Uptime.h"

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        constexpr int MostForALogin = 5, MostForAll = 30;
        constexpr int Rest = 60; // seconds without a wrong password after which all are forgotten

        std::string KeyOf(const std::string& login)
        {
            // The sign in front keeps an empty login apart from the empty text that counts all
            // logins.
            return "=" + StringExtensions::ToUpper(login);
        }
    }

    int LoginBrake::Count(const Key& key) const
    {
        const auto found = failures_.find(key);
        // If the last wrong one came at second 100, the count stands through 159 and is 0 from
        // 160.
        return found == failures_.end() || found->second.Last + Rest <= Uptime::Now() ? 0 : found->second.Count;
    }

    bool LoginBrake::Holds(Network::Address from, const std::string& login, bool isKnown) const
    {
        return Count({from, KeyOf(login)}) >= MostForALogin || (!isKnown && Count({from, ""}) >= MostForAll);
    }

    void LoginBrake::OnWrong(Network::Address from, const std::string& login)
    {
        std::erase_if(failures_, [](const auto& entry) { return entry.second.Last + Rest <= Uptime::Now(); });
        for (const auto& key : {Key{from, KeyOf(login)}, Key{from, ""}})
            failures_[key] = {Count(key) + 1, Uptime::Now()};
    }
}
