#pragma once

#include <vector>

#include "common/equipment/abilities/EBuff.h"

namespace Trelvane::Common
{
    struct BaseWeaponType;

    // The special attacks that new items draw from, by the kind of item.
    struct BuffTypes
    {
        std::vector<EBuff> SpecialAttacksMelee;
        std::vector<EBuff> SpecialAttacksRange;
        std::vector<EBuff> SpecialAttacksMagic;
        std::vector<EBuff> SpecialAttacksArmor;
        std::vector<EBuff> SpecialAttacksShield;
        std::vector<EBuff> Disables; // an item's ability

        static const BuffTypes Ok; // the set in use
        static const BuffTypes All;
        static const BuffTypes Start;

        const std::vector<EBuff>& GetSpecialAttacks(const BaseWeaponType& weapon) const;
    };
}
