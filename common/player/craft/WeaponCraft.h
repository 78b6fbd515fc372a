#pragma once

#include "base/Ref.h"
#include "common/equipment/combat/EParamType.h"

namespace Trelvane::Common
{
    enum class EBonus : int;
    enum class EWeaponStats : int;
    struct BaseWeapon;
    struct BaseWeaponType;
    struct CraftWeapon;
}

// The numbers of the weapon craft. Each module of its board tunes one stat of the weapon, and a step down there buys a
// step up elsewhere or a point of quality.
namespace Trelvane::Common::WeaponCraft
{
    constexpr int LeastProk = 79, MostProk = 85; // before tuning
    constexpr int MostSteps = 4;                 // of a module, either way
    constexpr float Step = 0.05f;                // of the stat
    constexpr int VialCost = 100;

    struct Stat
    {
        EParamType CurParam = EParamType::None;
        float Value = 0;
        bool IsIntParam = false;

        float NewParam(int steps) const; // up is better: less of weight and anomaly
    };

    Stat StatOf(EWeaponStats stat, const BaseWeapon& weapon);
    int ModulesOf(const BaseWeaponType& type);
    bool IsVial(EBonus bonus);
    bool Serves(EBonus vial, EBonus wanted);
    int ExperienceFor(int cost);

    // The weapon as the client has declared it, each number kept within what tuning can reach.
    Ref<BaseWeapon> Make(const BaseWeaponType& type, const CraftWeapon& declared);
}
