/*
 * Free functions over the table of collection types. Those that return spans, lists or values hold
 * NOT_BUILT_VALUE, while those that return a reference hold NOT_BUILT and a constant empty object
 * to refer to.
 */
#include "common/player/PlayerCollectionTypes.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common::PlayerCollectionTypes
{
    std::span<const PlayerCollectionType> Collections()
    {
        NOT_BUILT_VALUE;
    }

    std::span<const Level> CollectionsByLevels()
    {
        NOT_BUILT_VALUE;
    }

    const PlayerCollectionType& Type(ECollection t)
    {
        NOT_BUILT;
        // Value-initialised, whatever t is. Being static it outlives the call, and being const it
        // can be shared by all callers.
        static const PlayerCollectionType none{};
        return none;
    }

    const Level& GetTaer(int level)
    {
        NOT_BUILT;
        // The same for a level: the reference stays valid after the return and does not depend on
        // the number passed in.
        static const Level none{};
        return none;
    }

    const PlayerCollectionType& GetRandom(int level)
    {
        NOT_BUILT;
        // A different object from the one in Type, although both have the same name and type, so
        // comparing addresses does not show that two results are both the empty type.
        static const PlayerCollectionType none{};
        return none;
    }

    std::vector<PlayerCollection> AllyNeeds(int form)
    {
        NOT_BUILT_VALUE;
    }

    std::vector<PlayerCollection> BuildNeeds(int form)
    {
        NOT_BUILT_VALUE;
    }

    std::vector<PlayerCollection> DronNeeds(int form)
    {
        NOT_BUILT_VALUE;
    }
}
