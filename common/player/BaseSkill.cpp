/*
 * Defines BaseSkill::ToString, with NOT_BUILT_VALUE as its whole body.
 */
#include "common/player/BaseSkill.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    std::string BaseSkill::ToString() const
    {
        NOT_BUILT_VALUE;
    }
}
