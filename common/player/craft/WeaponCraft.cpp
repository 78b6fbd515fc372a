/*
 * Rebuilds a crafted weapon from what a client declares and supplies the stat numbers that tuning
 * works on. Make settles quality, weight and anomaly first, then goes through the craft targets,
 * reads each stat with StatOf and keeps the declared change in the range that Stat::NewParam
 * spans. The number of modules limits both the quality and how many stats may change. The
 * remaining functions answer questions about vials and experience.
 */
#include "common/player/craft/WeaponCraft.h"

#include "common/equipment/weapons/BaseWeapon.h"
#include "common/equipment/weapons/BaseWeaponType.h"
#include "common/equipment/weapons/CraftWeapon.h"
#include "common/equipment/weapons/EWeaponStats.h"
#include "common/player/craft/ArmorCraft.h"
#include "common/player/craft/CraftCalculations.h"
#include "common/player/craft/CraftData.h"
#include "common/util/MathExtensions.h"

namespace Trelvane::Common::WeaponCraft
{
    namespace
    {
        float Within(const Stat& stat, float value)
        {
            // Four steps down give the larger number for weight and anomaly, so the two ends have
            // to be sorted. A stat of 10 may go from 8 to 12. A value that is not finite leaves
            // the stat unchanged.
            const auto [least, most] = std::minmax({stat.NewParam(-MostSteps), stat.NewParam(MostSteps)});
            return std::isfinite(value) ? std::clamp(value, least, most) : stat.Value;
        }

        // Weight and anomaly are drawn anew for each weapon, so the player has tuned those of the one that he was
        // shown.
        void TakeTuned(BaseWeapon& weapon, float weight, float anomality)
        {
            constexpr float Lightest = 0.85f, Heaviest = 1.15f; // of the type's weight, before the modules
            constexpr float Tuned = Step * MostSteps;
            const float usual = weapon.Type()->Weight;
            // For a usual weight of 10 the range is 8 * 0.8 = 6.4 to 11.5 * 1.2 = 13.8. A number
            // that is not finite keeps the weight that was drawn.
            if (std::isfinite(weight))
                weapon.Weight =
                    std::clamp(weight, std::floor(usual * Lightest) * (1 - Tuned), usual * Heaviest * (1 + Tuned));
            if (std::isfinite(anomality))
                weapon.Anomality = std::clamp<float>(anomality, 0, ArmorCraft::MostAnomality);
        }
    }

    float Stat::NewParam(int steps) const
    {
        const bool isLessBetter = CurParam == EParamType::Anomality || CurParam == EParamType::Weight;
        // Steps are shares of the starting value and do not compound: two steps up turn 10 into
        // 11, or into 9 for weight.
        float value = std::max(0.0f, Value + Value * Step * static_cast<float>(isLessBetter ? -steps : steps));
        if (CurParam == EParamType::Anomality)
            value = std::min<float>(value, ArmorCraft::MostAnomality);
        // Rounding can swallow the steps of a small whole stat: 2 with four steps up is 2.4 and
        // stays 2, while 3 becomes 3.6 and so 4.
        return IsIntParam ? static_cast<float>(MathExtensions::Round(value)) : value;
    }

    Stat StatOf(EWeaponStats stat, const BaseWeapon& weapon)
    {
        // Weight and anomaly are read from the weapon, as they differ between weapons of one type;
        // the other stats come from the type.
        const auto& type = *weapon.Type();
        const auto real = [](EParamType param, auto value) { return Stat{param, static_cast<float>(value), false}; };
        const auto whole = [](EParamType param, auto value) { return Stat{param, static_cast<float>(value), true}; };
        switch (stat)
        {
        case EWeaponStats::MeleeAttackDist: return real(EParamType::MeleeAttackDistance, type.AttackDistance);
        case EWeaponStats::MeleeMaxTargets: return whole(EParamType::MeleeMaxTargets, type.MaxTargets);
        case EWeaponStats::CritMod: return real(EParamType::CriticalMod, type.CriticalModifier);
        case EWeaponStats::Anomality: return real(EParamType::Anomality, weapon.Anomality);
        case EWeaponStats::Weight: return real(EParamType::Weight, weapon.Weight);
        case EWeaponStats::RangeAttackRange: return real(EParamType::RangeAttackRange, type.AttackRange);
        case EWeaponStats::RangeAccuracity: return real(EParamType::RangeAccuracy, type.Accuracy);
        case EWeaponStats::SpeedProjectile: return real(EParamType::RangeBulletVelocity, type.BulletVelocity);
        case EWeaponStats::RangeHolder: return whole(EParamType::RangeHolder, type.Holder);
        case EWeaponStats::RangeShotsInLine: return whole(EParamType::RangeShotsInLine, type.ShotsInLine);
        case EWeaponStats::Cooldawn: return whole(EParamType::AbilityTimer, type.AbilityTimer);
        // A stat of zero cannot be tuned, since every step is a share of the value.
        default: return {};
        }
    }

    int ModulesOf(const BaseWeaponType& type)
    {
        return type.WeaponHands == EWeaponHands::TwoHand ? 3 : 2;
    }

    bool IsVial(EBonus bonus)
    {
        // Needs the six vials to be consecutive members of the enumeration, as does the loop in
        // Serves.
        return bonus >= EBonus::Fial1 && bonus <= EBonus::Fial6;
    }

    bool Serves(EBonus vial, EBonus wanted)
    {
        // Asks the shared calculation with a stock of one: the given vial counts 1, the other
        // kinds 0, and the only target wants the other bonus.
        OrderedMap<EBonus, int> one;
        for (int kind = ToNumber(EBonus::Fial1); kind <= ToNumber(EBonus::Fial6); ++kind)
            one[static_cast<EBonus>(kind)] = kind == ToNumber(vial);
        const WeaponCraftInfo target{.curTargFial = wanted};
        const auto* targets = &target;
        return CraftCalculations::GetOkWeaponsFromFials(one, {&targets, 1});
    }

    int ExperienceFor(int cost)
    {
        return MathExtensions::Round(static_cast<float>(cost) * 0.01f);
    }

    Ref<BaseWeapon> Make(const BaseWeaponType& type, const CraftWeapon& declared)
    {
        int modules = ModulesOf(type);
        // The upper end is 85 + 4 * 3 = 97 for a two-handed weapon and 85 + 4 * 2 = 93 for others.
        const auto weapon =
            type.ToWeapon(ERarety::Regular, std::clamp(declared.prok, LeastProk, MostProk + MostSteps * modules));
        weapon->AutorName = BaseEquipment::AutorCraft;
        TakeTuned(*weapon, declared.weight, declared.anomal);
        for (const auto& target : CraftData::CraftWeaponTargets())
        {
            const auto stat = StatOf(target.weaponStats, *weapon);
            // The module is counted last in the test, so only a declared change uses one up.
            // Weight and anomaly use none, as TakeTuned has dealt with them. With two modules and
            // three declared stats, the first two in the order of the targets count.
            const auto* change = declared.param.TryGet(stat.CurParam);
            if (!change || stat.CurParam == EParamType::Weight || stat.CurParam == EParamType::Anomality ||
                modules-- < 1)
                continue;
            // What is stored is the difference, not the new value: a stat of 10 with a declared 5
            // is held at 12 and gives 2.
            if (const float added = Within(stat, stat.Value + *change) - stat.Value; added != 0)
                weapon->Dops.push_back({stat.CurParam, added});
        }
        weapon->UpdatePrice();
        return weapon;
    }
}
