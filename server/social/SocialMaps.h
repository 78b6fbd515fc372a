#pragma once

#include <set>
#include <string>
#include <unordered_map>
#include <vector>

#include "common/social/map/SocialMapInfo.h"
#include "server/storage/Documents.h"

namespace Trelvane::Server
{
    // One social map. The ways of its monsters follow from the layout and are not stored with it.
    class StoredSocialMap : public Document
    {
    public:
        StoredSocialMap(Documents& store, const std::string& owner, const std::string& name);

        const Ref<Common::SocialMapInfo>& Peek(); // for looking; none for an unknown map
        Common::SocialMapInfo& Edit();
        void Replace(Ref<Common::SocialMapInfo> map);

    private:
        bool IsLoaded() const override { return isLoaded_; }
        Bytes Write(size_t row) override;
        void Forget() override;

        Ref<Common::SocialMapInfo> map_;
        bool isLoaded_ = false;
    };

    // The social maps, which players share, and who looks at which. Times are global seconds.
    class SocialMaps
    {
    public:
        SocialMaps(Database& database, Documents& documents);

        Ref<StoredSocialMap> Get(const std::string& id); // none for an unknown one
        Ref<StoredSocialMap> Add(const Ref<Common::SocialMapInfo>& map);
        std::vector<std::string> Of(Common::ELocation hub); // the oldest first

        // The next map whose round is due, or an empty text. Rounds that the server has missed are not made up for.
        std::string Due();
        void SetPlayed(const std::string& id);

        void Watch(const std::string& player, const std::string& map) { watching_[player] = map; }
        void Unwatch(const std::string& player) { watching_.erase(player); }
        bool IsWatching(const std::string& player, const std::string& map) const;

        // All who watch see a map at most once a second. What has changed since waits for the next one.
        bool MayShow(const std::string& map);
        std::string TakeUnseen(); // one whose second has come, or an empty text

    private:
        std::string NextId();

        Database& database_;
        Documents& documents_;
        std::unordered_map<std::string, Ref<StoredSocialMap>> held_;
        std::unordered_map<std::string, std::string> watching_; // map by player
        std::unordered_map<std::string, int> shown_;            // the global second, by map
        std::set<std::string> unseen_;
        int checked_ = 0; // until this round nothing is due
    };
}
