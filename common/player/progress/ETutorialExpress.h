#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // The additional hints that a player has seen, as flags.
    ENUM(ETutorialExpress, int, None, Start = 2, Achiver = 4, Loot = 8, BuildDaylik = 16, Build = 32,
         DestroyDaylik = 64, Destroy = 128, DronOrder = 256, TakeWeapon = 512, UpgradeWeapon = 1024, Mission = 2048,
         Capsule = 4096, Flag = 8192, ProgressTree = 16384, Titan = 32768, TitanStart = 65536, Armor = 131072,
         CapitanGoOut = 262144, AutoRun = 524288, Sessoin2 = 1048576, Market = 2097152, Teplica = 4194304,
         Daylik = 8388608, TitanEnd = 16777216, NewLand = 33554432, UiTitan = 67108864, UiCodex = 134217728,
         UiMap = 268435456, UiMapKovcheg = 536870912, UiOperation = 1073741824)
}
