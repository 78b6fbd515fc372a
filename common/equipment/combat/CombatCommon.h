#pragma once

#include <vector>

#include "common/equipment/EArmorType.h"
#include "common/equipment/combat/ArmorPartCombat.h"
#include "common/equipment/combat/EAttackType.h"
#include "common/equipment/combat/EnumAtribute.h"

namespace Trelvane::Common
{
    struct Character;
    struct CombatProfile;

    // What a fighter is made of: durability and armour parts, defences, shields, energies, body and mind.
    // A stake has a strength V and a chance P. The six physical stats (Vision, Movement, Immunity, Charge,
    // Initiative, Stamina) are kept on the game's scale; the calculation works on a scale of about 100 points.
    struct CombatCommon
    {
        Atribute CombatPotential{EParamType::CombatPotential};
        Atribute TotalDurability{EParamType::TotalDurability};
        ArmorPartCombat Chest{EParamType::ChestHp, EArmorPart::Chest};
        ArmorPartCombat Back{EParamType::BackHp, EArmorPart::Back};
        ArmorPartCombat RightHand{EParamType::RightArmHp, EArmorPart::RightHand};
        ArmorPartCombat LeftHand{EParamType::LeftArmHp, EArmorPart::LeftHand};
        ArmorPartCombat RightLeg{EParamType::RightLegHp, EArmorPart::RightLeg};
        ArmorPartCombat LeftLeg{EParamType::LeftLegHp, EArmorPart::LeftLeg};
        Atribute MeleeDefence{EParamType::MeleeDefence};
        Atribute MagicDefence{EParamType::MagicDefence};
        Atribute RangeDefence{EParamType::RangeDefence};
        Atribute MeleeArmor{EParamType::MeleeArmor};
        Atribute MagicArmor{EParamType::MagicArmor};
        Atribute RangeArmor{EParamType::RangeArmor};
        Atribute FireShield{EParamType::FireShield};
        Atribute IceShield{EParamType::IceShield};
        Atribute ElectricityShield{EParamType::ElectricityShield};
        Atribute FuryEnergy{EParamType::FuryEnergy};
        Atribute MoraleEnergy{EParamType::MoraleEnergy};
        Atribute VitalityEnergy{EParamType::VitalityEnergy};
        Atribute RegenEnergy{EParamType::CommonRegenEnergy};
        Atribute RegenShields{EParamType::CommonRegenShields};
        Atribute Regen{EParamType::CommonRegen};
        Atribute DeathEvasion{EParamType::DeathEvasion};
        Atribute KineticEvasion{EParamType::KineticEvasion};
        Atribute AbilityEvasion{EParamType::AbilityEvasion};
        Atribute Mind{EParamType::Mind};
        Atribute Body{EParamType::Body};
        Atribute Initiative{EParamType::MindInitiative};
        Atribute Immunity{EParamType::MindImmunity};
        Atribute Stamina{EParamType::MindStamina};
        Atribute Movement{EParamType::BodyMovement};
        Atribute Acceleration{EParamType::CommonAcceleration};
        Atribute Charge{EParamType::BodyCharge};
        Atribute Vision{EParamType::BodyVision};
        Atribute Autonomy{EParamType::CommonAutonomy};
        Atribute Reversal{EParamType::StavkaReversal};
        Atribute Weakness{EParamType::StavkaWeakness};
        Atribute Dodge{EParamType::StavkaDodge};
        Atribute Refill{EParamType::StavkaRefill};
        Atribute Extension{EParamType::StavkaExtension};
        Atribute Critical{EParamType::StavkaCritical};
        EnumAtribute<EArmorType> Type{EParamType::ArmorType};
        EnumAtribute<EArmorStructure> Structure{EParamType::ArmorStructure};
        Atribute TotalAnomaly{EParamType::TotalAnomaly};
        Atribute TotalWeight{EParamType::TotalWeight};
        Atribute Color{EParamType::Color};
        Atribute RotationSpeed{EParamType::CommonRotationSpeed, 500};
        Atribute BonusXP{EParamType::BonusXP};

        FIELDS(CombatPotential, TotalDurability, Chest, Back, RightHand, LeftHand, RightLeg, LeftLeg, MeleeDefence,
               MagicDefence, RangeDefence, MeleeArmor, MagicArmor, RangeArmor, FireShield, IceShield, ElectricityShield,
               FuryEnergy, MoraleEnergy, VitalityEnergy, RegenEnergy, RegenShields, Regen, DeathEvasion, KineticEvasion,
               AbilityEvasion, Mind, Body, Initiative, Immunity, Stamina, Movement, Acceleration, Charge, Vision,
               Autonomy, Reversal, Weakness, Dodge, Refill, Extension, Critical, Type, Structure, TotalAnomaly,
               TotalWeight, Color, RotationSpeed, BonusXP)

        // The armour parts that take part in the fight, in the order of their slots: six of a humanoid, the chest
        // alone of anyone else. Set by the calculation and by CombatProfile::DistributeHp; a copy has none.
        std::vector<ArmorPartCombat*> ArmorParts() const;
        ArmorPartCombat* GetArmorPart(EArmorPart part) const; // nullptr when it takes no part
        ArmorPartCombat& PartOf(EArmorPart part);             // the record itself, whether it takes part or not
        void SetArmorParts(std::vector<EArmorPart> parts);

        // Takes durability, parts, shields and physical stats from the hero's worn armour.
        void Init(Character& character, CombatProfile& profile);

        void Clear(); // every number but the chances and coefficients; the energies are full again
        void DefaultEnergies();
        void DefaultEnergiesCoef(); // how a battle begins
        void SetAllShields(int value);
        void SetAllDefences(int value);
        void SetAllArmors(int value);
        void AddAllArmors(int add);
        float GetArmor(EAttackType type) const;

        // Physical stats on the scale of 100 points.
        float GetVision100() const { return Vision.V * 20; }
        float GetMovement100() const { return Movement.V * 30; }
        float GetImmunity100() const { return 1000 / Immunity.V; }
        float GetCharge100() const { return Charge.V * 3; }
        float GetInitiative100() const { return Initiative.V * 6.5f; }
        float GetStamina100() const { return Stamina.V * 35; }
        float GetFisik100(EParamType characteristic) const; // the one that the hero's characteristic drives
        float GetFisicksSum() const;
        float GetFisicksSum100() const;
        void FisicsTo100();
        void FisicsToGame();
        float GetGameVisionFromNonGame() const { return Vision.V / 20; }

        float GetStavkasSum() const;
        float GetDurabilityDpsCoef() const;
        float GetDurabilityDps() const;

        void ReCalcTotalDurability(); // from the parts, which then fail, break or mend
        float GetFullHealth() const { return Chest.V; }
        float GetHealthCoef() const;
        float GetCurrentHealth() const;
        float GetHumanoidHealthAvgCoef() const;
        bool IsLegDamaged() const { return LeftLeg.IsDamaged || RightLeg.IsDamaged; }

    private:
        Atribute* ArmorAgainst(EAttackType type);

        std::vector<EArmorPart> partsInPlay_;
    };
}
