/*
 * Carries out the weapon and shield specials that act at once or step into the reckoning of hits.
 * Each AddToPerson calls its base first; then it deals damage, starts other buffs, changes
 * attributes, or uses Hear to join an event of the person. Those listeners receive the shared
 * CalcResult2 and alter it in place, so what they write is what the rest of the reckoning reads.
 * Buffs that also have OnInitProfile keep the figures they need in fields, so that the same change
 * can be laid on a profile again.
 */
#include "client/battle/buffs/kinds/WeaponBuffs.h"

#include "client/battle/buffs/BuffExt.h"
#include "client/battle/hits/CombatLogic2.h"
#include "client/battle/hits/MeleeCombatType.h"
#include "client/battle/hits/WeaponParameters.h"
#include "client/battle/units/Person.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/PrefabExt.h"

namespace Trelvane::Client
{
    namespace
    {
        constexpr float AllAround = 360;
        constexpr float HealBase = 0.3f, HealAnImmunity = 0.1f;
        constexpr float TruestrikeFactor = 2, StrikeTilt = 15;
        constexpr float OverchargeShare = 0.5f;
        constexpr int ProtectionInitiative = 100;
        constexpr float ChopRadius = 4;

        void ShowStrike(const SpecialBuff& buff)
        {
            if (auto* weapon = buff.Caster->GetWeapon(buff.CasterEHand))
                weapon->ShowStrike(*buff.Target);
        }

        // Clears both the raw and the final damage, so neither can bring the hit back. The outcome
        // of the hit is left as it was; BlockDamage changes that as well.
        void Nullify(CalcResult2& hit)
        {
            hit.Attacker->DamageFinal = hit.Attacker->Damage = 0;
        }
    }

    // ---- on an enemy ----

    void WeaponPhantazm::AddToPerson(Person& target, Person* caster)
    {
        BuffMeleeArea::AddToPerson(target, caster);
        // Shown before the save, so the blow is seen even when the target withstands it.
        ShowStrike(*this);
        if (CheckSpas(EParamType::MeleeAttack, EParamType::MeleeDefence, true))
            return;
        const auto& profile = target.CombatProfile;
        SetCoef(profile, profile->Common.Vision, 0);
        // A target with WeaponPower loses only his sight; his staffs keep their range.
        if (target.FindBuff(EBuff::WeaponPower))
            return;
        // Entries may be null, so each is tested. Only hands whose weapon attacks with magic lose
        // their range; a gun in the other hand is not touched.
        for (const WeaponParameters* weapon : target.CurWeaponParams)
            if (weapon && weapon->AttackType == EAttackType::Magic)
                SetCoef(profile, target.GetHand(weapon->Hand).RangeAttackRange, 0);
    }

    void WeaponBuffTruestrike::AddToPerson(Person& target, Person* caster)
    {
        BuffMeleeArea::AddToPerson(target, caster);
        ShowStrike(*this);
        PrefabExt::ShowEffect(EVisualEffect::PunchArmor, target, target.GetCenter(),
                              SceneComponentsExt::RandomRotate(Caster->GetTransform().Rotation(), StrikeTilt), 1);
        // No save is rolled before this, so the damage is dealt each time: twice the caster's
        // coefficient, for example 3 for a coefficient of 1.5.
        CombatLogic2::DirectDamage(target, Caster, TruestrikeFactor * Caster->CombatProfile->GetDamageCoef30());
    }

    // ---- around the caster ----

    void WeaponBuffAOEFear::AddToPerson(Person& target, Person* caster)
    {
        BuffSelf::AddToPerson(target, caster);
        // This buff only hands out the fear: every enemy found within the caster's spell distance
        // gets a WeaponFear buff of his own, with the caster as its source.
        for (Person* enemy : BuffExt::GetTargets(*Caster, Caster->GetSpellDistance()))
            if (enemy)
                BuffExt::StartBuff(EBuff::WeaponFear, *enemy, *Caster, EHand::Right);
    }

    void WeaponBuffWave::AddToPerson(Person& target, Person* caster)
    {
        SpecialBuff::AddToPerson(target, caster);
        // The circle is centred on the bearer and reaches as far as his spell distance, while the
        // strength comes from the caster. Magic attack is set against MeleeArmor here; the
        // chopping blow below sets melee attack against melee defence within a fixed radius of 4.
        CombatLogic2::AoeDirectDamage(target, EParamType::MagicAttack, EParamType::MeleeArmor, target.Position(),
                                      target.GetSpellDistance(), AllAround, Caster->CombatProfile->GetDamageCoef30(),
                                      true);
    }

    void WeaponBuffChopping::AddToPerson(Person& target, Person* caster)
    {
        SpecialBuff::AddToPerson(target, caster);
        CombatLogic2::AoeDirectDamage(target, EParamType::MeleeAttack, EParamType::MeleeDefence, target.Position(),
                                      ChopRadius, AllAround, Caster->CombatProfile->GetDamageCoef30(), false);
    }

    // ---- his own attacks ----

    void WeaponBuffFearShoot::AddToPerson(Person& target, Person* caster)
    {
        BuffSelf::AddToPerson(target, caster);
        Hear(target.OnAttackCalc,
             [&target](CalcResult2& hit)
             {
                 // The bearer can be either player of the reckoning, so the opponent is whichever
                 // side is not him. Only that side is marked, and only when the hit side comes out
                 // as Back.
                 auto& other = hit.Player1.Player == &target ? hit.Player2 : hit.Player1;
                 if (CombatLogic2::GetHitSide(target, *other.Player) == EHitSideAnimation::Back)
                     other.IsCaughtOffGuard = true;
             });
    }

    void WeaponBuffPower::AddToPerson(Person& target, Person* caster)
    {
        BuffSelf::AddToPerson(target, caster);
        // The coefficient is chosen so that base times coefficient is 15: a base of 10 gets 1.5, a
        // base of 30 gets 0.5, so a long range shrinks. A hand with no range is skipped, which
        // also avoids dividing by zero.
        if (auto& range = CasterHand().RangeAttackRange; range.V > 0)
            SetCoef(Caster->CombatProfile, range, Value / range.V);
    }

    void WeaponBuffPenetrating::AddToPerson(Person& target, Person* caster)
    {
        BuffSelf::AddToPerson(target, caster);
        // The hand's own energy must be noted before OnInitProfile, which may overwrite it. Read
        // afterwards, a borrowed energy would pass for the hand's own and would not be taken back.
        energy_ = CasterHand().Energy.V;
        OnInitProfile(target);
        Hear(target.OnPreEnergyDamageAttacker,
             [](CalcResult2& hit)
             {
                 auto& attacker = *hit.Attacker;
                 // A hit that already drains energy, or that carries none, is left as it is.
                 if (attacker.EnergyDamageToEnergy > 0 || attacker.Energy == EEnergy::None)
                     return;
                 // The shield share is set to zero and the energy is taken from the defender
                 // directly, hence the negative amount.
                 attacker.EnergyDamageToShield = 0;
                 hit.Defender->Player->DamageEnergy(attacker.Energy,
                                                    -CombatLogic2::GetPercentEnergyDamage(attacker, hit.AttackType));
             });
        // Only a borrowed energy is cleared at the end; a weapon that had its own was not changed.
        if (energy_ == EEnergy::None)
            Undo(Lifetime(Caster).Guard([this] { CasterHand().Energy.V = EEnergy::None; }));
    }

    void WeaponBuffPenetrating::OnInitProfile(Person& target)
    {
        // Since energy_ keeps None after the first call, a later call lends the energy again. A
        // colour above 0 gives fire; 0 or below gives ice.
        if (energy_ == EEnergy::None && Caster)
            CasterHand().Energy.V = target.CombatProfile->Common.Color.GetValue() > 0 ? EEnergy::Fire : EEnergy::Ice;
    }

    void WeaponBuffShieldBreaker::AddToPerson(Person& target, Person* caster)
    {
        BuffSelf::AddToPerson(target, caster);
        // This changes the defender's figures within this one hit, not the attributes of the
        // person, so there is nothing to restore when the buff ends.
        Hear(target.OnPreDamageOther, [](CalcResult2& hit) { hit.Defender->Armor = 0; });
    }

    void WeaponBuffGunner::AddToPerson(Person& target, Person* caster)
    {
        BuffSelf::AddToPerson(target, caster);
        Hear(target.OnPreDamageOther, [](CalcResult2& hit) { hit.Defender->KineticEvasion = false; });
    }

    // ---- his defence ----

    void WeaponBuffScreen::BlockDamage(CalcResult2& calc)
    {
        // Static, so that the magic-stopping buff can use the same block. Besides clearing the
        // damage it sets the outcome to PLoseWin, so that later steps do not take the hit for a
        // success.
        Nullify(calc);
        calc.CalcResultType2 = CalcResultTypes2::PLoseWin;
    }

    void WeaponBuffScreen::AddToPerson(Person& target, Person* caster)
    {
        BuffSelf::AddToPerson(target, caster);
        Hear(target.OnPreDamageSelf,
             [](CalcResult2& hit)
             {
                 if (hit.Attacker->Hand->RangeRicoshet.GetValue() > 0)
                     BlockDamage(hit);
             });
    }

    void WeaponBuffResistance::AddToPerson(Person& target, Person* caster)
    {
        BuffSelf::AddToPerson(target, caster);
        Hear(Caster->OnPreDamageSelf,
             [](CalcResult2& hit)
             {
                 if (hit.AttackType == EAttackType::Magic)
                     WeaponBuffScreen::BlockDamage(hit);
             });
    }

    void WeaponBuffCeramics::AddToPerson(Person& target, Person* caster)
    {
        BuffSelf::AddToPerson(target, caster);
        Hear(target.OnPreDamageSelf,
             [&target](CalcResult2& hit)
             {
                 // Three things must hold: the outcome is PWinLose, the attacker still exists, and
                 // he stands within the bearer's melee area. The attacker is tested before he is
                 // dereferenced. Only the damage goes; the outcome stays PWinLose.
                 if (hit.CalcResultType2 == CalcResultTypes2::PWinLose && hit.Attacker->Player &&
                     target.TargetInMeleeArea(*hit.Attacker->Player))
                     Nullify(hit);
             });
    }

    void WeaponBuffProtection::AddToPerson(Person& target, Person* caster)
    {
        BuffSelf::AddToPerson(target, caster);
        MeleeCombatType* driver = target.MeleeCombat;
        if (!driver)
            return;
        // Added and later subtracted rather than set, so that other bonuses survive: 5 becomes 105
        // and then 5 again. A bearer without a melee driver gets nothing.
        driver->InitiativeBonus += ProtectionInitiative;
        Undo(Lifetime(driver).Guard([driver] { driver->InitiativeBonus -= ProtectionInitiative; }));
    }

    void WeaponBuffOverCharge::AddToPerson(Person& target, Person* caster)
    {
        BuffSelf::AddToPerson(target, caster);
        // Reckoned once and before OnInitProfile, which would otherwise lay a bonus of 0. A
        // durability of 200 gives each shield 100, and later calls lay that same amount even if
        // durability has changed.
        amount_ = Caster->CombatProfile->Common.TotalDurability.GetValue() * OverchargeShare;
        OnInitProfile(target);
        Undo([this] { bonus_.TakeBack(); });
    }

    void WeaponBuffOverCharge::OnInitProfile(Person& target)
    {
        auto& common = target.CombatProfile->Common;
        const std::vector shields{&common.ElectricityShield, &common.FireShield, &common.IceShield};
        // The bonus is laid on all three shields before they are filled, so that filling takes in
        // the larger maximum. The undo step in AddToPerson takes it back.
        bonus_.Lay(target.CombatProfile, shields, amount_);
        for (auto* shield : shields)
            shield->SetMaxValue();
    }

    void WeaponBuffHealByImmun::AddToPerson(Person& target, Person* caster)
    {
        BuffSelf::AddToPerson(target, caster);
        const float immunity = target.CombatProfile->Common.Immunity.GetValue();
        // Entries whose number is at least the bearer's immunity are erased and counted: at an
        // immunity of 20, those with 20 or 25 go and one with 15 stays. Three erased give 0.3 + 3
        // * 0.1 = 0.6 to Regen; with none erased he still gets 0.3. Nothing here puts the erased
        // entries back.
        const auto givenUp = std::erase_if(target.BuffsImmune, [immunity](const auto& offers)
                                           { return static_cast<float>(offers.second) >= immunity; });
        target.Regen(HealBase + HealAnImmunity * static_cast<float>(givenUp));
    }
}
