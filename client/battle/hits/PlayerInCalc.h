#pragma once

#include <string>
#include <vector>

#include "base/Ref.h"
#include "common/equipment/weapons/Hand.h"
#include "platform/objects/Link.h"

namespace Trelvane::Client
{
    struct CalcResult2;
    struct Person;

    // One side of a contest: what it rolled with, and what came of it.
    struct PlayerInCalc
    {
        static constexpr int DamageEvasionMagicNumber = -1;

        Link<Person> Player;
        Ref<const Common::Hand> Hand; // that strikes; it keeps its profile alive
        int Initiative = 0;
        int TotalDurability = 0;
        std::vector<float> TotalDurabilityChanges;
        float Damage = 0;
        float CriticalCoef = 0;
        float AttackSpeed = 0; // seconds a blow
        bool Zaryad = false;   // its swing was ready

        int Attack = 0, AttackModifier = 0, AttackDice = 0, AttackFinal = 0;
        int Protect = 0, ProtectModifier = 0, ProtectDice = 0, ProtectFinal = 0;
        bool IsCaughtOffGuard = false;               // its defence counts half
        int AttackPriority = 0, ProtectPriority = 0; // the margins by which it won
        float DifficultInitiative = 0;               // in a swing at several

        float DamageFinal = 0;
        bool IsCrit = false;
        bool KineticEvasion = false; // as the defender
        float Armor = 0;             // the same, in percent
        float AddFury = 0, AddMorale = 0;
        float Reversal = 0, Recover = 0;
        EEnergy Energy = EEnergy::None;
        int EnergyDamageToShield = 0;
        int EnergyDamageToEnergy = 0;  // -1: evaded
        float PercentEnergyDamage = 0; // what the energy loses once its shield is empty
        std::string AdditionInfo;      // signs for the log

        PlayerInCalc() = default;
        PlayerInCalc(Person& player, const Person& enemy, EAttackType attackType, EHand hand);

        void SetAttackParametersMelee(EHand hand);
        void SetAttackParametersRanged(EHand hand);
        void AnAttack(const CalcResult2& result, const Person& attacked) const;
        std::string GetDamageText() const;
        std::string GetEnergyDamageText() const;
        std::string ToString() const;
    };
}
