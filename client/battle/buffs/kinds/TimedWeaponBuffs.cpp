/*
 * Carries out the special attacks that unfold over time: repeated actions, a delayed bonus, and
 * projectiles in flight. Each AddToPerson calls its base first, and the steps after it work with
 * Caster, Target and the casting hand. Projectiles start at MuzzleOf and are made by Fire; the
 * grenade, the head shot and the virus hand over a callback, so their effect comes on arrival and
 * not on firing. A person, staff or melee driver may be gone by then, so later steps test their
 * links or run under a Lifetime guard. Projectile callbacks that use the buff also hold a shared
 * pointer to it.
 */
#include "client/battle/buffs/kinds/TimedWeaponBuffs.h"

#include "client/battle/buffs/BuffExt.h"
#include "client/battle/hits/CombatLogic2.h"
#include "client/battle/hits/MeleeCombatType.h"
#include "client/battle/hits/WeaponParameters.h"
#include "client/battle/hits/animation/CombatHumanoidAnimation.h"
#include "client/battle/turrets/EffectsDb.h"
#include "client/battle/turrets/StBase.h"
#include "client/battle/turrets/projectiles/BulletMortir.h"
#include "client/battle/turrets/projectiles/StaffStars.h"
#include "client/battle/units/Person.h"
#include "client/toolkit/looks/Blast.h"
#include "client/toolkit/looks/PrefabExt.h"

namespace Trelvane::Client
{
    namespace
    {
        constexpr float BackstabInterval = 0.1f;
        constexpr float FlourishPoseSeconds = 2, FlourishSeconds = 1;
        constexpr int StarsAVolley = 4;
        constexpr float VolleyInterval = 0.2f, StarShare = 1.0f / 3;
        constexpr float LeastKaraInterval = 0.1f;
        constexpr float GrenadeSecondsAMetre = 0.125f, GrenadeHeightAMetre = 1.0f / 6;
        constexpr float GrenadeRadius = 5, BlastSeconds = 2, AllAround = 360;
        constexpr float HeadShotFactor = 2, HeadShotSpeed = 30, VirusSpeed = 10;

        // Falls back to the caster's centre when the casting hand holds no weapon, so there is a
        // starting point for the shot either way.
        Vector3 MuzzleOf(const SpecialBuff& buff)
        {
            const auto* weapon = buff.Caster->GetWeapon(buff.CasterEHand);
            return weapon ? weapon->EndOfRazor().GetTransform().Position() : buff.Caster->GetCenter();
        }

        // The member pointer chooses which prefab of EffectsDb is cloned, and the result has that
        // prefab's type. Without an EffectsDb instance it gives null, so each caller tests the
        // result before using it.
        template <class Shot>
        Shot* Fire(Link<Shot> EffectsDb::* original, Vector3 muzzle)
        {
            return EffectsDb::I
                       ? Clone(EffectsDb::I.Get()->*original, {.Parent = EffectsDb::Bullets(), .Position = muzzle})
                       : nullptr;
        }

        ESpecialAnimation FlourishOf(EAttackType type)
        {
            switch (type)
            {
            case EAttackType::Melee: return ESpecialAnimation::WeaponSwordBufSelf;
            case EAttackType::Ranged: return ESpecialAnimation::WeaponActivateRifle;
            case EAttackType::Magic: return ESpecialAnimation::WeaponActivateStuff;
            default: return ESpecialAnimation::Normal;
            }
        }

        // Three directions of four stars make up to 12 stars, each with a third of the caster's
        // damage coefficient: 12 / 3 = 4 times the coefficient if all of them hit. The arguments
        // are taken by value because the routine goes on over many frames after its caller has
        // returned.
        Routine Volleys(Link<Person> caster, std::vector<Link<Person>> targets, Vector3 muzzle)
        {
            for (const auto direct : {EStarsDirect::Forward, EStarsDirect::Right, EStarsDirect::Left})
            {
                for (int i = 0; i < StarsAVolley; ++i)
                {
                    // Targets can die between two stars, so the list is pruned before each pick.
                    // Pick then has at least one target to choose from, and the volleys stop early
                    // once the caster or the last target is gone.
                    RemoveDead(targets);
                    if (!caster || targets.empty())
                        co_return;
                    if (auto* star = Fire(&EffectsDb::BulletStar, muzzle))
                        star->Init(*Chance::Source().Pick(targets), *caster, direct,
                                   caster->CombatProfile->GetDamageCoef30() * StarShare);
                    // One star a frame, so that the four of a volley do not all leave at the same
                    // instant.
                    co_await NextFrame{};
                }
                co_await Seconds{VolleyInterval};
            }
        }
    }

    bool WeaponBuffBackstab::OnCondition(Person& caster, Person* target)
    {
        // The reach must be one-sided: the caster has the target in his melee area while the
        // target does not have him. Without a target the condition fails.
        return target && !target->TargetInMeleeArea(caster) && caster.TargetInMeleeArea(*target);
    }

    void WeaponBuffBackstab::AddToPerson(Person& target, Person* caster)
    {
        SpecialBuff::AddToPerson(target, caster);
        MeleeCombatType* driver = target.MeleeCombat;
        if (!driver)
            return;
        driver->ResetCharge();
        // Charge builds up again after a single reset, so it is cleared every 0.1 seconds. The
        // guard ties the callback to the driver, which it holds only as a raw pointer.
        Every(BackstabInterval, Lifetime(driver).Guard([driver] { driver->ResetCharge(); }));
    }

    // ---- mastery ----

    void WeaponBuffMasteri::AddToPerson(Person& target, Person* caster)
    {
        BuffSelf::AddToPerson(target, caster);
        if (target.CombatHumanoidAnim)
            target.CombatHumanoidAnim->AnAbility(CasterEHand, FlourishOf(CasterHand().AttackType), FlourishPoseSeconds);
        Keep(Flourish());
    }

    Routine WeaponBuffMasteri::Flourish()
    {
        co_await Seconds{FlourishSeconds};
        // The target may have gone during the second of waiting, and Raise uses it without a test
        // of its own.
        if (Target)
            Raise();
    }

    // SwordRiffle and SwordStaff stand in both lists, so they gain 0.1 on melee and on both ranged
    // coefficients. SwordShield gains only 0.05, on melee alone. A combination in neither list
    // shows the effect but gains nothing.
    void WeaponBuffMasteri::Raise()
    {
        using enum EWeaponCombination;
        PrefabExt::ShowEffect(EVisualEffect::BuffEffect, Target->Position(), 1);
        const auto& profile = Target->CombatProfile;
        auto& attack = profile->Attack;
        const auto isOneOf = [&](std::initializer_list<EWeaponCombination> combinations)
        { return std::ranges::count(combinations, profile->WeaponCombination) > 0; };
        if (isOneOf({Sword, StaffStaff, SwordRiffle, SwordStaff, SwordShield}))
            AddCoef(profile, attack.MeleeAttack, profile->WeaponCombination == SwordShield ? ShieldAdd : Add);
        if (!isOneOf({Riffle, Staff, RiffleShield, StaffShield, RiffleRiffle, SwordRiffle, SwordStaff}))
            return;
        AddCoef(profile, attack.RangeAttack, Add);
        AddCoef(profile, attack.RangeMagicAttack, Add); // the one that shots are rolled with
    }

    // ---- staffs ----

    void WeaponBuffStars::AddToPerson(Person& target, Person* caster)
    {
        BuffSelf::AddToPerson(target, caster);
        // The volleys run on the frame loop's hub with copies of all they need and never touch
        // this buff, so they do not depend on how long it lasts.
        FrameLoop::Hub().Run(
            Volleys(Caster, BuffExt::GetTargets(*Caster, CasterHand().RangeAttackRange.GetValue()), MuzzleOf(*this)));
    }

    void WeaponBuffKara::AddToPerson(Person& target, Person* caster)
    {
        SpecialBuff::AddToPerson(target, caster);
        auto* staff = Caster->GetStComponent(CasterEHand);
        if (!staff)
            return;
        // The staff's own component is switched off while the buff fires in its place; the undo
        // step switches it on again if it still exists.
        staff->SetEnabled(false);
        Undo(Lifetime(staff).Guard([staff] { staff->SetEnabled(true); }));
        // The pace is the hand's RangeAttackSpeed, but no shorter than 0.1 seconds: a value of
        // 0.02 becomes 0.1, while 0.5 stays. This keeps a tiny or zero value from firing without
        // pause.
        Every(std::max(CasterHand().RangeAttackSpeed.GetValue(), LeastKaraInterval),
              Lifetime(staff).Guard(
                  [staff]
                  {
                      staff->SetEnabled(false); // the end of the spell's gesture has switched it on again
                      if (staff->IsArmed() && staff->IsActive())
                          staff->DirectShot(ToIntTruncated(staff->GetHand().RangePereskok.GetValue()));
                  }));
    }

    // ---- guns ----

    void WeaponBuffGrenade::AddToPerson(Person& target, Person* caster)
    {
        BuffToEnemy::AddToPerson(target, caster);
        auto* grenade = Fire(&EffectsDb::BulletMortirPrefab, MuzzleOf(*this));
        if (!grenade)
            return;
        grenade->GetObject().Name = "Grenade";
        PrefabExt::Instantiate(EVisualEffect::BuffGrenadeMissile, &grenade->GetObject(), 0);
        const float distance = Caster->GetDistance(target);
        // Height and flight time both grow with distance: at 24 metres the grenade rises 4 and
        // flies for 3 seconds, so it covers 8 metres a second at any range. The callback uses this
        // buff on landing, hence the shared pointer that keeps it alive until then.
        grenade->Throw(target.Position(), distance * GrenadeHeightAMetre, distance * GrenadeSecondsAMetre,
                       [this, kept = shared_from_this()](Vector3 point)
                       {
                           Blast::Show(EVisualEffect::BuffGrenadeExplosion, point, BlastSeconds);
                           // The blast is shown where the grenade lands, but damage is centred on
                           // the target's present position, and on the landing point only if the
                           // target is gone. Without a caster there is no damage, yet the buff
                           // still ends.
                           if (Caster)
                               CombatLogic2::AoeDirectDamage(*Caster, EParamType::RangeAttack, EParamType::RangeDefence,
                                                             Target ? Target->Position() : point, GrenadeRadius,
                                                             AllAround, Caster->CombatProfile->GetDamageCoef30(),
                                                             false);
                           End();
                       });
    }

    void WeaponBuffHedShot::AddToPerson(Person& target, Person* caster)
    {
        SpecialBuff::AddToPerson(target, caster);
        auto* shot = Fire(&EffectsDb::SpecialProjectile, MuzzleOf(*this));
        if (!shot)
            return;
        shot->GetObject().Name = "HeadShot";
        // The damage, twice the caster's coefficient, is fixed at the moment of firing: a
        // coefficient of 1.5 gives 3, whatever changes during the flight. The callback takes
        // copies and not the buff, so the hit does not need the buff to last.
        const auto hit =
            [shot, from = Caster, to = Target, damage = HeadShotFactor * Caster->CombatProfile->GetDamageCoef30()]
        {
            Blast::Show(EVisualEffect::BuffHeadShotExpl, shot->GetTransform().Position(), 1);
            if (to)
                CombatLogic2::DirectDamage(*to, from, damage);
        };
        shot->Init(*Caster, target, hit, HeadShotSpeed);
    }

    void WeaponBuffVirus::AddToPerson(Person& target, Person* caster)
    {
        BuffToEnemy::AddToPerson(target, caster);
        auto* shot = Fire(&EffectsDb::SpecialProjectile, MuzzleOf(*this));
        if (!shot)
            return;
        if (Caster->CombatHumanoidAnim)
            Caster->CombatHumanoidAnim->AnAttackRangedMagic(CasterEHand);
        PrefabExt::Instantiate(EVisualEffect::BuffVirusMissile, &shot->GetObject(), 0);
        // The save is left to Infect on arrival. The shared pointer keeps the buff alive for that
        // call even if it has ended during the flight.
        shot->Init(*Caster, target, [this, kept = shared_from_this()] { Infect(); }, VirusSpeed);
    }

    void WeaponBuffVirus::Infect()
    {
        // The order matters: an ended buff or a missing target returns before any save is rolled.
        // A buff that has ended must not set the flag, since its undoing is already past.
        if (HasEnded() || !Target || CheckSpas(EParamType::RangeAttack, EParamType::RangeDefence, true))
            return;
        ShowOn(*Target, EVisualEffect::BuffVirus);
        Target->ImmunIsDisable = true;
        Undo(Lifetime(Target).Guard([this] { Target->ImmunIsDisable = false; }));
    }
}
