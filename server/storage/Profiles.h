#pragma once

#include <functional>
#include <limits>
#include <optional>
#include <string>
#include <unordered_map>
#include <vector>

#include "common/protocol/people/ERatingOrder.h"
#include "common/protocol/results/ChatUserResult.h"
#include "common/terra/ELocation.h"
#include "server/Profile.h"
#include "server/storage/Database.h"
#include "server/storage/EContest.h"

namespace Trelvane::Server
{
    // Of heroes. A player without one stands below all of them.
    struct LevelRange
    {
        int Least = 0;
        int Most = std::numeric_limits<int>::max();
    };

    // The stored profiles. One that somebody holds is the same object for everybody.
    class Profiles
    {
    public:
        Profiles(Database& database, Documents& documents);

        Ref<Profile> Add(const Ref<Common::Player>& player); // a new player
        Ref<Profile> Get(const std::string& id);             // none for an unknown id

        // Stores what was changed outside of a request: by a test or a tool.
        void Save(Profile& profile);

        // The rows under which players who have a hero are listed, the best first; `name` narrows them to names that
        // contain it. Each has its value of that order.
        std::vector<Common::ChatUserResult> List(Common::ERatingOrder order, const std::string& name, int skip,
                                                 int count, const LevelRange& levels = {});
        std::optional<Common::ChatUserResult> Row(const std::string& id);
        std::optional<Common::ChatUserResult> Row(const std::string& id, Common::ERatingOrder order);
        int PlaceOf(const std::string& id, Common::ERatingOrder order, const LevelRange& levels); // from 1

        // The same by a contest: only who has won something in it, and for a location only who is there. Without places
        // of its own a location is one place.
        std::vector<Common::ChatUserResult> ListBest(EContest contest, Common::ELocation where, int skip, int count);
        int PlaceOf(const std::string& id, EContest contest, int value, Common::ELocation where); // 0 without a value
        void EndContest(EContest contest);                                                        // all begin anew

        static int PowerOnLand(const Common::Player& player); // of his heroes, the strongest while he holds his land
        static bool HasName(const Common::ChatUserResult& row, const std::string& name); // as List looks for it
        int Count();                                                                     // all players
        bool IsNickTaken(const std::string& nick, const std::string& byOtherThan);

        void SaveRow(Common::Player& player); // whenever he was stored

    private:
        Ref<Profile> Open(const std::string& id);
        void SaveRatings(Common::Player& player);
        void IndexNames(const std::string& player, const std::string& names);
        void IndexAllNames();

        Database& database_;
        Documents& documents_;
        std::unordered_map<std::string, std::weak_ptr<Profile>> held_;
    };
}
