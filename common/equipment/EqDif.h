#pragma once

#include <vector>

#include "common/equipment/BaseArmor.h"
#include "common/equipment/EquipmentDopParam.h"
#include "common/equipment/weapons/BaseWeaponType.h"

namespace Trelvane::Common
{
    // The figures of one item, or the differences between two, for the comparison on the hero screens.
    struct EqDif
    {
        float Anomality = 0;
        int Weight = 0;
        float AttackSpeed = 0;
        int AttackAngle = 0;
        int Durability = 0;
        int TotalDurability = 0;
        int Energy = 0;
        float BaseDamage = 0;
        int Sharpening = 0;
        float MiliDamage = 0;
        float RangeDamage = 0;
        int AttackArea = 0;
        float AttackRange = 0;
        float AttackDistance = 0;
        int Pereskok = 0;
        int DamageRadius = 0;
        int Accuracy = 0;
        int CriticalMod = 0;
        int ShotsInLine = 0;
        int Holder = 0;
        int Strength = 0;
        int CriticalBlast = 0;
        int MaxTargets = 0;
        int AbilityTimer = 0;
        float Reloading = 0;
        int FireShiled = 0;
        int IceShield = 0;
        int ElecticityShield = 0;
        int Casing = 0;
        int Prok = 0;
        std::vector<Ref<ArmorPart>> ArmorParts;
        int OverallTriggers = 0;
        int OverallModules = 0;
        float BulletVelocity = 0;
        int Ricoshet = 0;

        // The figures of both items and their differences. The items are of one kind.
        static std::vector<EqDif> Compare(const BaseEquipment& source, const BaseEquipment& dest,
                                          const Character& character);
        static EqDif FillEqDif(const BaseArmor& armor, const Character& character);
        static EqDif FillEqDif(const BaseWeapon& weapon, const Character& character);
        static EqDif FillEqDif(const BaseModule&) { return {}; }
        static void FillEqDif(EqDif& row, const BaseEquipment& item); // what all kinds have
        static void AddDops(EqDif& row, const BaseWeaponType& type, const std::vector<EquipmentDopParam>& dops);
        static int EqDifLine(float value1, float value2);
        static int EqDifPercent(float value1, float value2); // with a sign, of the larger value
    };
}
