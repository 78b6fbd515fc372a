#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // Materials. The digit in a name is the level: those of a level are melted from the one below.
    ENUM(ECollection, int, None, T1Ether, T1Poison, T1Radiance, T1Energon, T1TechDust, T1ProtoBlood, T2Altheorum,
         T2ArmoGel, T2Satellite, T2CloneBlend, T2Goods, T2Spice, T3Graviorum, T3ZeroLocator, T3FieryFlower, T3KillDust,
         T3Powder, T3Tomb, T4Charter, T4ChronoEngine, T4Dominant, T4SnakeTrail, T4Negator, T4StasisField, T5AimCompass,
         T5ArcSeed, T5Intpest, T5Lector, T5Pearl, T5CyberVirus, T6Treasure, T6GlamuronScroll, T6RodOfDistrust,
         T6BinaryKey, T6Cloak, T6Gin, End)
}
