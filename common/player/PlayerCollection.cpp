/*
 * Cost and text form of PlayerCollection, both with NOT_BUILT_VALUE as the whole body.
 */
#include "common/player/PlayerCollection.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    int PlayerCollection::GetCost() const
    {
        NOT_BUILT_VALUE;
    }

    std::string PlayerCollection::ToString() const
    {
        NOT_BUILT_VALUE;
    }
}
