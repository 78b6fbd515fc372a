#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // Why money moved.
    ENUM(ECurrencySource, int, None, Buy, War, Loot, Shop, Craft, Dialog, Box, Build, Destroy, Trigger, Daylik, Auction,
         Hero, Universal, ChangeCurrency, LootToGold, Reverse, Tutor, TutorLoot)
}
