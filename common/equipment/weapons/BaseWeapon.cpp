/*
 * Builds a weapon from its type and turns quality, sharpening and kills into damage, armour, price
 * and display lines. SetProk fixes BaseDamage, the damage methods scale it by level and
 * sharpening, and GetDps feeds the result into a formula chosen by attack type, which GetStatInfo
 * then shows. Most of this needs a Name that resolves to a type; GetItemType also copes with none.
 */
#include "common/equipment/weapons/BaseWeapon.h"

#include "base/Records.h"
#include "common/equipment/abilities/BuffTypes.h"
#include "common/equipment/combat/CombatProfile.h"
#include "common/equipment/weapons/BaseWeaponTypes.h"
#include "common/equipment/weapons/Font.h"
#include "common/player/MainConstants.h"
#include "common/player/heroes/Character.h"
#include "common/player/shop/MarketWeaponData.h"
#include "common/texts/TextLocalExt.h"
#include "common/texts/TextResource.h"
#include "common/util/EnumsExtensions.h"
#include "common/util/MathExtensions.h"
#include "common/util/Util.h"

namespace Trelvane::Common
{
    namespace
    {
        // OnKill and the progress text share these two thresholds, so the text and the actual
        // award count towards the same goals.
        constexpr int KillsToFirstComplect = 3'000;
        constexpr int KillsToSecondComplect = 30'000;
    }

    BaseWeapon::BaseWeapon(const BaseWeaponType& type, ERarety rarety, int prok)
    {
        // Name and type_ come first: SetRarety and SetProk below both read the type through
        // Type(), which compares the two.
        Name = type.Name;
        type_ = &type;
        // With a draw between 0 and 1 the factor runs from 0.85 to 1.15, and the fraction is cut
        // off. A type weight of 100 and a draw of 0.5 give 100; a draw of 0 gives 85.
        Weight = static_cast<float>(ToIntTruncated((Util::Rand() * 0.3 + 0.85) * type.Weight));
        SetRarety(rarety);
        TryAddComplect();
        Anomality = static_cast<float>(Util::Rand(50));
        SetProk(prok < 1 ? Util::GetProk() : prok);
    }

    const BaseWeaponType* BaseWeapon::Type() const
    {
        // The cached pointer is looked up again when it is empty or Name has changed since, so
        // assigning a new Name is enough to switch the type.
        if (!type_ || type_->Name != Name)
            type_ = BaseWeaponTypes::TypeByName(Name);
        return type_;
    }

    bool BaseWeapon::IsKulak() const
    {
        return Name == BaseWeaponTypes::NoWeaponString;
    }

    EItemType BaseWeapon::GetItemType() const
    {
        const auto* type = Type();
        // An unknown type is treated like attack type None and ends up as the general Weapon.
        switch (type ? type->AttackType : EAttackType::None)
        {
        case EAttackType::Melee: return EItemType::Melee;
        case EAttackType::Ranged: return EItemType::Ranged;
        case EAttackType::Magic: return EItemType::Magic;
        default: return EItemType::Weapon;
        }
    }

    Ref<BaseEquipment> BaseWeapon::Clone() const
    {
        // The copy takes over rarity, quality and extras as they are, but its kills are counted
        // from zero.
        auto copy = MakeRef<BaseWeapon>(*this);
        copy->BeginAnew();
        copy->KillCount = 0;
        return copy;
    }

    int BaseWeapon::GetZnachimost() const
    {
        // A two-handed weapon counts as much as two one-handed ones.
        return Type()->IsTwoHand() ? 4 : 2;
    }

    std::string BaseWeapon::GetKillsToNextComplectString() const
    {
        return BaseEquipment::GetKillsToNextComplectString(KillCount, KillsToFirstComplect, KillsToSecondComplect);
    }

    bool BaseWeapon::OnKill()
    {
        // The count is raised before the call, so the kill being reported is already included when
        // the thresholds are checked.
        return BaseEquipment::OnKill(++KillCount, KillsToFirstComplect, KillsToSecondComplect);
    }

    void BaseWeapon::SetRarety(ERarety rarety)
    {
        Rarety = rarety;
        // The tiers add up: Rare brings a special attack, Epic adds damage energy, Legend adds an
        // ability as well. A later call with a lower rarity takes none of them away here.
        if (rarety >= ERarety::Rare)
            TryAddSpecialAttack(MathExtensions::RandomS(BuffTypes::Ok.GetSpecialAttacks(*Type())));
        if (rarety >= ERarety::Epic)
            TryAddEnergy(EEnergyType::Damage);
        if (rarety >= ERarety::Legend)
            TryAddAbility();
    }

    void BaseWeapon::SetProk(int prok)
    {
        Prok = prok;
        // Starts from the type's damage and not from the current BaseDamage, so repeated calls do
        // not compound. Prok is stored before the coefficient is asked for, and the price is
        // updated last.
        BaseDamage = Type()->BaseDamage * GetProkCoefficient();
        UpdatePrice();
    }

    // In force: any hero may use any rarity.
    ERarety BaseWeapon::MaxRarityForLevel(int level)
    {
        // Levels up to 3 give Regular, 4 to 6 Rare, 7 to 9 Epic, and 10 upwards Legend.
        return level < 4 ? ERarety::Regular : level < 7 ? ERarety::Rare : level < 10 ? ERarety::Epic : ERarety::Legend;
    }

    // In force: damage does not depend on the rarity.
    float BaseWeapon::GetRaretyModifier(int charLevel, bool useLevelMod) const
    {
        // With useLevelMod the rarity is capped by level but never raised: a Legend weapon at
        // level 5 gets the multiplier of Rare.
        const auto rarety = useLevelMod ? std::min(Rarety, MaxRarityForLevel(charLevel)) : Rarety;
        return EnumsExtensions::GetRaretyMultiplier(rarety);
    }

    // In force: CharacterEquipment::TotalAnomality.
    float BaseWeapon::GetTotalAnomality() const
    {
        // Sharpening is a percentage on top, so 50 multiplies by 1.5.
        return Anomality * EnumsExtensions::GetRaretyMultiplier(Rarety) * (static_cast<float>(Sharpening) / 100 + 1);
    }

    float BaseWeapon::GetTotalPrice() const
    {
        const auto* market = Market == EMarketWeapon::None ? nullptr : MarketWeaponData::Type(Market);
        // The market cost is added after the coefficients and is therefore not scaled by them.
        return GetCostWithCoefficients(Type()->Price) + static_cast<float>(market ? market->Cost : 0);
    }

    int BaseWeapon::GetBasePrice() const
    {
        return MathExtensions::Round(Type()->Price);
    }

    // ---- damage ----

    float BaseWeapon::GetMeleeDamage(int level, int sharpening) const
    {
        return BaseDamage * MainConstants::GetDamageCoef(level, sharpening);
    }

    float BaseWeapon::GetRangeDamage(int level, int sharpening) const
    {
        // A third of the melee figure times Strength: 90 with a Strength of 2 gives 60. Magic
        // damage uses the same formula.
        return GetMeleeDamage(level, sharpening) / 3 * Type()->Strength;
    }

    float BaseWeapon::GetDamage(int level, int sharpening) const
    {
        switch (Type()->AttackType)
        {
        case EAttackType::Melee: return GetMeleeDamage(level, sharpening);
        case EAttackType::Ranged:
        case EAttackType::Magic: return GetRangeDamage(level, sharpening);
        default: return 0;
        }
    }

    float BaseWeapon::GetMeleeDamage(const Character& character) const
    {
        return GetMeleeDamage(character.Level, Sharpening);
    }

    float BaseWeapon::GetRangeDamage(const Character& character) const
    {
        return GetRangeDamage(character.Level, Sharpening);
    }

    float BaseWeapon::GetDamage(const Character& character) const
    {
        return GetDamage(character.Level, Sharpening);
    }

    float BaseWeapon::GetShieldArmor(int sharpening) const
    {
        // For a shield BaseDamage serves as armour: 50 with a sharpening of 10 gives 55. The
        // hero's level plays no part.
        return (static_cast<float>(sharpening) / 100 + 1) * BaseDamage;
    }

    float BaseWeapon::GetDps(const Character& character) const
    {
        const auto& type = *Type();
        // Shields leave before the attack type is looked at, so for them the result is armour and
        // not damage per second.
        if (type.IsShield())
            return GetShieldArmor();
        const auto holder = static_cast<float>(type.Holder);
        switch (type.AttackType)
        {
        case EAttackType::Melee: return GetDpsMelee(character);
        case EAttackType::Ranged:
            // Damage of a full holder over the time to fire and reload it. Damage 10, accuracy
            // 0.5, holder 20, reloading 1, attack speed 1 and 5 shots in line give 100 / (1 + 4) =
            // 20, before the critical factor.
            return GetRangeDamage(character) * type.Accuracy * holder /
                   (type.Reloading + type.AttackSpeed * holder / static_cast<float>(type.ShotsInLine)) *
                   type.GetCritPotential(character);
        case EAttackType::Magic:
            return GetDpsMagic(GetMagicDamage(character), holder, type.AttackSpeed,
                               character.CombatProfile->Common.Vision.GetValue(), type.Reloading,
                               type.GetCritPotential(character));
        default: return 0;
        }
    }

    float BaseWeapon::GetDpsMagic(float damage, float holder, float speed, float vision, float reloading,
                                  float critPotencial)
    {
        // Vision shortens the casting time but not the reloading; at a vision of 4 the speed
        // applies unchanged. Damage 10, holder 5, speed 1, vision 10, reloading 3 and a critical
        // factor of 1.5 give 50 / (2 + 3) * 1.5 = 15.
        return damage * holder / (holder * speed * 4 / vision + reloading) * critPotencial;
    }

    float BaseWeapon::GetDpsMelee(const Character& character) const
    {
        const auto& type = *Type();
        // Prevents a division by zero for types without an attack time.
        if (type.AttackSpeed <= 0)
            return 0;
        // Called directly for a weapon of another attack type, this leaves out the critical bonus.
        const float crit = type.AttackType == EAttackType::Melee ? type.GetCritPotential(character) : 1;
        return GetMeleeDamage(character) / type.AttackSpeed * crit;
    }

    // ---- texts ----

    std::string BaseWeapon::GetName() const
    {
        return TextLocalExt::GetTextM(Rarety) + TextLocalExt::Name(*this) + " " + GetComplectName();
    }

    std::vector<EquipmentStatInfo> BaseWeapon::GetStatInfo(const Character& character) const
    {
        const auto& type = *Type();
        std::vector<EquipmentStatInfo> lines;
        // Values lose their fraction here, so a distance of 2.222 is shown as 2.
        const auto add = [&](std::string_view icon, const std::string& name, float value)
        { lines.push_back({std::string(icon), name, ToIntTruncated(value)}); };

        const auto icon = Font::GetSymbol(type.AttackType);
        if (type.IsShield())
            add(icon, TextResource::Armor, BaseDamage);
        else
            add(icon, TextResource::DPS, GetDps(character));
        if (type.AttackType == EAttackType::Melee)
        {
            add(Font::AttackArea, TextResource::Площадь, static_cast<float>(type.AttackArea));
            add(Font::Targets, TextResource::Targets, static_cast<float>(type.MaxTargets));
            add(Font::AttackRange, TextResource::Длина, type.AttackDistance);
            // Melee ends here, which keeps the holder line below to ranged and magic weapons.
            return lines;
        }
        if (type.AttackType == EAttackType::Ranged)
        {
            add(Font::DamageRadius, TextResource::Радиус, static_cast<float>(type.DamageRadius));
            // Accuracy is stored as a share and shown in percent: 0.75 becomes 75.
            add(Font::Accuracy, TextResource::Точность, type.Accuracy * 100);
            add(Font::AttackRange, TextResource::Длина, type.AttackRange);
        }
        if (type.AttackType == EAttackType::Magic)
            add(Font::Pereskok, TextResource::Targets, static_cast<float>(type.Pereskok));
        if (type.AttackType != EAttackType::None)
            add(Font::Holder, TextResource::Обойма, static_cast<float>(type.Holder));
        return lines;
    }
}
