#pragma once

#include <memory>
#include <span>
#include <string>
#include <vector>

#include "base/Flags.h"
#include "common/equipment/abilities/EAbility.h"
#include "common/equipment/combat/CombatAttack.h"
#include "common/equipment/combat/CombatCommon.h"
#include "common/equipment/combat/DamageBonus.h"
#include "common/equipment/combat/EPersonRace.h"
#include "common/equipment/combat/ERecover.h"
#include "common/equipment/weapons/EWeapon.h"
#include "common/equipment/weapons/EWeaponCombination.h"
#include "common/equipment/weapons/Hand.h"
#include "common/terra/buildings/EBuilding.h"

namespace Trelvane::Common
{
    struct BaseModule;
    struct BaseWeaponType;
    struct Building;
    struct EquipmentDopParam;
    struct PlayerAlly;

    // The stages of a hero's profile, as flags.
    ENUM(ECombatProfileCalc, int, Base, Modules = 4, Complects = 8, Combinations = 16, Full = 28, SaveAll = 60)

    // The hero that a profile was last calculated for. A battle may go on with the profile of a hero whom a newer copy
    // has replaced: then there is none.
    class ProfileHero
    {
    public:
        ProfileHero& operator=(Character* hero);

        explicit operator bool() const { return !life_.expired(); }
        Character* Get() const { return *this ? hero_ : nullptr; }
        Character* operator->() const { return Get(); }
        Character& operator*() const { return *Get(); }

    private:
        Character* hero_ = nullptr;
        std::weak_ptr<const void> life_;
    };

    // Everything that a fighter brings into battle. A hero's is calculated from its characteristics and worn items,
    // that of any other fighter comes from CombatProfiles and is then made stronger for league, force and level.
    struct CombatProfile
    {
        static constexpr int ArmorPartsHumanoidCount = 6;
        static constexpr int ArmorPartsMobCount = 1;
        static constexpr float ComboShtraf2Weapons = 0.9f; // two kinds of weapon at once

        std::string BattleSound;
        std::string HurtSound = "Human";
        CombatCommon Common;
        CombatAttack Attack;
        Hand RightHand{EHand::Right};
        Hand LeftHand{EHand::Left};
        std::vector<DamageBonus> DamageBonuses; // on damage done
        std::vector<DamageBonus> ArmorBonuses;  // on damage taken
        std::vector<EAbility> Ability;
        EWeaponCombination WeaponCombination = EWeaponCombination::None;
        EPersonTarget PersonGroup = EPersonTarget::None; // the groups that it belongs to
        std::vector<EPersonTarget> Priority;             // whom it attacks first
        ERecover Recover = ERecover::No;
        bool AttackInMove = false;
        bool ChangeSize = false; // its body may be scaled by its weight
        bool IsEscape = false;   // it may flee when badly hurt
        bool IsInit = false;
        ECombatProfileCalc Stage = ECombatProfileCalc::Base;

        FIELDS(BattleSound, HurtSound, Common, Attack, RightHand, LeftHand, DamageBonuses, ArmorBonuses, Ability,
               WeaponCombination, PersonGroup, Priority, Recover, AttackInMove, ChangeSize, IsEscape, IsInit, Stage)

        // ---- what it holds ----
        bool IsTwoSwordsCombination() const { return WeaponCombination == EWeaponCombination::SwordSword; }
        bool IsTwoStuffCombination() const { return WeaponCombination == EWeaponCombination::StaffStaff; }
        bool IsSwordCombination() const { return HasAny(WeaponCombination, EWeaponCombination::Sword); }
        bool IsRiffleCombination() const { return HasAny(WeaponCombination, EWeaponCombination::Riffle); }
        bool IsStuffCombination() const { return HasAny(WeaponCombination, EWeaponCombination::Staff); }
        bool IsShieldCombination() const { return HasAny(WeaponCombination, EWeaponCombination::Shield); }
        bool IsRanged() const { return HasAny(WeaponCombination, EWeaponCombination::AnyRange); }
        float GetAttackDistanceRange() const;
        float GetAttackDistance(EAttackType type) const;
        float GetAttackDistance() const;
        float GetAttackSpeed(const Hand& hand, EAttackType type) const;

        // ---- a hero's calculation ----
        // Calculates for the given hero, or again for the last one.
        void Calculate(Character* character, ECombatProfileCalc calc);
        void CalcBase();
        void CalcStavkas(const Character& character);
        void CalcWeaponDops();
        void CalcWeaponDops(const BaseWeapon* weapon, int hand);
        void CalcWeaponDops(const std::vector<EquipmentDopParam>& dops, int hand);
        void CalcModules();
        void AddModulesEnergy(const std::vector<Ref<BaseModule>>& modules);
        void CalcComplects();
        void CalcCombinations();
        void CalcMarketWeaponDops();
        void CalcMarketWeaponDops(const BaseWeapon* weapon, int hand);
        void SetRangeMagicAttack();
        void CalcBaseCP();
        static EWeaponCombination GetWeaponCombination(const BaseWeapon* right, const BaseWeapon* left);
        float GetBaseCP() const;
        float GetPervichkasSum() const;
        // The profile after each stage, when SaveAll asked for it; the profile itself is the last one.
        std::vector<Ref<CombatProfile>>& GetStages() { return stages_; }
        std::string GetProfileCalcStages(); // a table of the stages, for developers

        // ---- damage ----
        static float GetCritPotentialDmg(float dmg, float crit, float chance);
        float GetMeleeDPS(const Hand& hand) const;
        float GetRangeDPS(const Hand& hand) const;
        float GetMagicDPS(const Hand& hand) const;
        float GetRangeMagicDPS(const Hand& hand) const;

        // ---- any stat by its kind ----
        // What the answer refers to lives as long as the profile. Stats that are reckoned on the spot can be changed,
        // but the profile does not hear of it.
        Ref<IAttribute> GetAttribute(EParamType type);
        std::string GetParamInfo(EParamType type, int round) { return GetAttribute(type)->GetInfo(round); }
        void SetValueCoef(int coef, std::span<const EParamType> atributes);
        std::vector<Ref<IAttribute>> GetAllAttributes(); // of both hands the right one
        // Those of one part: CombatCommon, CombatAttack or Hand.
        template <class Part>
        static std::vector<Ref<IAttribute>> GetAttributes(Part& part);
        template <class Part>
        static void SetAtributes(const std::vector<Ref<IAttribute>>& data, Part& part);
        EParamType GetMaxParam() const; // the hero's best characteristic
        float GetActiveComplects() const;
        float GetActiveTriggers() const;
        float GetActiveAttributes() const;
        float GetActiveModules() const;
        float GetDamageCoef30() const;
        std::string ToString() const;
        std::string ToStringParams();
        static std::string GetStringParams(const std::vector<Ref<IAttribute>>& atributes);
        std::string ToStringMelt() const;

        // ---- strength for league, force, level and form ----
        void AddForceToEnemy(int terraForce, int nabeg);
        void AddForceToDemon(int heroLevel);
        void AddForceToAlly(const PlayerAlly& ally);
        void AddForceToAlly(int form, int level, int melt);
        void AddForceToBuilding(const Building& building);
        void AddForceToBuilding(EBuilding building, int form, int upgrade, int melt);
        static double BuildingCpCoefficient(int form, int upgrade, int league);
        void AddForceToAttakDefence(double procent);
        void AddForceToWeight(double procent);
        void AddForceToMaxStat(double procent);
        void AddForceToDamageAndDurability(double procent);
        void AddForceToDamage(double procent);
        void AddForceToDurability(double procent);
        void AddForceToCp(double procent);
        void AddForceToArmor(double procent);
        void AddForceToStats(double procent);
        void AddArmor(int armorBonus);
        void AddDamage(int damageBonus);

        // ---- battle ----
        void DistributeHp(EPersonRace race); // spreads the durability over the armour parts
        ArmorPartCombat* GetArmorPart(EArmorPart id) { return Common.GetArmorPart(id); }
        void DamageArm(ArmorPartCombat& part);
        void DamageLeg(ArmorPartCombat& part);
        void DamageModules(ArmorPartCombat& part);
        void BindLimb(ArmorPartCombat& part); // lets a broken arm or leg hinder the fighter
        void BattleArmorPartDestroy(Atribute& part);
        void DecreaseEnergies();
        void CalcCP();

    private:
        Ref<IAttribute> Reckon(EParamType type) const;
        void SaveStage(ECombatProfileCalc stage);
        void ApplyCombination(const BaseWeaponType& right);
        void ApplyWeaponKind(EWeapon weapon);

        ProfileHero character_;
        Uncopied<std::vector<Ref<CombatProfile>>> stages_;
    };
}
