/*
 * A plain pair of id and count that serves both as a held stack and as one ingredient of a melting
 * recipe.
 */
#pragma once

#include <string>

#include "base/Fields.h"
#include "common/player/goods/ECollection.h"

namespace Trelvane::Common
{
    struct PlayerCollectionType;

    // How many of one collection the player holds.
    struct PlayerCollection
    {
        ECollection Id = ECollection::None;
        int Count = 0;

        FIELDS(Id, Count)

        const PlayerCollectionType& Type() const;
        int GetCost() const;
        std::string ToString() const;
    };
}
