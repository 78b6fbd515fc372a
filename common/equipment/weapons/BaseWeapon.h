/*
 * Holds what sets one weapon apart from others of its type, while the fixed figures stay in
 * BaseWeaponType and are reached through Type(). Rarity and quality are changed through SetRarety
 * and SetProk, since these also update the extras, the base damage and the price. Damage can be
 * asked for a given level and sharpening, or for a character, in which case the weapon's own
 * Sharpening is used.
 */
#pragma once

#include "common/equipment/BaseEquipment.h"
#include "common/equipment/EquipmentDopParam.h"
#include "common/equipment/combat/IBloodCollect.h"
#include "common/player/shop/EMarketWeapon.h"

namespace Trelvane::Common
{
    struct BaseWeaponType;

    // A weapon or shield of one of the weapon types.
    struct BaseWeapon : BaseEquipment, IBloodCollect
    {
        float BaseDamage = 0; // the type's, for the weapon's quality
        std::vector<EquipmentDopParam> Dops;
        // Any value but None can add the cost of its market entry to GetTotalPrice.
        EMarketWeapon Market = EMarketWeapon::None;

        // The type pointer is not listed; Type() finds it again from Name.
        FIELDS_AFTER(BaseEquipment, BaseDamage, Dops, Market, KillCount)

        BaseWeapon() = default;
        // A quality below 1 is drawn.
        BaseWeapon(const BaseWeaponType& type, ERarety rarety, int prok);

        const BaseWeaponType* Type() const; // nullptr, and a log line, for a name without a type
        bool IsKulak() const;               // the bare hand

        EItemType GetItemType() const override;
        Ref<BaseEquipment> Clone() const override;
        int GetZnachimost() const;
        int GetComplectZnachimost() const override { return GetZnachimost(); }
        int GetEnergyZnachimost() const override { return GetZnachimost(); }
        int GetSharpProcentPerElement() const override { return 2; }
        std::string GetKillsToNextComplectString() const override;
        void SetRarety(ERarety rarety) override;
        float GetTotalPrice() const override;
        // The arguments change places: sharpening comes first here, level first in GetDamage.
        float GetSharpParam(int sharp, int characterLevel) const override { return GetDamage(characterLevel, sharp); }
        void SetProk(int prok) override;
        std::vector<EquipmentStatInfo> GetStatInfo(const Character& character) const override;
        std::string GetName() const override;
        int GetBasePrice() const override;
        bool OnKill() override;

        static ERarety MaxRarityForLevel(int level);
        float GetRaretyModifier(int charLevel, bool useLevelMod) const;
        float GetTotalAnomality() const;

        // Does not look at the attack type; GetDamage is the one that chooses the formula and
        // gives 0 for None.
        float GetMeleeDamage(int level, int sharpening) const;
        float GetRangeDamage(int level, int sharpening) const;
        float GetMagicDamage(int level, int sharpening) const { return GetRangeDamage(level, sharpening); }
        float GetDamage(int level, int sharpening) const;
        float GetMeleeDamage(const Character& character) const;
        float GetRangeDamage(const Character& character) const;
        float GetMagicDamage(const Character& character) const { return GetRangeDamage(character); }
        float GetDamage(const Character& character) const;
        float GetShieldArmor(int sharpening) const;
        float GetShieldArmor() const { return GetShieldArmor(Sharpening); }

        float GetDps(const Character& character) const;
        float GetDpsMelee(const Character& character) const;
        // Works on bare numbers, so the formula can be used without a weapon or a character.
        static float GetDpsMagic(float damage, float holder, float speed, float vision, float reloading,
                                 float critPotencial);

    private:
        // A cache that the const method Type() fills, hence mutable. It does not own the type,
        // which must outlive the weapon, and a copied weapon takes the pointer along.
        mutable const BaseWeaponType* type_ = nullptr;
    };
}
