#pragma once

#include <functional>
#include <optional>
#include <string>
#include <unordered_map>
#include <vector>

#include "common/protocol/results/ChatUserResult.h"
#include "server/Profile.h"
#include "server/storage/Database.h"

namespace Trelvane::Server
{
    // The stored profiles. One that somebody holds is the same object for everybody.
    class Profiles
    {
    public:
        // How a list of players is ordered.
        enum class EOrder
        {
            Power,
            Level,
            Rank
        };

        explicit Profiles(Database& database);

        Ref<Profile> Add(const Ref<Common::Player>& player); // a new player; Save stores him
        Ref<Profile> Get(const std::string& id);             // none for an unknown id

        // Writes what has changed, inside the caller's transaction.
        void Save(Profile& profile);

        // Takes back what has changed since the last Save. A profile that was never saved stays.
        void Restore(Profile& profile);
        void Reload(Profile& profile); // the same, after a transaction has failed in which it may have been saved

        // The rows under which players who have a hero are listed; `name` narrows them to names that contain it.
        std::vector<Common::ChatUserResult> List(EOrder order, const std::string& name, int skip, int count);
        std::optional<Common::ChatUserResult> Row(const std::string& id);
        int Count(); // all players
        bool IsNickTaken(const std::string& nick, const std::string& byOtherThan);

    private:
        void Load(Profile& profile, const std::string& id);
        void SaveRow(Profile& profile);

        Database& database_;
        std::unordered_map<std::string, std::weak_ptr<Profile>> held_;
    };
}
