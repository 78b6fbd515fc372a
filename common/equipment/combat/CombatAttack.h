#pragma once

#include "common/equipment/combat/Atribute.h"
#include "common/equipment/combat/EAttackType.h"

namespace Trelvane::Common
{
    struct Character;

    // What both hands share in an attack.
    struct CombatAttack
    {
        static constexpr float StaffStaffCoef = 0.75f; // two staffs at once

        Atribute MeleeAttack{EParamType::MeleeAttack};
        Atribute MagicAttack{EParamType::MagicAttack};
        Atribute RangeAttack{EParamType::RangeAttack};
        Atribute RangeMagicAttack{EParamType::RangeMagicAttack}; // that of the hand that shoots
        Atribute AttackArea{EParamType::MeleeAttackArea};
        Atribute AttackSpeed{EParamType::MeleeAttackSpeed}; // seconds between blows
        Atribute AttackDistance{EParamType::MeleeAttackDistance};
        Atribute MaxTargets{EParamType::MeleeMaxTargets};
        Atribute AttackAngle{EParamType::AttackAngle};

        FIELDS(MeleeAttack, MagicAttack, RangeAttack, RangeMagicAttack, AttackArea, AttackSpeed, AttackDistance,
               MaxTargets, AttackAngle)

        void Init(const Character& character);

        Atribute* GetAttack(EAttackType type); // nullptr, and an error line, for no kind of attack
    };
}
