/*
 * Ties a stack to its catalogue entry: price and level are looked up by Id on each call, so only
 * Id and Count are stored.
 */
#include "common/player/goods/PlayerCollection.h"

#include "base/Records.h"
#include "common/player/goods/PlayerCollectionTypes.h"

namespace Trelvane::Common
{
    RECORDS(PlayerCollection)

    const PlayerCollectionType& PlayerCollection::Type() const
    {
        return PlayerCollectionTypes::Type(Id);
    }

    int PlayerCollection::GetCost() const
    {
        return Type().GoldCost * Count;
    }

    std::string PlayerCollection::ToString() const
    {
        return NameOf(Id) + ": " + std::to_string(Count);
    }
}
