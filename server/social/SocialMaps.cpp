/*
 * Keeps the shared social maps as documents, with an SQL table beside them that tells which maps
 * belong to a hub and which have a round to play. Get opens a map's document, holds it and lets
 * Peek load it; Edit and Replace mark its only row for writing. Due and SetPlayed work in turn:
 * Due may name the same map again until SetPlayed has entered the current round for it.
 */
#include "server/social/SocialMaps.h"

#include <stdexcept>

#include "common/player/Times.h"
#include "common/social/actions/SocialRound.h"
#include "common/social/actions/SocialWork.h"
#include "common/social/map/SocialMapBuildingBiom.h"

namespace Trelvane::Server
{
    using namespace Common;

    StoredSocialMap::StoredSocialMap(Documents& store, const std::string& owner, const std::string& name)
        : Document(store, owner, {name})
    {
    }

    const Ref<SocialMapInfo>& StoredSocialMap::Peek()
    {
        if (isLoaded_)
            return map_;
        // An unknown map gives null and still counts as loaded, so its row is not read again until
        // Forget.
        map_ = ReadRow<SocialMapInfo>(0);
        if (map_)
        {
            // Write leaves the ways out, so they are built anew at each load.
            map_->LoadWayOfMonster();
            SocialWork::SortTasks(*map_);
        }
        isLoaded_ = true;
        OnLoaded();
        return map_;
    }

    SocialMapInfo& StoredSocialMap::Edit()
    {
        if (!Peek())
            throw std::logic_error("there is no such social map");
        Mark(0);
        return *map_;
    }

    void StoredSocialMap::Replace(Ref<SocialMapInfo> map)
    {
        map_ = std::move(map);
        isLoaded_ = true;
        Mark(0);
    }

    Bytes StoredSocialMap::Write(size_t)
    {
        if (!map_)
            return {};
        // The ways are out only while the map is turned into bytes; the map stays in use and needs
        // them back.
        auto ways = std::exchange(map_->WayOfMonsters, {});
        auto bytes = Serialization::ToBson(*map_);
        map_->WayOfMonsters = std::move(ways);
        return bytes;
    }

    void StoredSocialMap::Forget()
    {
        map_ = nullptr;
        isLoaded_ = false;
    }

    SocialMaps::SocialMaps(Database& database, Documents& documents) : database_(database), documents_(documents)
    {
        database_.Execute("CREATE TABLE IF NOT EXISTS socialMaps("
                          "  map TEXT PRIMARY KEY, hub INT, start INT, round INT) WITHOUT ROWID;"
                          "CREATE INDEX IF NOT EXISTS socialMapsByHub ON socialMaps(hub, start);"
                          "CREATE INDEX IF NOT EXISTS socialMapsByRound ON socialMaps(round);");
    }

    Ref<StoredSocialMap> SocialMaps::Get(const std::string& id)
    {
        if (id.empty())
            return nullptr;
        auto& held = held_[id];
        if (!held)
            held = documents_.Open<StoredSocialMap>(id, "socialMap");
        if (held->Peek())
            return held;
        // A miss is not kept. The reference held dangles after this line.
        held_.erase(id);
        return nullptr;
    }

    // Its players see the id as the name of their chat. No map is ever deleted.
    std::string SocialMaps::NextId()
    {
        // Counting works because rows are only added: 41 maps give the id 42. With a row removed,
        // the next id could be one in use.
        auto row = database_.Select("SELECT COUNT(*) FROM socialMaps");
        row.Next();
        return std::to_string(row.Number(0) + 1);
    }

    Ref<StoredSocialMap> SocialMaps::Add(const Ref<SocialMapInfo>& map)
    {
        map->_id = NextId();
        // The current round is entered as played, so a new map is first due when the round number
        // has risen.
        database_.Write("INSERT INTO socialMaps VALUES(?, ?, ?, ?)", map->_id, ToNumber(map->Location), map->Start,
                        SocialRound::NumberOf(Times::Now));
        auto stored = documents_.Open<StoredSocialMap>(map->_id, "socialMap");
        stored->Replace(map);
        return held_[map->_id] = stored;
    }

    std::vector<std::string> SocialMaps::Of(ELocation hub)
    {
        std::vector<std::string> ids;
        for (auto rows = database_.Select("SELECT map FROM socialMaps WHERE hub = ? ORDER BY start", ToNumber(hub));
             rows.Next();)
            ids.push_back(rows.Text(0));
        return ids;
    }

    std::string SocialMaps::Due()
    {
        const int round = SocialRound::NumberOf(Times::Now);
        // Once a search has found nothing, the rest of the round needs no query: Add and SetPlayed
        // both enter the current round.
        if (checked_ == round)
            return {};
        auto row = database_.Select("SELECT map FROM socialMaps WHERE round < ? LIMIT 1", round);
        if (row.Next())
            return row.Text(0);
        checked_ = round;
        return {};
    }

    void SocialMaps::SetPlayed(const std::string& id)
    {
        // A map left at round 7 goes straight to 10 in round 10, so it is played once and not
        // three times.
        database_.Write("UPDATE socialMaps SET round = ? WHERE map = ?", SocialRound::NumberOf(Times::Now), id);
    }

    bool SocialMaps::IsWatching(const std::string& player, const std::string& map) const
    {
        const auto found = watching_.find(player);
        return found != watching_.end() && found->second == map;
    }

    bool SocialMaps::MayShow(const std::string& map)
    {
        // A map not shown before starts at second 0, so its first call gives true. Another call in
        // the same second gives false, and the map waits in unseen_.
        if (std::exchange(shown_[map], Times::Now) != Times::Now)
            return true;
        unseen_.insert(map);
        return false;
    }

    std::string SocialMaps::TakeUnseen()
    {
        const auto due = std::ranges::find_if(unseen_, [&](const auto& map) { return shown_[map] != Times::Now; });
        return due == unseen_.end() ? "" : std::move(unseen_.extract(due).value());
    }
}
