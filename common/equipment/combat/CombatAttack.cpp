/*
 * Works out the attack numbers that both hands share and finds the attack stat for a kind of
 * attack.
 */
#include "common/equipment/combat/CombatAttack.h"

#include "common/equipment/CharacterEquipment.h"
#include "common/equipment/weapons/BaseWeaponType.h"
#include "common/player/heroes/Character.h"
#include "common/util/CLog.h"

namespace Trelvane::Common
{
    // Equipment, its armour and the right weapon must be present; only the left hand may be empty.
    void CombatAttack::Init(const Character& character)
    {
        const auto& equipment = *character.Equipment;
        const auto& right = *equipment.RightWeapon->Type();
        const auto* left = equipment.LeftWeapon ? equipment.LeftWeapon->Type() : nullptr;
        // The greater number of the two hands wins. For AttackSpeed, counted in seconds between
        // blows, the slower weapon thus sets the pace: 2 and 3 give 3.
        const auto best = [&](auto BaseWeaponType::* number)
        { return static_cast<float>(left ? std::max(right.*number, left->*number) : right.*number); };

        AttackAngle.V = static_cast<float>(equipment.Armor->AttackAngle());
        AttackSpeed.V = best(&BaseWeaponType::AttackSpeed);
        AttackArea.V = best(&BaseWeaponType::AttackArea);
        AttackDistance.V = best(&BaseWeaponType::AttackDistance);
        MaxTargets.V = best(&BaseWeaponType::MaxTargets);
    }

    // The pointer leads into this object, so changes through it land in the profile.
    Atribute* CombatAttack::GetAttack(EAttackType type)
    {
        switch (type)
        {
        case EAttackType::Melee: return &MeleeAttack;
        case EAttackType::Ranged: return &RangeAttack;
        case EAttackType::Magic: return &MagicAttack;
        default: CLog::Error("GetAttack: " + NameOf(type)); return nullptr;
        }
    }
}
