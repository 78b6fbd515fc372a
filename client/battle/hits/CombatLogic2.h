#pragma once

#include <deque>
#include <functional>

#include "base/Event.h"
#include "client/battle/hits/CalcResult2.h"
#include "client/battle/hits/HitInfoTypeE.h"
#include "common/equipment/combat/EParamType.h"
#include "platform/maths/Vector3.h"

namespace Trelvane::Common
{
    struct ArmorPartCombat;
}

namespace Trelvane::Client
{
    // Settles blows by contests of dice (CombatLogic2.cpp), and carries them out (CombatLogic2Damage.cpp).
    struct CombatLogic2
    {
        using Result = Ref<CalcResult2>;

        static constexpr int NoSplash = -1;       // in place of the id of an attack: a new one
        static constexpr size_t MaxResults = 200; // the log forgets older ones
        static constexpr float EnergyMod = 2;     // fury for each second of a blow
        static constexpr float MoraleMod = 0.7f;  // morale, as a share of that
        static constexpr float RecoverCoefficient = 0.7f;
        static constexpr float RangedReloadingTime = 2;
        static constexpr float MagicReloadingTime = 5;

        static inline std::deque<Result> Results; // those in which our hero took part
        static inline Event<const Result&> OnCalcResult;
        static inline bool CanvasPlayerInfoOn = true;

        // ---- attacks ----
        // One blow. Without an attack type it is that of the weapon in the hand.
        static Result Damage(Person& attacker, Person* target, EHand hand, EAttackType attackType = EAttackType::None,
                             int splashId = NoSplash, int targetNumber = 0, float damageCoef = 1);
        // Rolled only; RealizeAndOutputResults carries it out.
        static Result InitDamage(Person& attacker, Person& target, EAttackType attackType, EHand hand,
                                 int splashId = NoSplash);
        // The first target, if there is one, and with a radius above 1 all enemies around the point.
        static Result RangeDamage(Person& attacker, EHand hand, Vector3 attackPoint, EAttackType attackType,
                                  float radius, Person* firstTarget, float damageCoef);
        static void MagicDamage(Person& attacker, EHand hand, float radius, int countTargets,
                                const std::function<void(CalcResult2&)>& onDamage = nullptr);
        static void ConeAoeDamage(Person& attacker, EHand hand, Vector3 point, EAttackType attackType, float radius,
                                  float angl, float damage, bool checkViev);
        // No contest, only a saving throw.
        static void AoeDirectDamage(Person& attacker, EParamType atackerAtr, EParamType targetAtr, Vector3 point,
                                    float radius, float angl, float damage, bool checkViev);

        // ---- contests ----
        static bool SpasBrosok(const IAttribute& attackerAtr, const IAttribute& targetAtr); // true: the target is saved
        static CalcResult2& Formula2(CalcResult2& result, EArmorPart armorPartName);        // both strike at once
        static CalcResult2& Popravka2(CalcResult2& result);                                 // attack against defence
        static EHitSideAnimation GetHitSide(const Person& attackPlayer, const Person& protectPlayer);
        static EHitSideAnimation GetHitSide(Vector3 target, Vector3 player, Vector3 forward);
        static ArmorPartCombat* ArmorPartForDamage(const Person& attackPlayer, const Person& protectPlayer,
                                                   CalcResult2& result);

        // ---- what follows ----
        static void RealizeAndOutputResults(const Result& result);
        static void OutputResults(const Result& result);
        static void InitDamage(PlayerInCalc& defender, PlayerInCalc& attacker, CalcResult2& result);
        static void InitDamageMeleeSplash(PlayerInCalc& defender, PlayerInCalc& attacker, CalcResult2& result);
        static void EnergyDamage(CalcResult2& result, PlayerInCalc& defender, PlayerInCalc& attacker);
        static float GetPercentEnergyDamage(const PlayerInCalc& side, EAttackType attackType);
        static void Recover(PlayerInCalc& recover, PlayerInCalc& from, const std::string& info, HitIconInfoE icon);
        static void AddFury(PlayerInCalc& attacker);
        static void AddMorale(PlayerInCalc& defender, const PlayerInCalc& attacker);

        // Damage without a contest, on a random armour part or a given one; answers signs for what broke.
        static std::string DirectDamage(Person& defender, Person* damager, float damage,
                                        HitIconInfoE icon = HitIconInfoE::No);
        static std::string DirectDamage(Person& defender, Person* damager, float damage, EArmorPart armorPart,
                                        HitIconInfoE icon);
        static std::string DirectDamage(Person& defender, Person* damager, float damage, ArmorPartCombat* part,
                                        HitIconInfoE icon);

        static void ShowHitInfo(Person& defender, const Person& attacker, const std::string& damage, HitIconInfoE icon);
        static void ShowHitInfo(Person& defender, const Person& attacker, const std::string& damage, HitInfoTypeE type,
                                HitIconInfoE icon);
        static void ShowHitInfoEvasion(Person& defender, std::string_view ico);
    };
}
