/*
 * Holds the text forms of LootboxInfo and Lootget, both with NOT_BUILT_VALUE as the body.
 */
#include "common/player/LootboxInfo.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    std::string LootboxInfo::ToString() const
    {
        NOT_BUILT_VALUE;
    }

    std::string Lootget::ToString() const
    {
        NOT_BUILT_VALUE;
    }
}
