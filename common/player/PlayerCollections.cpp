/*
 * Method definitions for PlayerCollections: limits, counts, adding and melting. The bodies are the
 * NOT_BUILT markers and name no field; AddCollection also has a static record, because it returns
 * a reference.
 */
#include "common/player/PlayerCollections.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    int PlayerCollections::GetLevelLimit(int lvl) const
    {
        NOT_BUILT_VALUE;
    }

    void PlayerCollections::UpdateLimit(const PlayerBuildings& buildings)
    {
        NOT_BUILT;
    }

    std::vector<PlayerCollection> PlayerCollections::GetCollectionsByLevel(int level) const
    {
        NOT_BUILT_VALUE;
    }

    int PlayerCollections::GetCollectionsByLevelCount(int lvl) const
    {
        NOT_BUILT_VALUE;
    }

    PlayerCollection* PlayerCollections::GetCollection(ECollection id)
    {
        NOT_BUILT_VALUE;
    }

    int PlayerCollections::GetCollectionCount(ECollection id) const
    {
        NOT_BUILT_VALUE;
    }

    int PlayerCollections::CountAll() const
    {
        NOT_BUILT_VALUE;
    }

    int PlayerCollections::CountAllCost() const
    {
        NOT_BUILT_VALUE;
    }

    PlayerCollection& PlayerCollections::AddCollection(ECollection id, int quantity, bool overLimit)
    {
        NOT_BUILT;
        // One record for all calls, not an entry of this player's collections. It ignores id,
        // quantity and overLimit, and it is not const, so a change made through the reference
        // shows up in later calls for other players too.
        static PlayerCollection none{};
        return none;
    }

    bool PlayerCollections::IsOverLimit(ECollection collection, int add) const
    {
        NOT_BUILT_VALUE;
    }

    int PlayerCollections::GetMeltCollectionLimit(ECollection id) const
    {
        NOT_BUILT_VALUE;
    }

    int PlayerCollections::GetAddingCollectionCount(const PlayerCollectionType& colType) const
    {
        NOT_BUILT_VALUE;
    }

    bool PlayerCollections::TryMeltCollection(const PlayerCollection& data)
    {
        NOT_BUILT_VALUE;
    }

    bool PlayerCollections::TryMeltCollection(std::span<const PlayerCollection> needs, int count)
    {
        NOT_BUILT_VALUE;
    }

    int PlayerCollections::Change(const PlayerCollection& c)
    {
        NOT_BUILT_VALUE;
    }

    std::string PlayerCollections::ToString() const
    {
        NOT_BUILT_VALUE;
    }
}
