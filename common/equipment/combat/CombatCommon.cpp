/*
 * Computes the body side of a fighter's battle profile: armour parts, shields, armour and six
 * physical stats. Init derives them from the worn equipment and the characteristics. In battle,
 * damage shows in the Coef of the parts, and ReCalcTotalDurability lets them fail or recover and
 * then brings TotalDurability into line. The list partsInPlay_ decides which of the six parts
 * ArmorParts and GetArmorPart hand out.
 */
#include "common/equipment/combat/CombatCommon.h"

#include <stdexcept>

#include "common/equipment/BaseArmor.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/equipment/abilities/CharacteristicsGroup.h"
#include "common/equipment/abilities/Mastery.h"
#include "common/equipment/combat/CombatProfile.h"
#include "common/equipment/weapons/BaseWeaponType.h"
#include "common/player/MainConstants.h"
#include "common/player/heroes/Character.h"
#include "common/util/CLog.h"

namespace Trelvane::Common
{
    namespace
    {
        // Clears whatever is a number.
        struct Clearing
        {
            template <class... Fields>
            void operator()(const char*, Fields&... fields)
            {
                (Clear(fields), ...);
            }

            // An ArmorPartCombat lands here as well, since Atribute is its nearer base. Only V
            // goes to 0; P, Coef and the damage flags stay.
            static void Clear(Atribute& atribute) { atribute.Clear(); }
            static void Clear(IAttribute&) {}
        };

        // What worn anomaly, weight and colour leave of a characteristic, on the scale of 100 points.
        void InitFisics(CombatCommon& common, const CharacteristicsGroup& characteristics)
        {
            // Each of the three shares raises one stat and lowers another by the same amount. A
            // weight of 1000 gives 0.2, so Charge is taken at 1.2 and Movement at 0.8. Below 25
            // anomaly or 700 weight the share is negative and the effect turns round.
            const float anomaly = (common.TotalAnomaly.V - 25) / 83;
            const float weight = (common.TotalWeight.V - 700) / 1500;
            const float color = common.Color.V * 0.3f / 50;
            common.Vision.V = characteristics.Power.GetFisik(1 + anomaly);
            common.Movement.V = characteristics.Speed.GetFisik(1 - weight);
            common.Immunity.V = characteristics.Intellect.GetFisik(1 - color);
            common.Charge.V = characteristics.Endurance.GetFisik(1 + weight);
            common.Initiative.V = characteristics.Dexterity.GetFisik(1 + color);
            common.Stamina.V = characteristics.Wisdom.GetFisik(1 - anomaly);
        }

        float ShieldOf(const BaseArmor& armor, EEnergy energy, int base, float levelMod)
        {
            // An armour without this energy has no such shield. Otherwise the three factors
            // multiply: 1.5 x 40 x 0.5 gives 30.
            const auto feature = armor.GetEquipmentEnergy(energy);
            return feature ? levelMod * static_cast<float>(base) * feature->GetValue() : 0;
        }
    }

    void CombatCommon::Init(Character& character, CombatProfile& profile)
    {
        const auto& equipment = *character.Equipment;
        auto& armor = *equipment.Armor;
        const float levelMod = MainConstants::GetEquipmentLevelMod(character.Level);
        if (armor.ArmorParts.empty())
        {
            CLog::Error(character.Name + " Armor.ArmorParts == null: armor=" + armor.ToString());
            // The chest is added to the worn armour itself, so it stays there after Init, and it
            // comes before the durability is worked out.
            armor.ArmorParts.push_back(MakeRef<ArmorPart>(EArmorPart::Chest));
        }

        Type.V = armor.ArmorType;
        Structure.V = armor.StructureType;
        TotalDurability.V = armor.GetDurability(character);
        RotationSpeed.V = 500;
        RegenShields.V = 0.83f;
        Regen.V = 1;
        Color.V = equipment.GetColorDelta();
        TotalWeight.V = equipment.TotalWeight();
        TotalAnomaly.V = equipment.TotalAnomality();
        // Needs TotalWeight from above. A weight of 800, 3 points of Endurance and a consumption
        // of 1 give 2 + 0.75 + 1.25 = 4.
        Autonomy.V = (TotalWeight.V / 400 + static_cast<float>(character.Levelup.Endurance) * 0.25f + 1.25f) /
                     Mastery::EnergyComsuption(character);
        // Reads Color, TotalWeight and TotalAnomaly, so it has to follow them.
        InitFisics(*this, *character.Characteristics);

        std::vector<EArmorPart> parts;
        for (const auto& item : armor.ArmorParts)
            if (IsMember(item->ArmorPartType) && item->ArmorPartType != EArmorPart::None)
            {
                auto& part = PartOf(item->ArmorPartType);
                // Coef and the damage flags are not touched, so wounds outlast a new calculation:
                // at Coef 0.5, a V raised from 200 to 240 leaves 120 hit points.
                part.V = levelMod * static_cast<float>(item->Durability);
                part.P = static_cast<float>(item->Casing);
                part.Part = item;
                // The handler holds a reference to the profile, which must therefore outlive it. A
                // copied part starts without the handler and so does not call back into the old
                // profile.
                part.OnInnerDamageModules = [&profile](ArmorPartCombat& damaged) { profile.DamageModules(damaged); };
                profile.BindLimb(part);
                parts.push_back(item->ArmorPartType);
            }
        SetArmorParts(std::move(parts));

        if (!armor.Energy.empty())
        {
            IceShield.V = ShieldOf(armor, EEnergy::Ice, armor.IceShield, levelMod);
            FireShield.V = ShieldOf(armor, EEnergy::Fire, armor.FireShield, levelMod);
            ElectricityShield.V = ShieldOf(armor, EEnergy::Electro, armor.ElectricityShield, levelMod);
        }

        const auto& left = equipment.LeftWeapon;
        if (left && left->Type()->IsShield())
            if (auto* guarded = ArmorAgainst(left->Type()->AttackType))
                guarded->V = left->GetShieldArmor();
    }

    std::vector<ArmorPartCombat*> CombatCommon::ArmorParts() const
    {
        std::vector<ArmorPartCombat*> parts;
        parts.reserve(partsInPlay_.size());
        for (const auto part : partsInPlay_)
            parts.push_back(GetArmorPart(part));
        return parts;
    }

    ArmorPartCombat* CombatCommon::GetArmorPart(EArmorPart part) const
    {
        const bool isInPlay = std::ranges::find(partsInPlay_, part) != partsInPlay_.end();
        // Being const covers only the lookup: through the pointer the caller can change the part.
        return isInPlay ? &const_cast<CombatCommon*>(this)->PartOf(part) : nullptr;
    }

    void CombatCommon::SetArmorParts(std::vector<EArmorPart> parts)
    {
        // std::unique drops only equal neighbours, so sorting must come first; it also fixes the
        // order in which ArmorParts lists the parts.
        std::ranges::sort(parts);
        parts.erase(std::unique(parts.begin(), parts.end()), parts.end());
        partsInPlay_ = std::move(parts);
    }

    ArmorPartCombat& CombatCommon::PartOf(EArmorPart part)
    {
        switch (part)
        {
        case EArmorPart::Back: return Back;
        case EArmorPart::LeftHand: return LeftHand;
        case EArmorPart::RightHand: return RightHand;
        case EArmorPart::LeftLeg: return LeftLeg;
        case EArmorPart::RightLeg: return RightLeg;
        default: return Chest;
        }
    }

    void CombatCommon::Clear()
    {
        Clearing clearing;
        VisitFields(clearing);
        // Has to follow the clearing, which sets these three to 0 as well.
        DefaultEnergies();
    }

    void CombatCommon::DefaultEnergies()
    {
        FuryEnergy.V = MoraleEnergy.V = VitalityEnergy.V = 100;
    }

    void CombatCommon::DefaultEnergiesCoef()
    {
        // With the V of 100 from DefaultEnergies, fury and morale start at 10 and vitality starts
        // full.
        FuryEnergy.Coef = MoraleEnergy.Coef = 0.1f;
        VitalityEnergy.Coef = BonusXP.Coef = 1;
    }

    void CombatCommon::SetAllShields(int value)
    {
        IceShield.V = FireShield.V = ElectricityShield.V = static_cast<float>(value);
    }

    void CombatCommon::SetAllDefences(int value)
    {
        MeleeDefence.V = RangeDefence.V = MagicDefence.V = static_cast<float>(value);
    }

    void CombatCommon::SetAllArmors(int value)
    {
        MeleeArmor.V = RangeArmor.V = MagicArmor.V = static_cast<float>(value);
    }

    void CombatCommon::AddAllArmors(int add)
    {
        for (auto* armor : {&MeleeArmor, &RangeArmor, &MagicArmor})
            armor->V += static_cast<float>(add);
    }

    Atribute* CombatCommon::ArmorAgainst(EAttackType type)
    {
        switch (type)
        {
        case EAttackType::Melee: return &MeleeArmor;
        case EAttackType::Ranged: return &RangeArmor;
        case EAttackType::Magic: return &MagicArmor;
        default: return nullptr;
        }
    }

    float CombatCommon::GetArmor(EAttackType type) const
    {
        const auto* armor = const_cast<CombatCommon*>(this)->ArmorAgainst(type);
        // Gives the value in battle, V x Coef, and 0 for a type without armour.
        return armor ? armor->GetValue() : 0;
    }

    // Pairs each characteristic with the same stat as InitFisics does, and throws for any other
    // type.
    float CombatCommon::GetFisik100(EParamType characteristic) const
    {
        switch (characteristic)
        {
        case EParamType::CharPower: return GetVision100();
        case EParamType::CharSpeed: return GetMovement100();
        case EParamType::CharIntellect: return GetImmunity100();
        case EParamType::CharEndurance: return GetCharge100();
        case EParamType::CharDexterity: return GetInitiative100();
        case EParamType::CharWisdom: return GetStamina100();
        default: throw std::invalid_argument("No Fisik for " + NameOf(characteristic));
        }
    }

    float CombatCommon::GetFisicksSum() const
    {
        return Vision.V + Movement.V + Immunity.V + Charge.V + Initiative.V + Stamina.V;
    }

    float CombatCommon::GetFisicksSum100() const
    {
        return GetVision100() + GetMovement100() + GetImmunity100() + GetCharge100() + GetInitiative100() +
               GetStamina100();
    }

    void CombatCommon::FisicsTo100()
    {
        Vision.V = GetVision100();
        Movement.V = GetMovement100();
        Immunity.V = GetImmunity100();
        Charge.V = GetCharge100();
        Initiative.V = GetInitiative100();
        Stamina.V = GetStamina100();
    }

    // Not to be run twice on the same values, as it would divide again. From 50 points Vision
    // becomes 2.5 and Immunity 20.
    void CombatCommon::FisicsToGame()
    {
        Vision.V /= 20;
        Movement.V /= 30;
        // The one inverse scale: more points give a smaller number. The floor of 1 prevents a
        // division by 0 and caps the result at 1000.
        Immunity.V = 1000 / std::max(1.0f, Immunity.V);
        Charge.V /= 3;
        Initiative.V /= 6.5f;
        Stamina.V /= 35;
    }

    float CombatCommon::GetStavkasSum() const
    {
        // Sums what the stakes are worth on average: a V of 50 at a chance of 20 percent adds 10.
        return (Reversal.GetVP() + Weakness.GetVP() + Dodge.GetVP() + Refill.GetVP() + Extension.GetVP() +
                Critical.GetVP()) /
               100;
    }

    float CombatCommon::GetDurabilityDpsCoef() const
    {
        // Takes both V and P as percent: 50 and 20 give 1.1, which turns a durability of 2000 into
        // 2200.
        return 1 + Reversal.GetVP() / 10000;
    }

    float CombatCommon::GetDurabilityDps() const
    {
        return TotalDurability.V * GetDurabilityDpsCoef();
    }

    void CombatCommon::ReCalcTotalDurability()
    {
        // A part whose modules fail has the whole profile calculated anew, and with it what the parts can hold.
        for (auto* part : ArmorParts())
            part->CheckDamaged();
        float sum = 0;
        // The list is fetched again, since the handlers called above may have changed which parts
        // are in play.
        for (const auto* part : ArmorParts())
            sum += part->GetValue();
        // Moves Coef and leaves V: 150 hit points left of 200 give 0.75.
        TotalDurability.SetValue(sum);
    }

    float CombatCommon::GetHealthCoef() const
    {
        // The weaker of chest and back decides, so 0.8 and 0.5 give 0.5. A back without hit points
        // is ignored.
        return Back.V > 0 ? std::min(Back.Coef, Chest.Coef) : Chest.Coef;
    }

    // In force: Person::GetCurrentHealth, with the wounds.
    float CombatCommon::GetCurrentHealth() const
    {
        return Back.V > 0 ? std::min(Back.V, Chest.V) : Chest.V;
    }

    float CombatCommon::GetHumanoidHealthAvgCoef() const
    {
        // Always divides by six, so a part out of play counts with whatever Coef it holds. One
        // part at 0.4 and five at 1 give 0.9.
        return (Chest.Coef + Back.Coef + LeftHand.Coef + RightHand.Coef + LeftLeg.Coef + RightLeg.Coef) / 6;
    }
}
