/*
 * Compares two offers by what they give and ask; an offer lacking either side equals nothing, not
 * even itself.
 */
#include "common/social/SocialExchange.h"

#include "base/Records.h"
#include "common/player/goods/AnyItem.h"

namespace Trelvane::Common
{
    RECORDS(SocialExchange)

    bool SocialExchange::IsEqual(const SocialExchange& other) const
    {
        return From && To && other.From && other.To && From->IsEqual(*other.From) && To->IsEqual(*other.To);
    }
}
