#pragma once

#include <algorithm>
#include <array>
#include <span>

#include "common/equipment/combat/CombatProfile.h"
#include "common/equipment/combat/CombatProfilesList.h"

namespace Trelvane::Common
{
    // Everyone of the list; the rows of all tables are in its order.
    enum class EFighter
    {
#define FIGHTER(Name) Name,
        COMBAT_PROFILES(FIGHTER)
#undef FIGHTER
    };

    // A stat, and which of its numbers a column holds.
    template <class Part>
    struct FighterColumn
    {
        Atribute Part::* Stat;
        float Atribute::* Number = &Atribute::V;
    };

    template <size_t N>
    struct FighterRow
    {
        EFighter Id;
        std::array<float, N> Values;
    };

    // Numbers for one part of the profiles. Who has no row keeps that part as it is.
    template <class Part, size_t N>
    struct FighterTable
    {
        std::span<const FighterColumn<Part>, N> Columns;
        std::span<const FighterRow<N>> Rows;

        void Fill(EFighter id, Part& part) const
        {
            const auto row = std::ranges::lower_bound(Rows, id, {}, &FighterRow<N>::Id);
            if (row != Rows.end() && row->Id == id)
                for (size_t i = 0; i < N; ++i)
                    part.*Columns[i].Stat.*Columns[i].Number = row->Values[i];
        }
    };

    // Of the weapon in either hand.
    // clang-format off
    inline constexpr FighterColumn<Hand> HandColumns[]{
        {&Hand::MeleeDamage},
        {&Hand::MeleeCriticalDamage},
        {&Hand::MeleeAttackArea},
        {&Hand::RangeDamage},
        {&Hand::RangeCriticalDamage},
        {&Hand::RangeAttackSpeed},
        {&Hand::RangeDamageRadius},
        {&Hand::RangeAttackRange},
        {&Hand::RangeAccuracy},
        {&Hand::RangeShotsInLine},
        {&Hand::RangeHolder},
        {&Hand::RangeBulletVelocity},
        {&Hand::RangeReloading},
        {&Hand::RangePereskok},
        {&Hand::RangeRicoshet},
    };
    // clang-format on

    // What a fighter is, whom it looks for and how it behaves. Short lists end with an empty place.
    struct FighterKind
    {
        EFighter Id;
        EPersonTarget Groups;
        EWeaponCombination Weapons;
        std::array<EAbility, 2> Ability;
        std::array<EPersonTarget, 4> Priority;
        std::array<DamageBonus, 2> DamageBonuses;
        std::array<DamageBonus, 2> ArmorBonuses;
        ERecover Recover;
        std::string_view Flags;
        const char* BattleSound;
    };

    struct FighterTables
    {
        static const std::span<const FighterKind> Kinds; // a row for each
        static const FighterTable<CombatCommon, 17> Guard;
        static const FighterTable<CombatCommon, 16> Body;
        static const FighterTable<CombatAttack, 7> Attack;
        static const FighterTable<Hand, 15> RightHand;
        static const FighterTable<Hand, 15> LeftHand;
    };
}
