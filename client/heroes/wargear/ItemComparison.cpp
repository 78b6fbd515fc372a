/*
 * Works out how a selected item compares with the worn one for a given hero. EqDif::Compare
 * delivers three records, for the worn item, the selected item and their difference, and the Rows
 * table says which of their fields become figures for which kind of item. Figures for the armour
 * parts follow, then figures that are zero on both sides are dropped and the counting differences
 * are summed. Anomaly and weight are judged apart from these, by their distance from a normal
 * value. Nothing is kept between calls.
 */
#include "client/heroes/wargear/ItemComparison.h"

#include <fmt/format.h>

#include "common/equipment/ArmorPart.h"
#include "common/equipment/EqDif.h"
#include "common/equipment/combat/EAttackType.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/equipment/weapons/BaseWeaponType.h"
#include "common/equipment/weapons/Font.h"
#include "common/player/MainConstants.h"
#include "common/player/goods/EItemType.h"
#include "common/texts/GameTexts.h"
#include "common/util/MathExtensions.h"
#include "common/util/StringExtensions.h"

namespace Trelvane::Client
{
    namespace
    {
        using P = EParamType;
        using D = EqDif;

        // Anomaly has one normal value for every item; for weight it is 500 for armour and 110 for
        // all else.
        constexpr float NormalAnomaly = 25, NormalArmorWeight = 500, NormalWeight = 110;

        // For which items a figure is shown.
        enum class EFor
        {
            All,
            Shield,
            Weapon,
            Magic,
            Ranged,
            Armor
        };

        // One line of the table below, whose order is also the order of the figures. A stat may
        // stand there twice if its kinds exclude each other, as RangeHolder does for Magic and
        // Ranged.
        struct Row
        {
            EFor For;
            P Stat;
            // Points to a member of EqDif, so that one row can read the same field from all three
            // records, be it int or float.
            std::variant<int D::*, float D::*> Field;
            bool Counts, IsExtended;
        };

        // clang-format off
        constexpr Row Rows[] = {
            {EFor::All,    P::Prok,                &D::Prok,             false, false},
            {EFor::All,    P::Sharpening,          &D::Sharpening,       false, false},
            {EFor::Shield, P::CommonArmor,         &D::BaseDamage,       true,  false},
            {EFor::Weapon, P::BaseDamage,          &D::BaseDamage,       false, false},
            {EFor::Weapon, P::MeleeAttackSpeed,    &D::AttackSpeed,      false, false},
            {EFor::Weapon, P::MeleeDPS,            &D::MiliDamage,       true,  false},
            {EFor::Weapon, P::RangeDPS,            &D::RangeDamage,      true,  false},
            {EFor::Weapon, P::MeleeAttackArea,     &D::AttackArea,       true,  true},
            {EFor::Weapon, P::RangeDamageRadius,   &D::DamageRadius,     true,  true},
            {EFor::Weapon, P::RangePereskok,       &D::Pereskok,         true,  true},
            {EFor::Magic,  P::RangeHolder,         &D::Holder,           false, true},
            {EFor::Magic,  P::RangeReloading,      &D::Reloading,        false, true},
            {EFor::Ranged, P::RangeAttackRange,    &D::AttackRange,      true,  true},
            {EFor::Ranged, P::RangeAccuracy,       &D::Accuracy,         false, true},
            {EFor::Ranged, P::RangeShotsInLine,    &D::ShotsInLine,      false, true},
            {EFor::Ranged, P::RangeHolder,         &D::Holder,           false, true},
            {EFor::Ranged, P::RangeReloading,      &D::Reloading,        false, true},
            {EFor::Ranged, P::RangeBulletVelocity, &D::BulletVelocity,   true,  true},
            {EFor::Ranged, P::RangeRicoshet,       &D::Ricoshet,         false, true},
            {EFor::Weapon, P::MeleeAttackDistance, &D::AttackDistance,   true,  true},
            {EFor::Weapon, P::MeleeMaxTargets,     &D::MaxTargets,       true,  true},
            {EFor::Weapon, P::CriticalMod,         &D::CriticalMod,      false, true},
            {EFor::Weapon, P::AbilityTimer,        &D::AbilityTimer,     true,  true},
            {EFor::Armor,  P::TotalDurability,     &D::Durability,       false, false},
            {EFor::Armor,  P::Durability,          &D::TotalDurability,  true,  false},
            {EFor::Armor,  P::Casing,              &D::Casing,           true,  false},
            {EFor::Armor,  P::OverallModules,      &D::OverallModules,   true,  false},
            {EFor::Armor,  P::OverallTriggers,     &D::OverallTriggers,  true,  false},
            {EFor::Armor,  P::AttackAngle,         &D::AttackAngle,      true,  true},
            {EFor::Armor,  P::FireShield,          &D::FireShiled,       false, true},
            {EFor::Armor,  P::IceShield,           &D::IceShield,        false, true},
            {EFor::Armor,  P::ElectricityShield,   &D::ElecticityShield, false, true},
        };
        // clang-format on

        const BaseWeaponType* WeaponTypeOf(const BaseEquipment& item)
        {
            // Gives null for armour and modules, so callers must test the result before they use
            // it.
            const auto* weapon = dynamic_cast<const BaseWeapon*>(&item);
            return weapon ? weapon->Type() : nullptr;
        }

        bool Applies(EFor kind, const BaseEquipment& item)
        {
            const auto* type = WeaponTypeOf(item);
            // False for a null type as well, which is why the cases below may read AttackType
            // after testing `strikes` alone.
            const bool strikes = type && !type->IsShield();
            switch (kind)
            {
            case EFor::Shield: return type && type->IsShield();
            case EFor::Weapon: return strikes;
            case EFor::Magic: return strikes && type->AttackType == EAttackType::Magic;
            case EFor::Ranged: return strikes && type->AttackType == EAttackType::Ranged;
            case EFor::Armor: return item.GetItemType() == EItemType::Armor;
            default: return true;
            }
        }

        // Adds durability, casing and module count for one pair of parts. These figures belong to
        // the extended view and never count for the total.
        void CreateArmorPartCompareItem(std::vector<ComparedFigure>& figures, const ArmorPart& old,
                                        const ArmorPart& part, float scale)
        {
            const auto add = [&](P stat, std::string title, int before, int after)
            {
                // The percentage is worked out here, since the parts' values are not read through
                // the difference record; the selected value goes first.
                const auto was = static_cast<float>(before), is = static_cast<float>(after);
                figures.push_back(
                    {stat, std::move(title), was, is, static_cast<float>(EqDif::EqDifPercent(is, was)), false, true});
            };
            // Only durability grows with the hero's level. With a scale of 1.5, a part of 100 is
            // shown as 150, while casing and module count stay as they are.
            const auto durability = [scale](const ArmorPart& one)
            { return MathExtensions::Round(static_cast<float>(one.Durability) * scale); };
            // This figure alone carries a title, the symbol and name of the part, and so heads the
            // two that follow it.
            add(P::Durability,
                fmt::format("{}{}", Common::Font::GetSymbol(part.ArmorPartType),
                            TextLocalExt::GetText(part.ArmorPartType)),
                durability(old), durability(part));
            add(P::Casing, "", old.Casing, part.Casing);
            add(P::Modules, "", old.MaxModulesCount, part.MaxModulesCount);
        }

        // Gain is how much closer the selected item comes to the normal value. With a normal of
        // 25, worn 40 and selected 30 give 15 - 5 = 10; the other way round it is -10.
        ItemComparison::Nearness Near(P stat, float worn, float selected, float normal)
        {
            // The product is positive only if both values lie strictly on the same side. Worn 10
            // and selected 40 around 25 give -15 * 15, hence no Gain, and a value exactly on the
            // normal gives 0, hence none either.
            const bool isOneSide = (worn - normal) * (selected - normal) > 0;
            return {stat, worn, selected,
                    isOneSide ? std::optional(std::abs(worn - normal) - std::abs(selected - normal)) : std::nullopt};
        }
    }

    ItemComparison ItemComparison::Of(const BaseEquipment& selected, const BaseEquipment* worn, const Character& hero)
    {
        // With nothing worn the item is compared with itself, which keeps the code below free of
        // null checks.
        const auto& source = worn ? *worn : selected;
        // Record 0 is the worn item, 1 the selected one and 2 the difference; the order of the
        // first two arguments decides this.
        const auto diff = EqDif::Compare(source, selected, hero);
        const auto *type = WeaponTypeOf(selected), *wornType = WeaponTypeOf(source);

        ItemComparison result;
        // An item compared with itself keeps OtherType. Two weapons need the same AttackType to be
        // SameType; where either item has no weapon type, as with armour or modules, there is
        // nothing to tell them apart by.
        if (&source != &selected && (!type || !wornType || type->AttackType == wornType->AttackType))
            result.Mode = ECompareCount::SameType;
        for (const auto& row : Rows)
        {
            // The selected item alone decides on the rows: with a melee weapon selected, the
            // Ranged rows stay out even if the worn one is ranged.
            if (!Applies(row.For, selected))
                continue;
            // Brings int and float fields alike to float, the type in which ComparedFigure stores
            // them.
            const auto read = [&](size_t record)
            { return std::visit([&](auto field) { return static_cast<float>(diff[record].*field); }, row.Field); };
            result.Figures.push_back({row.Stat, "", read(0), read(1), read(2), row.Counts, row.IsExtended});
            // `type` can't be null here, because Applies lets a Shield row through only for an
            // item with a weapon type.
            if (row.For == EFor::Shield)
                result.Figures.back().Title = TextLocalExt::GetSymbolAndName(row.Stat) + ": " +
                                              StringExtensions::InColorY(TextLocalExt::GetText(type->AttackType));
        }
        const float scale = MainConstants::GetEquipmentLevelMod(hero.Level);
        // Parts are paired by their index. If one list is shorter, the surplus parts of the other
        // get no figures, and an empty list on either side gives none at all.
        for (size_t i = 0; i < std::min(diff[0].ArmorParts.size(), diff[1].ArmorParts.size()); ++i)
            CreateArmorPartCompareItem(result.Figures, *diff[0].ArmorParts[i], *diff[1].ArmorParts[i], scale);
        // Has to wait until the part figures are in, as they are filtered too. A figure that falls
        // from 5 to 0 stays, since only one side is 0.
        std::erase_if(result.Figures, [&](const auto& figure) { return figure.Selected == 0 && figure.Worn == 0; });
        // Adds up percentages: counting differences of 10 and -4 beside one of 30 that doesn't
        // count give 6.
        for (const auto& figure : result.Figures)
            result.Total += figure.Counts ? figure.Difference : 0;

        const float weight = Applies(EFor::Armor, selected) ? NormalArmorWeight : NormalWeight;
        // Anomaly is rounded before it is judged, so that Gain agrees with the two values stored
        // beside it.
        result.Normals = {
            Near(P::Anomality, MathExtensions::Round(diff[0].Anomality, 1), MathExtensions::Round(diff[1].Anomality, 1),
                 NormalAnomaly),
            Near(P::Weight, static_cast<float>(diff[0].Weight), static_cast<float>(diff[1].Weight), weight)};
        return result;
    }
}
