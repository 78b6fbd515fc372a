#pragma once

#include "base/Flags.h"

namespace Trelvane::Common
{
    // Groups of fighters. A fighter belongs to several at once; some members are unions of others.
    ENUM(EPersonTarget, int, None, Player, Flag = 8, Capsula = 16, Turret = 32, Wall = 64, Economy = 128,
         Transmitter = 256, Humanoid = 2048, HumanoidAll, Mutant = 4096, Ghost = 8192, Predator = 10240, Demon = 16384,
         Dragon = 32768, Conductor = 65536, Monster = 131072, Eater = 262144, Acrid = 524288, Giant = 1048576,
         Mehanizm = 2097152, Transmorph = 4194304, Parasite = 8388608, Cursed = 16777216, Boss = 33554432,
         Dron = 67108864, Animal = 134217728, Quest = -2147483648, Building = 248, Mob = 4192256)

    FLAGS(EPersonTarget)
}
