/*
 * Drives a boss who alternates two charged spells with rests. Updater calls Special, which picks a
 * spell by distance and starts its cast; the spell comes back through Beam or Dome, which count it
 * and run Perform for the motion and the standing still. SpawnEffect starts Activator, which
 * charges and then switches the weapon on, and the weapon's contacts arrive in OnDamaged, where
 * the factor stored by Special is applied.
 */
#include "client/battle/bosses/BossIronconController.h"

#include "base/Records.h"
#include "client/battle/brains/EnemyProfile.h"
#include "client/battle/hits/CombatLogic2.h"
#include "client/battle/hits/animation/CombatAnimation.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/TargetsList.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "common/equipment/abilities/Spell.h"
#include "common/equipment/abilities/SpellList.h"

namespace Trelvane::Client
{
    RECORDS(BossIronconController)

    namespace
    {
        constexpr int BeamMotion = 0, DomeMotion = 1, RestMotion = 2;
    }

    void BossIronconController::OnEnable()
    {
        Listen(Laser->Damaged, &BossIronconController::OnDamaged);
        Listen(Wave->Damaged, &BossIronconController::OnDamaged);
    }

    void BossIronconController::OnStart()
    {
        BossController::OnStart();
        enemy_->IsRange = false;
        person_->OnStopCast.Add(this, [this](bool) { Sphere->Stop(); });
        person_->CombatAnim->OnAttack = Lifetime(this).Guard([this] { SpawnEffect(Attack); });
        person_->CombatAnim->OnBlock = Lifetime(this).Guard([this] { SpawnEffect(Block); });
    }

    void BossIronconController::Updater()
    {
        if (const auto* target = person_->TargetsList->MainPerson(); target && CanSpecial())
            Special(*target);
    }

    void BossIronconController::Special(const Person& target)
    {
        constexpr int spellsBeforeRest = 2;
        constexpr float domeRadius = 4, restSeconds = 3;

        // Spent before the cast is tried, so a refused cast and a rest cost a full reload too.
        SpecAttackTimer = ReloadTime;
        // The counter grows in Beam and Dome, not here, so a cast that never reaches them does not
        // count. Two spells take it from 0 to 2, and the next call rests and sets it back to 0.
        if (SpellCounter >= spellsBeforeRest)
        {
            SpellCounter = 0;
            CorutineStart(Perform(RestMotion, restSeconds));
            return;
        }
        // At a distance of exactly 4 the dome is still chosen.
        const auto& spell = *SpellList::Get(person_->GetDistance(target) > domeRadius ? EAbility::IronconeLaserBeam
                                                                                      : EAbility::IronconDomeAttack);
        if (!person_->TryCastSpell(spell, nullptr))
            return;
        specBonus_ = spell.Value;
        Sphere->Play();
    }

    void BossIronconController::Beam()
    {
        constexpr float seconds = 3;

        ++SpellCounter;
        CorutineStart(Perform(BeamMotion, seconds));
    }

    void BossIronconController::Dome()
    {
        constexpr float seconds = 3.5f;

        ++SpellCounter;
        CorutineStart(Perform(DomeMotion, seconds));
    }

    // The beam ends its motion after 3 seconds. The dome releases him after 3.5, keeps his feet
    // still for another 0.5 and ends its motion at 4.
    Routine BossIronconController::Perform(int motion, float seconds)
    {
        constexpr Seconds afterDome{0.5f};

        Hold();
        if (motion == BeamMotion) // he stands, but turns after his target
            enemy_->SetMoveTypeFreeMove();
        person_->CombatAnim->AnSpecAttack(motion);
        co_await Seconds{seconds};
        Release();
        if (motion == DomeMotion) // he may strike already, but stands a little longer
        {
            enemy_->SetMoveTypeNotMove();
            co_await afterDome;
            enemy_->SetMoveTypeFreeMove();
        }
        person_->CombatAnim->AnSpecAttackEnd(motion);
    }

    Routine BossIronconController::Activator(Link<DamageHelper> weapon)
    {
        // Charging and firing take 3 seconds together, counted from the call of SpawnEffect and
        // not from the start of Perform.
        constexpr Seconds charging{1.5f}, firing{1.5f};

        EnergyCharge->SetActive(true);
        co_await charging;
        EnergyCharge->SetActive(false);
        weapon->SetActive(true);
        co_await firing;
        weapon->SetActive(false);
    }

    void BossIronconController::SpawnEffect(int number)
    {
        constexpr int attackSounds = 3;

        switch (number)
        {
        case LaserEffect:
        case DomeEffect:
            Play(number == LaserEffect ? AudioCollection::SoundBeam : AudioCollection::SoundDome);
            CorutineStart(Activator(number == LaserEffect ? Laser : Wave));
            return;
        case Attack: return Play(SoundChoice{AudioCollection::SoundAtk, attackSounds}.Pick());
        case Block: return Play(AudioCollection::IronconeBlock);
        case Steps: return BossStepsSound(AudioCollection::GetIronconeSteps());
        }
    }

    void BossIronconController::OnDamaged(DamageHelper&, Person& target)
    {
        constexpr float radius = 0.5f;

        if (&target == person_)
            return;
        // A reference into his profile, not a copy: the factor would stay for whatever reads the
        // profile later, so it is put back to 1 right after this one hit.
        auto& damage = person_->CombatProfile->RightHand.RangeDamage;
        damage.SetCoef(specBonus_);
        CombatLogic2::RangeDamage(*person_, EHand::Right, Position(), EAttackType::Magic, radius, &target, 1);
        damage.SetCoef(1);
    }

    void BossIronconController::BossOnDie()
    {
        BossController::BossOnDie();
        // Death can come in the middle of Activator, so whatever it had switched on is switched
        // off here.
        EnergyCharge->SetActive(false);
        Laser->SetActive(false);
        Wave->SetActive(false);
        Play(AudioCollection::SoundDeath);
    }
}
