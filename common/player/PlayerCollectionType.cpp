/*
 * Const queries on PlayerCollectionType about what it needs, as counts, lists and text; each body
 * is NOT_BUILT_VALUE alone, so no amounts are set here.
 */
#include "common/player/PlayerCollectionType.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    int PlayerCollectionType::GetNeededCount(ECollection c) const
    {
        NOT_BUILT_VALUE;
    }

    std::vector<PlayerCollection> PlayerCollectionType::Needs() const
    {
        NOT_BUILT_VALUE;
    }

    std::vector<PlayerCollection> PlayerCollectionType::Needs1Level() const
    {
        NOT_BUILT_VALUE;
    }

    std::string PlayerCollectionType::NeedsInfo() const
    {
        NOT_BUILT_VALUE;
    }

    std::string PlayerCollectionType::ToString() const
    {
        NOT_BUILT_VALUE;
    }
}
