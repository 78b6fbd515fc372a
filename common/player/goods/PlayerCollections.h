#pragma once

#include <span>
#include <string>
#include <vector>

#include "common/player/goods/PlayerCollection.h"

namespace Trelvane::Common
{
    struct PlayerBuildings;

    // The collections that a player holds, with room for so many of each level. Pointers and references into the
    // list hold until something is added.
    struct PlayerCollections
    {
        int Bonus = 0; // more room for the lowest levels, from storage buildings
        std::vector<PlayerCollection> Collections;

        FIELDS(Bonus, Collections)

        int GetLevelLimit(int lvl) const;
        void UpdateLimit(const PlayerBuildings& buildings);

        std::vector<PlayerCollection> GetCollectionsByLevel(int level) const;
        int GetCollectionsByLevelCount(int lvl) const;
        PlayerCollection* GetCollection(ECollection id);
        const PlayerCollection* GetCollection(ECollection id) const
        {
            return const_cast<PlayerCollections*>(this)->GetCollection(id);
        }
        int GetCollectionCount(ECollection id) const;
        int CountAll() const;
        int CountAllCost() const;

        // What does not fit into the level is lost, unless overLimit.
        PlayerCollection& AddCollection(ECollection id, int quantity, bool overLimit = false);
        PlayerCollection& AddCollection(const PlayerCollection& c) { return AddCollection(c.Id, c.Count); }
        bool IsOverLimit(ECollection collection, int add) const;

        // How many of a kind can be melted from what is held.
        int GetMeltCollectionLimit(ECollection id) const;
        int GetAddingCollectionCount(const PlayerCollectionType& colType) const;

        // Takes what melting costs; the caller adds the result. False, and nothing taken, when something lacks.
        bool TryMeltCollection(const PlayerCollection& data);
        bool TryMeltCollection(std::span<const PlayerCollection> needs, int count);

        // Takes over a record from the server; answers by how much the count has changed.
        int Change(const PlayerCollection& c);

        std::string ToString() const;
    };
}
