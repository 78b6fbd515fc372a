/*
 * Defines the factory ProgressDamage, with NOT_BUILT_VALUE as its body.
 */
#include "client/battle/PersonBuff.h"

#include "base/NotBuilt.h"

namespace Trelvane::Client
{
    Ref<PersonBuff> PersonBuff::ProgressDamage(float, float)
    {
        NOT_BUILT_VALUE;
    }
}
