/*
 * Adds up the complect points of the worn items, turns them into bonuses and texts, and works out
 * the hero's combat potential from the equipment. GetActiveComplects is the base of the complect
 * half: it merges the points once and keeps them in cache_ until ClearCache. GetEquipmentCP joins
 * the partial potentials and needs a worn armour and the hero's characteristics. Both halves read
 * the active items, so a stale item list makes stale results here as well.
 */
#include <algorithm>

#include <fmt/format.h>

#include "common/equipment/CharacterEquipment.h"
#include "common/equipment/EquipmentFeatureExt.h"
#include "common/equipment/abilities/CharacteristicsGroup.h"
#include "common/equipment/combat/CombatProfile.h"
#include "common/equipment/modules/BaseModuleType.h"
#include "common/equipment/weapons/BaseWeaponType.h"
#include "common/equipment/weapons/Font.h"
#include "common/player/heroes/Character.h"
#include "common/protocol/Serialization.h"
#include "common/util/MathExtensions.h"
#include "common/util/StringExtensions.h"

// What worn items are worth together: their complects and their share of the hero's combat potential.
namespace Trelvane::Common
{
    namespace
    {
        // The potential of a list of features.
        template <class Features>
        float PowerOf(const Features& features)
        {
            float sum = 0;
            for (const auto& feature : features)
                sum += EquipmentFeatureExt::GetFeatureCP(feature.get());
            return sum;
        }

        // What the features of each kind count for on an item.
        struct FeatureWeights
        {
            // The weights are filled in by position below, so a change of this order changes the
            // meaning of each list in GetEquipmentCP.
            float Color, Spec, Ability, Trigger;
        };
    }

    // ---- complects ----

    const std::vector<CharacterEquipment::ComplectBall>& CharacterEquipment::GetActiveComplects() const
    {
        if (cache_.ActiveComplects)
            return *cache_.ActiveComplects;
        std::vector<ComplectBall> balls;
        for (const auto& item : GetActiveEqipments())
            for (const auto& complect : item->Complects)
            {
                // A blocked complect brings no points and makes no entry of its own.
                if (complect->IsBlocked())
                    continue;
                // Points are merged by stat and target together: one stat against two kinds of
                // target makes two entries, each with its own steps.
                auto ball = std::ranges::find_if(
                    balls, [&](const auto& known)
                    { return known.ParamType == complect->Id && known.Target == complect->Target; });
                // Inserting may move the whole vector, so the iterator has to be taken from the
                // result.
                if (ball == balls.end())
                    ball = balls.insert(ball, {0, 0, complect->Id, complect->Target});
                // Rounding after each addition keeps float errors from piling up. A sum of
                // 2.9999998 becomes 3 and so reaches a step at 3.
                ball->Ball = MathExtensions::Round(ball->Ball + complect->GetValue(*item), 1); // they are whole tenths
            }
        // Bonuses wait until all points are in, because they depend on the total and not on what
        // each item brings.
        for (auto& ball : balls)
            ball.Add =
                static_cast<float>(EquipmentFeatureExt::GetComplectType(ball.ParamType).GetComplectBonus(ball.Ball));
        return cache_.ActiveComplects.emplace(std::move(balls));
    }

    // Gives 0 when no unblocked complect of that stat and target is worn in action.
    float CharacterEquipment::GetComplectBall(const EquipmentComplect& complect) const
    {
        for (const auto& ball : GetActiveComplects())
            if (ball.ParamType == complect.Id && ball.Target == complect.Target)
                return ball.Ball;
        return 0;
    }

    // Works from the points instead of the stored Add, so it can also answer for a complect that
    // is not worn, with the bonus for 0 points.
    float CharacterEquipment::GetComplectBonus(const EquipmentComplect& complect) const
    {
        const auto& type = EquipmentFeatureExt::GetComplectType(complect.Id);
        return static_cast<float>(type.GetComplectBonus(GetComplectBall(complect)));
    }

    std::string CharacterEquipment::GetComplectInfoShort(const EquipmentComplect& complect) const
    {
        const auto& type = EquipmentFeatureExt::GetComplectType(complect.Id);
        const int count = type.GetComplectCount(GetComplectBall(complect));
        return count < 1 ? "" : fmt::format("{0} +{1}%", Serialization::ToRim(count), GetComplectBonus(complect));
    }

    // Lists all steps, reached or not, each starting with a line break so that the text can follow
    // a heading. With 3 points, steps at 2 and 5 show 3/2 in green and 3/5 in grey.
    std::string CharacterEquipment::GetComplectInfo(const EquipmentComplect& complect) const
    {
        const float points = GetComplectBall(complect);
        const auto name = complect.GetComplectName();
        std::string text;
        int number = 0;
        for (const auto& step : EquipmentFeatureExt::GetComplectType(complect.Id).Steps)
        {
            // Reaching the exact number is enough.
            const bool isReached = points >= static_cast<float>(step.Ball);
            text += fmt::format("\n{0} {1:<3} \t{2:>5}/{3:<3} \t", Font::Star, Serialization::ToRim(++number),
                                fmt::format("{0}", points), step.Ball);
            text += StringExtensions::InColor(fmt::format("{0} +{1}%", name, step.Bonus), isReached ? "0f0" : "777");
        }
        return text;
    }

    // ---- shares of the combat potential ----

    float CharacterEquipment::GetWeaponCP(const BaseWeapon& weapon)
    {
        // Sharpening counts as percent on top of the coefficient: 20 multiplies it by 1.2, and 0
        // leaves it as it is.
        return weapon.GetProkCoefficient() * static_cast<float>(weapon.Sharpening + 100) / 100;
    }

    float CharacterEquipment::GetWeaponCP() const
    {
        // An empty right hand counts as 1, not 0. A lone left weapon worth 2 therefore gives 1.5,
        // while a lone right one gives 2.
        const float right = RightWeapon ? GetWeaponCP(*RightWeapon) : 1;
        return LeftWeapon ? (right + GetWeaponCP(*LeftWeapon)) * 0.5f : right;
    }

    // The armour must be worn. With type number 2 and 5 modules the middle factor is 2 - 0.3 =
    // 1.7; armours adding up to 150 multiply by 1.5 and evasions adding up to 20 by 1.2, which
    // makes 3.06 times the coefficient.
    float CharacterEquipment::GetArmorCP(const CombatProfile& profile) const
    {
        const auto& common = profile.Common;
        const float kind = 1 + 0.5f * static_cast<float>(ToNumber(Armor->ArmorType));
        const float armors = common.MagicArmor.V + common.MeleeArmor.V + common.RangeArmor.V;
        const float evasions = common.AbilityEvasion.V + common.DeathEvasion.V + common.KineticEvasion.V;
        return Armor->GetProkCoefficient() * (kind - 0.06f * static_cast<float>(Armor->ModulesCount())) *
               (armors / 300 + 1) * (evasions / 100 + 1);
    }

    float CharacterEquipment::GetModulesCP() const
    {
        int sum = 0;
        // A module whose type is not found is passed over. The added 1 lets rarety number 0 count
        // too: style modules of numbers 0 and 2 give 1 + 3 = 4, so 0.08.
        for (const auto& module : GetActiveModules())
            if (const auto* type = module->GetModuleType(); type && type->ImpactGroup == EParamGroup::Style)
                sum += ToNumber(module->Rarety) + 1;
        return 0.02f * static_cast<float>(sum);
    }

    // Unlike GetModulesCP this takes modules of all groups, also in parts out of action, and
    // leaves the sum unscaled. The armour must be worn.
    int CharacterEquipment::GetModulesCPForInner() const
    {
        int sum = 0;
        for (const auto& module : Armor->GetModules(false))
            sum += ToNumber(module->Rarety) + 1;
        return sum;
    }

    float CharacterEquipment::GetTriggersCP() const
    {
        float sum = 0;
        for (const auto& item : GetActiveEqipments())
            sum += PowerOf(item->Triggers);
        return sum;
    }

    float CharacterEquipment::GetComplectsCP() const
    {
        float sum = 0;
        for (const auto& item : GetActiveEqipments())
            sum += PowerOf(item->Complects);
        return sum;
    }

    float CharacterEquipment::GetAttributesCP() const
    {
        float sum = 0;
        for (const auto& item : GetActiveEqipments())
            if (!item->Energy.empty()) // an item without energy counts for nothing here, whatever else it has
                sum += PowerOf(std::array{item->Ability, item->SpecialAttack}) + PowerOf(item->Energy);
        return sum;
    }

    // Takes the points and not the bonus they reach, over all targets: 50 points raise the
    // potential by half in GetEquipmentCP.
    float CharacterEquipment::GetHunterComplectsCP() const
    {
        float sum = 0;
        for (const auto& ball : GetActiveComplects())
            if (ball.ParamType == EParamType::DamageBonus || ball.ParamType == EParamType::ArmorBonus)
                sum += ball.Ball;
        return sum / 100;
    }

    float CharacterEquipment::GetEquipmentCP(const Character& character, const CombatProfile& profile) const
    {
        // Triggers start at 1 because they multiply the whole result, while the other three are
        // added to a 1 further down.
        float triggers = 1, colors = 0, specs = 0, abilities = 0;
        const auto add = [&](const BaseEquipment& item, const FeatureWeights& weights)
        {
            triggers += weights.Trigger * PowerOf(item.Triggers);
            colors += weights.Color * PowerOf(item.Energy);
            specs += weights.Spec * EquipmentFeatureExt::GetFeatureCP(item.SpecialAttack.get());
            abilities += weights.Ability * EquipmentFeatureExt::GetFeatureCP(item.Ability.get());
        };
        add(*Armor, {0.03f, 0.1f, 0.15f, 0.07f});
        // The colour of a two-handed weapon counts double, as for two one-handed ones; its other
        // weights stay the same.
        if (RightWeapon)
            add(*RightWeapon, {RightWeapon->Type()->IsTwoHand() ? 0.08f : 0.04f, 0.07f, 0.15f, 0.07f});
        if (LeftWeapon)
            add(*LeftWeapon, {0.04f, 0.07f, 0.15f, 0.07f});
        // Modules add through their colour and triggers alone.
        for (const auto& module : GetActiveModules())
            add(*module, {0.01f, 0, 0, 0.03f});

        const float items =
            GetArmorCP(profile) + GetWeaponCP() + GetModulesCP() + character.Characteristics->GetStavkasCP();
        // Without features and hunter points each bracket is 1, so items worth 3.6 together give
        // 1.2. Hunter points of 0.5 then raise that to 1.8.
        return triggers * (GetHunterComplectsCP() + 1) * items * (colors + 1 + specs + abilities) / 3;
    }
}
