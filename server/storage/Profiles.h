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

        Profiles(Database& database, Documents& documents);

        Ref<Profile> Add(const Ref<Common::Player>& player); // a new player
        Ref<Profile> Get(const std::string& id);             // none for an unknown id

        // Stores what was changed outside of a request: by a test or a tool.
        void Save(Profile& profile);

        // The rows under which players who have a hero are listed; `name` narrows them to names that contain it.
        std::vector<Common::ChatUserResult> List(EOrder order, const std::string& name, int skip, int count);
        std::optional<Common::ChatUserResult> Row(const std::string& id);
        int Count(); // all players
        bool IsNickTaken(const std::string& nick, const std::string& byOtherThan);

        void SaveRow(Common::Player& player); // whenever he was stored

    private:
        Ref<Profile> Open(const std::string& id);
        void IndexNames(const std::string& player, const std::string& names);
        void IndexAllNames();

        Database& database_;
        Documents& documents_;
        std::unordered_map<std::string, std::weak_ptr<Profile>> held_;
    };
}
