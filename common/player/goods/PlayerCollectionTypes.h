#pragma once

#include <span>
#include <vector>

#include "common/player/goods/PlayerCollectionType.h"

// The catalogue of collections.
namespace Trelvane::Common::PlayerCollectionTypes
{
    using Level = std::vector<const PlayerCollectionType*>;

    std::span<const PlayerCollectionType> Collections(); // by ECollection
    std::span<const Level> CollectionsByLevels();

    const PlayerCollectionType& Type(ECollection t); // throws for what is no collection
    const Level& GetTaer(int level);
    const PlayerCollectionType& GetRandom(int level);

    // What melting an ally, a building or a drone of a form costs.
    std::vector<PlayerCollection> AllyNeeds(int form);
    std::vector<PlayerCollection> BuildNeeds(int form);
    std::vector<PlayerCollection> DronNeeds(int form);
}
