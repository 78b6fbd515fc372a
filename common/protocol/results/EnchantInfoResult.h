/*
 * Reports on an enchantment: whether it succeeded, with a discount and craft level in percent and
 * a crash chance.
 */
#pragma once

#include "base/Fields.h"

namespace Trelvane::Common
{
    struct EnchantInfoResult
    {
        bool Success = false;
        int DiscountInPercents = 0;
        int CraftLevelInPercents = 0;
        int CrashChanceResult = 0;

        FIELDS(Success, DiscountInPercents, CraftLevelInPercents, CrashChanceResult)
    };
}
