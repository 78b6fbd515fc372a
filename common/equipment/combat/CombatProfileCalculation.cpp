/*
 * Builds a hero's combat profile from characteristics, worn armour, weapons, modules and sets, and
 * derives combat power and damage per second from it. Calculate drives the work: it resets the
 * common stats, fills in base values and weapon extras, then runs the module, set and combination
 * stages that the flags ask for, each changing the numbers left by the one before. Market extras
 * and shot timing follow, then the combat power, and last the return of the physical stats to the
 * game's scale. Because the stages add and multiply in place, their order is part of the result,
 * and they rely on the hero and equipment checks made at the start.
 */
#include <algorithm>

#include <fmt/format.h>

#include "base/Records.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/equipment/abilities/CharacteristicsGroup.h"
#include "common/equipment/combat/CombatProfile.h"
#include "common/equipment/combat/ParamTypeExt.h"
#include "common/equipment/modules/BaseModuleType.h"
#include "common/equipment/weapons/BaseWeaponType.h"
#include "common/player/heroes/Character.h"
#include "common/player/shop/MarketWeaponData.h"
#include "common/util/CLog.h"
#include "common/util/MathExtensions.h"

// How a hero's profile comes about, stage by stage. The physical stats are on the scale of 100 points until the end.
namespace Trelvane::Common
{
    namespace
    {
        // Whether the hero wears what a profile is made of.
        bool IsDressed(const Character* character)
        {
            // The hero may be nullptr here, when none was ever given or the last one no longer
            // lives.
            const auto* equipment = character ? character->Equipment.get() : nullptr;
            if (!equipment || !equipment->Armor)
            {
                CLog::ActualInfo(fmt::format("CalculateCombatProfile: Character={0}, Equipment={1}, Armor={2}",
                                             character ? character->ToString() : "",
                                             equipment ? equipment->ToString() : "", ""));
                return false;
            }
            if (!equipment->RightWeapon)
            {
                CLog::Error("RightWeapon == null");
                return false;
            }
            // A weapon of an unknown kind says so itself.
            return equipment->RightWeapon->Type() && (!equipment->LeftWeapon || equipment->LeftWeapon->Type());
        }

        // The chance of a stake, where a module raises that instead of the strength.
        Atribute* StakeOfChance(CombatCommon& common, EParamType type)
        {
            // Returning nullptr for other kinds lets CalcModules go on to its general handling
            // through GetAttribute.
            switch (type)
            {
            case EParamType::StavkaWeaknessChance: return &common.Weakness;
            case EParamType::StavkaCriticalChance: return &common.Critical;
            case EParamType::StavkaExtensionChance: return &common.Extension;
            case EParamType::StavkaDodgeChance: return &common.Dodge;
            case EParamType::StavkaReversalChance: return &common.Reversal;
            case EParamType::StavkaRefillChance: return &common.Refill;
            default: return nullptr;
            }
        }

        // A burst takes its time whatever its length: with extras the shots follow each other faster.
        void TimeShots(Hand& hand)
        {
            // Scales the time between shots by the weapon's own shot count over the current one.
            // With 3 shots raised to 4 the factor is 0.75, so 4 shots take as long as 3 did. The
            // check for a positive count also prevents a division by zero.
            if (hand.Weapon && hand.AttackType == EAttackType::Ranged && hand.RangeShotsInLine.V > 0)
                hand.RangeAttackSpeed.V *=
                    static_cast<float>(hand.Weapon->Type()->ShotsInLine) / hand.RangeShotsInLine.V;
        }

        void Multiply(Atribute* atribute, float factor)
        {
            // A nullptr is ignored, so callers can pass on the result of GetAttack unchecked.
            if (atribute)
                atribute->V *= factor;
        }
    }

    void CombatProfile::Calculate(Character* character, ECombatProfileCalc calc)
    {
        CLOG(Info, fmt::format("Calculate Character Profile: {0} ({1} -> {2})", NameOf(calc),
                               character_ ? character_->ToString() : "", character ? character->ToString() : ""));
        // A nullptr keeps the hero of the last calculation, which is how DamageModules asks for a
        // refresh.
        if (character)
            character_ = character;
        // Leaves before anything is cleared, so the earlier numbers survive a failed check,
        // although character_ may already refer to the new hero.
        if (!IsDressed(character_.Get()))
            return;

        // SaveAll is 60, which contains the 28 of Full, so it runs every optional stage as well as
        // saving copies.
        const bool isSaved = calc == ECombatProfileCalc::SaveAll;
        // Caches go first so that the stages below work from what is worn now.
        character_->Equipment->ClearCache();
        // Later steps add to and multiply the values in place. Without this reset a second
        // calculation would build on the results of the first.
        Common.Clear();
        CalcBase();
        CalcWeaponDops();
        stages_.clear();
        if (isSaved)
            SaveStage(ECombatProfileCalc::Base);
        if (HasAll(calc, ECombatProfileCalc::Modules))
            CalcModules();
        if (isSaved)
            SaveStage(ECombatProfileCalc::Modules);
        if (HasAll(calc, ECombatProfileCalc::Complects))
            CalcComplects();
        if (isSaved)
            SaveStage(ECombatProfileCalc::Complects);
        if (HasAll(calc, ECombatProfileCalc::Combinations))
            CalcCombinations();
        // Runs whichever stages were asked for, and after their multipliers, so these extras are
        // not enlarged by modules, sets or combinations.
        CalcMarketWeaponDops();
        // Has to follow the market extras, since they can still change the number of shots in a
        // burst.
        for (auto* hand : {&RightHand, &LeftHand})
            TimeShots(*hand);
        if (isSaved)
            SaveStage(ECombatProfileCalc::Combinations);

        // The aliasing constructor gives a pointer without ownership, so the list neither keeps
        // the profile alive nor deletes it. As it points at the live object, the changes made
        // below show through it. SaveAll leaves five entries, four copies and this one; other
        // calculations leave one.
        stages_.push_back(Ref<CombatProfile>(Ref<void>(), this)); // not an owner of itself
        Stage = ECombatProfileCalc::Full;
        // The order of these last three calls matters. Combat power reads RangeMagicAttack, and it
        // expects physical stats on the scale of 100 points, so the conversion comes last.
        SetRangeMagicAttack();
        CalcBaseCP();
        Common.FisicsToGame();
    }

    // Saves a copy that looks like a finished profile: the derived attack is brought up to date
    // and the physical stats are put on the game's scale. The live profile is then converted back,
    // because the following stages go on calculating with 100 points.
    void CombatProfile::SaveStage(ECombatProfileCalc stage)
    {
        SetRangeMagicAttack();
        Common.FisicsToGame();
        auto copy = MakeRef<CombatProfile>();
        CopyDeep(TypeOf<CombatProfile>(), this, copy.get());
        copy->Stage = stage;
        stages_.push_back(copy);
        Common.FisicsTo100();
    }

    void CombatProfile::CalcBase()
    {
        auto& hero = *character_;
        auto primaries = hero.Characteristics->GetPrimariesBase();
        // Level-up gains are optional; without them the base primaries are used alone.
        if (hero.Levelup.Primaries)
            primaries = primaries.Sum(*hero.Levelup.Primaries);
        Attack.MeleeAttack.V = primaries.MeleeAttack;
        Attack.MagicAttack.V = primaries.MagicAttack;
        Attack.RangeAttack.V = primaries.RangeAttack;
        Common.MeleeDefence.V = primaries.MeleeDefence;
        Common.MagicDefence.V = primaries.MagicDefence;
        Common.RangeDefence.V = primaries.RangeDefence;
        Common.Mind.V = primaries.Mind;
        Common.Body.V = primaries.Body;

        // Must come before SetWeapon, which takes the strength of the critical stake for both
        // hands.
        CalcStavkas(hero);
        Common.Init(hero, *this);
        Attack.Init(hero);
        RightHand.SetWeapon(hero, hero.Equipment->RightWeapon, Common.Critical.V);
        // The left weapon may be null, as IsDressed demands just the right one.
        LeftHand.SetWeapon(hero, hero.Equipment->LeftWeapon, Common.Critical.V);
        Recover = hero.Equipment->Armor->IsHasRecover() ? ERecover::FromEqual : ERecover::No;
    }

    void CombatProfile::CalcStavkas(const Character& character)
    {
        const auto take = [](Atribute& stake, const Characteristic& characteristic)
        {
            stake.V = static_cast<float>(characteristic.FullStrenght());
            // Clear leaves chances alone, so this plain assignment is what removes the chance
            // bonuses that modules added in an earlier calculation.
            stake.P = static_cast<float>(characteristic.Percent);
        };
        const auto& characteristics = *character.Characteristics;
        take(Common.Critical, characteristics.Speed);
        take(Common.Reversal, characteristics.Dexterity);
        take(Common.Weakness, characteristics.Power);
        take(Common.Dodge, characteristics.Endurance);
        take(Common.Refill, characteristics.Wisdom);
        take(Common.Extension, characteristics.Intellect);
    }

    void CombatProfile::CalcWeaponDops()
    {
        // The second argument is the hand's index in a two-handed stat: 0 for right, 1 for left.
        CalcWeaponDops(character_->Equipment->RightWeapon.get(), 0);
        CalcWeaponDops(character_->Equipment->LeftWeapon.get(), 1);
    }

    void CombatProfile::CalcWeaponDops(const BaseWeapon* weapon, int hand)
    {
        if (weapon)
            CalcWeaponDops(weapon->Dops, hand);
    }

    // Adds a weapon's extras to the stats they name. Where GetAttribute answers with a
    // MultyAtribute, the extra goes to the entry of the hand that holds the weapon, so a left
    // weapon (1) changes Atributes[1] and leaves the right hand alone. Any other stat belongs to
    // the fighter as a whole and takes the value directly.
    void CombatProfile::CalcWeaponDops(const std::vector<EquipmentDopParam>& dops, int hand)
    {
        const auto index = static_cast<size_t>(hand);
        for (const auto& dop : dops)
        {
            const auto atribute = GetAttribute(dop.Param);
            const auto* both = dynamic_cast<const MultyAtribute*>(atribute.get());
            if (both && both->Atributes.size() > index)
                both->Atributes[index]->AddProfileValue(dop.Value);
            else
                atribute->AddProfileValue(dop.Value);
        }
    }

    void CombatProfile::CalcMarketWeaponDops()
    {
        CalcMarketWeaponDops(character_->Equipment->RightWeapon.get(), 0);
        CalcMarketWeaponDops(character_->Equipment->LeftWeapon.get(), 1);
    }

    void CombatProfile::CalcMarketWeaponDops(const BaseWeapon* weapon, int hand)
    {
        if (!weapon || weapon->Market == EMarketWeapon::None)
            return;
        // A market kind without data adds nothing.
        if (const auto* market = MarketWeaponData::Type(weapon->Market))
            CalcWeaponDops(market->Dops, hand);
    }

    void CombatProfile::CalcModules()
    {
        const auto& modules = character_->Equipment->GetActiveModules();
        for (const auto& module : modules)
        {
            const auto* type = module->GetModuleType();
            // A module of unknown type is skipped too, before its fields are read.
            if (!type || type->Type == EModuleType::Doubler) // a doubler adds slots, not a stat
                continue;
            // Durability and casing go in full to each of the six parts, so a module worth 10 adds
            // 60 over the body; durability raises V and casing raises P. Stake chances are added
            // to P. Intervals get better by shrinking, so a 25 percent bonus multiplies by 1 /
            // 1.25 = 0.8, and for a module not in percent the value is used as a fraction, 0.25
            // giving the same 0.8. Other stats are multiplied by 1.25 for 25 percent, or have the
            // value added when Procent is 0.
            if (type->ImpactType == EParamType::Durability || type->ImpactType == EParamType::Casing)
                for (auto* part : {&Common.Chest, &Common.Back, &Common.RightHand, &Common.LeftHand, &Common.RightLeg,
                                   &Common.LeftLeg})
                    (type->ImpactType == EParamType::Durability ? part->V : part->P) += module->Value;
            else if (auto* stake = StakeOfChance(Common, type->ImpactType))
                stake->P += module->Value;
            else if (const auto atribute = GetAttribute(type->ImpactType); ParamTypeExt::IsInterval(type->ImpactType))
                atribute->MulProfileValue(1 / (1 + (type->Procent != 0 ? module->Value / 100 : module->Value)));
            else if (type->Procent != 0)
                atribute->MulProfileValue(1 + module->Value / 100);
            else
                atribute->AddProfileValue(module->Value);
        }
        // Comes after the loop so that the energy bonus also multiplies what the modules have just
        // added to shields and energy damage.
        AddModulesEnergy(modules);
    }

    // Sums the energy values of all modules first and applies each sum once. Values 1 and 2 of one
    // energy therefore give 1 + 0.05 * 3 = 1.15, not 1.05 * 1.10. A sum of zero leaves the stat as
    // it was.
    void CombatProfile::AddModulesEnergy(const std::vector<Ref<BaseModule>>& modules)
    {
        float fire = 0, ice = 0, electro = 0, right = 0, left = 0;
        for (const auto& module : modules)
        {
            const auto feature = module->GetEquipmentEnergy();
            if (!feature || feature->IsBlocked())
                continue;
            const float value = feature->GetValue();
            // Shield energy strengthens the shield of its own element and never a weapon, hence
            // the continue.
            if (feature->Id == EEnergyType::Shield)
            {
                fire += feature->Energy == EEnergy::Fire ? value : 0;
                ice += feature->Energy == EEnergy::Ice ? value : 0;
                electro += feature->Energy == EEnergy::Electro ? value : 0;
                continue;
            }
            // Counts when it matches the energy of the weapon in that hand. If both hands share
            // the energy, both receive the full value.
            right += feature->Energy == RightHand.Energy.V ? value : 0;
            left += feature->Energy == LeftHand.Energy.V ? value : 0;
        }
        const auto strengthen = [](Atribute& atribute, float sum) { atribute.V *= 1 + 0.05f * sum; };
        strengthen(Common.FireShield, fire);
        strengthen(Common.IceShield, ice);
        strengthen(Common.ElectricityShield, electro);
        strengthen(RightHand.MeleeEnergyDamage, right);
        strengthen(RightHand.RangeEnergyDamage, right);
        strengthen(LeftHand.MeleeEnergyDamage, left);
        strengthen(LeftHand.RangeEnergyDamage, left);
    }

    void CombatProfile::CalcComplects()
    {
        // Common.Clear does not reach these two lists; without emptying them, each recalculation
        // would append the same bonuses again.
        DamageBonuses.clear();
        ArmorBonuses.clear();
        for (const auto& ball : character_->Equipment->GetActiveComplects())
        {
            if (ball.Add <= 0)
                continue;
            // A bonus of 10 becomes a factor of 0.9 on damage taken, 1.1 on damage done, or 1.1 on
            // the stat itself. The first two depend on the target, so they are kept in lists
            // instead of being worked into a stat.
            if (ball.ParamType == EParamType::ArmorBonus)
                ArmorBonuses.push_back({ball.Target, 1 - ball.Add / 100});
            else if (ball.ParamType == EParamType::DamageBonus)
                DamageBonuses.push_back({ball.Target, 1 + ball.Add / 100});
            else
                GetAttribute(ball.ParamType)->MulProfileValue(1 + ball.Add / 100);
        }
    }

    // Expects weapons of known type, which IsDressed has checked for the hero. A missing right
    // weapon gives None whatever the left hand holds.
    EWeaponCombination CombatProfile::GetWeaponCombination(const BaseWeapon* right, const BaseWeapon* left)
    {
        using enum EWeaponCombination;
        if (!right)
            return None;
        const auto& type = *right->Type();
        const bool isOneHand = type.WeaponHands == EWeaponHands::OneHand;
        // The shield test stands before the comparison of attack types in every branch, so a
        // shield is never classed by its attack type.
        const bool isShield = left && left->Type()->IsShield();
        const auto other = left ? left->Type()->AttackType : EAttackType::None;
        switch (type.AttackType)
        {
        case EAttackType::Melee:
            if (!left)
                return isOneHand ? Sword : SwordTwoHand;
            if (isShield)
                return SwordShield;
            return other == EAttackType::Melee ? SwordSword : other == EAttackType::Ranged ? SwordRiffle : SwordStaff;
        case EAttackType::Ranged:
            if (!left)
                return isOneHand ? Riffle : RiffleTwoHand;
            if (isShield)
                return RiffleShield;
            // Mixed pairs do not depend on the side: a sword with a ranged weapon is SwordRiffle
            // whichever hand holds which.
            return other == EAttackType::Melee ? SwordRiffle : RiffleRiffle;
        case EAttackType::Magic:
            if (!left)
                return isOneHand ? Staff : StaffTwoHand;
            if (isShield)
                return StaffShield;
            return other == EAttackType::Melee ? SwordStaff : StaffStaff;
        default: return None;
        }
    }

    void CombatProfile::CalcCombinations()
    {
        const auto& equipment = *character_->Equipment;
        const auto& right = *equipment.RightWeapon->Type();
        const auto* left = equipment.LeftWeapon ? equipment.LeftWeapon->Type() : nullptr;

        WeaponCombination = GetWeaponCombination(equipment.RightWeapon.get(), equipment.LeftWeapon.get());
        // Magic reaches as far as the hero sees. Vision is still on the scale of 100 points here,
        // so 100 becomes a range of 5, with module and set bonuses already included.
        for (auto* hand : {&RightHand, &LeftHand})
            if (hand->AttackType == EAttackType::Magic)
                hand->RangeAttackRange.V = Common.GetGameVisionFromNonGame();

        ApplyCombination(right);
        ApplyWeaponKind(right.Id);

        constexpr float smallWeapon = 1.05f;
        if (right.WeaponSize == EWeaponSize::Small)
            Multiply(Attack.GetAttack(right.AttackType), smallWeapon);
        // The left weapon counts only for a different attack type. Two small weapons of one type
        // thus raise their shared attack by 1.05 once, not twice.
        if (left && left->AttackType != right.AttackType && left->WeaponSize == EWeaponSize::Small)
            Multiply(Attack.GetAttack(left->AttackType), smallWeapon);
    }

    // Two-handed weapons and a pair of swords fall to the default and keep their numbers. The
    // other cases trade attack, defence or accuracy and empty the parts of a hand that no longer
    // count.
    void CombatProfile::ApplyCombination(const BaseWeaponType& right)
    {
        switch (WeaponCombination)
        {
        case EWeaponCombination::Sword:
        case EWeaponCombination::Riffle:
        case EWeaponCombination::Staff: Multiply(Attack.GetAttack(right.AttackType), 1.15f); break;
        case EWeaponCombination::SwordShield:
        case EWeaponCombination::RiffleShield:
        case EWeaponCombination::StaffShield:
            for (auto* defence : {&Common.MeleeDefence, &Common.MagicDefence, &Common.RangeDefence})
                defence->V *= 1.1f;
            LeftHand.Clear();
            break;
        case EWeaponCombination::SwordRiffle:
        case EWeaponCombination::SwordStaff:
            for (auto* attack : {&Attack.MeleeAttack, &Attack.MagicAttack, &Attack.RangeAttack})
                attack->V *= ComboShtraf2Weapons;
            (RightHand.AttackType == EAttackType::Melee ? LeftHand : RightHand).ClearMelee();
            break;
        case EWeaponCombination::RiffleRiffle:
            Attack.MeleeAttack.V *= ComboShtraf2Weapons;
            Attack.RangeAttack.V *= 0.8f;
            // Both hands take the accuracy of the worse one, cut by a quarter: 0.8 and 0.6 give
            // 0.45 each. The minimum is taken before either value is overwritten.
            RightHand.RangeAccuracy.V = LeftHand.RangeAccuracy.V =
                0.75f * std::min(RightHand.RangeAccuracy.V, LeftHand.RangeAccuracy.V);
            LeftHand.ClearMelee();
            break;
        case EWeaponCombination::StaffStaff:
            Attack.MeleeAttack.V *= ComboShtraf2Weapons;
            Attack.MagicAttack.V *= ComboShtraf2Weapons;
            // The right hand takes over the joint damage of both staffs, scaled by StaffStaffCoef.
            // The left hand may be cleared only afterwards, because its damage is read here.
            for (const auto damage : {&Hand::RangeDamage, &Hand::RangeCriticalDamage, &Hand::MeleeCriticalDamage})
                (RightHand.*damage).V = CombatAttack::StaffStaffCoef * ((RightHand.*damage).V + (LeftHand.*damage).V);
            LeftHand.Clear();
            break;
        default: break;
        }
    }

    // Called with the right weapon's kind, so the same weapon in the left hand earns nothing.
    // These factors multiply on top of those from ApplyCombination.
    void CombatProfile::ApplyWeaponKind(EWeapon weapon)
    {
        switch (weapon)
        {
        case EWeapon::AggregatorDagger:
        case EWeapon::SonicDagger: Common.KineticEvasion.V += 10; break;
        case EWeapon::Leveler: Attack.MeleeAttack.V *= 1.1f; break;
        case EWeapon::Manticore: Attack.RangeAttack.V *= 1.1f; break;
        case EWeapon::Caretaker: RightHand.RangeEnergyDamage.V *= 1.3f; break;
        default: break;
        }
    }

    // Derives one attack value for distant fighting, and must run again whenever the attacks or
    // hands change. Magic takes precedence if the hands hold both magic and ranged weapons; 0
    // marks a purely melee fighter for GetPervichkasSum.
    void CombatProfile::SetRangeMagicAttack()
    {
        const auto holds = [this](EAttackType type)
        { return RightHand.AttackType == type || LeftHand.AttackType == type; };
        Attack.RangeMagicAttack.V = holds(EAttackType::Magic)    ? Attack.MagicAttack.V
                                    : holds(EAttackType::Ranged) ? Attack.RangeAttack.V
                                                                 : 0;
    }

    void CombatProfile::CalcBaseCP()
    {
        auto& hero = *character_;
        // Each level adds a tenth of the base, so level 10 doubles the product.
        const float cp = GetBaseCP() * hero.Equipment->GetEquipmentCP(hero, *this) * hero.WinRateCP() *
                         (1 + 0.1f * static_cast<float>(hero.Level));
        Common.CombatPotential.V = cp;
        // The hero receives the rounded number, while the profile keeps the exact one.
        hero.CP = MathExtensions::Round(cp);
    }

    float CombatProfile::GetBaseCP() const
    {
        // Meant for physical stats on the scale of 100 points: a sum of 600 adds 50, and a sum
        // below 500 takes away.
        return GetPervichkasSum() + (Common.GetFisicksSum() - 500) * 0.5f;
    }

    float CombatProfile::GetPervichkasSum() const
    {
        // Attack has a total weight of 3 in both cases, equal to the three defences. Melee 80 with
        // distant attack 100 gives 180 * 1.5 = 270; melee 80 alone gives 240.
        const float attack = Attack.RangeMagicAttack.V > 0 ? (Attack.RangeMagicAttack.V + Attack.MeleeAttack.V) * 1.5f
                                                           : Attack.MeleeAttack.V * 3;
        return attack + Common.MeleeDefence.V + Common.MagicDefence.V + Common.RangeDefence.V;
    }

    float CombatProfile::GetCritPotentialDmg(float dmg, float crit, float chance)
    {
        // Average damage per hit, with the chance in percent. Damage 100, critical 200 and chance
        // 25 give (5000 + 7500) / 100 = 125.
        return (crit * chance + (100 - chance) * dmg) / 100;
    }

    float CombatProfile::GetMeleeDPS(const Hand& hand) const
    {
        // Attack speed is the time per blow, hence the division.
        return GetCritPotentialDmg(hand.MeleeDamage.GetValue(), hand.MeleeCriticalDamage.GetValue(),
                                   Common.Critical.P) /
               Attack.AttackSpeed.GetValue();
    }

    float CombatProfile::GetRangeDPS(const Hand& hand) const
    {
        const float reloading = hand.RangeReloading.GetValue();
        // A hand without a reload time has no ranged damage to reckon, and the early return also
        // keeps the divisor below above zero for ordinary values.
        if (reloading <= 0)
            return 0;
        const float holder = hand.RangeHolder.GetValue();
        const float damage =
            GetCritPotentialDmg(hand.RangeDamage.GetValue(), hand.RangeCriticalDamage.GetValue(), Common.Critical.P);
        const float hits = std::min(hand.RangeAccuracy.GetValue(), 1.0f); // no shot hits more than once
        // One cycle empties the holder and reloads. With damage 20, accuracy 0.8, holder 10,
        // interval 0.5 and reload 3, it is 160 damage over 8, or 20.
        return damage * hits * holder / (holder * hand.RangeAttackSpeed.GetValue() + reloading);
    }

    // Unlike GetRangeDPS it applies no accuracy but takes vision into account, so the answer
    // depends on the scale that Vision is on at the time of the call.
    float CombatProfile::GetMagicDPS(const Hand& hand) const
    {
        const float reloading = hand.RangeReloading.GetValue();
        if (reloading <= 0)
            return 0;
        const float damage =
            GetCritPotentialDmg(hand.RangeDamage.GetValue(), hand.RangeCriticalDamage.GetValue(), Common.Critical.P);
        return BaseWeapon::GetDpsMagic(1, hand.RangeHolder.GetValue(), hand.RangeAttackSpeed.GetValue(),
                                       Common.Vision.GetValue(), reloading, damage);
    }

    float CombatProfile::GetRangeMagicDPS(const Hand& hand) const
    {
        // Decided by the hand's own attack type, so each hand of a mixed pair gets the fitting
        // formula.
        return hand.AttackType == EAttackType::Magic ? GetMagicDPS(hand) : GetRangeDPS(hand);
    }
}
