#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // What the player owns and pays with. From Trofey on, the special ones.
    ENUM(ECurrency, int, None = -1, Gold, Crystal, Life = 5, Drons, DronYellow, DronRed, DronBlue, Time = 23,
         Trofey = 25, Like, LifeSocial, Power, Keys, CyberKeys, SecretFire, SoulShard, CyberCube, BossHeart,
         MemorySphere, ChaosTrigger, ChaosComplect, ChaosSpecAttack, ChaosEnergy, ChaosAbility, ChaosRing, BossKeys,
         Flag, Silver, hero2, hero4, hero6)
}
