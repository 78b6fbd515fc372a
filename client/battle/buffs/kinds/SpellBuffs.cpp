/*
 * Carries out the attacks of bosses and special mobs. An AddToPerson here only sets things going:
 * a delayed call on the caster, a routine on the hub of FrameLoop, or a call to the boss's
 * controller. The routines hold Links to the units and test them again after each pause. Slash and
 * spray put the caster into the Cast state until EndCast lets him go, and the egg throwing holds
 * its caster still until the throwing is over.
 */
#include "client/battle/buffs/kinds/SpellBuffs.h"

#include "client/battle/bosses/BossIronconController.h"
#include "client/battle/brains/EnemyProfile.h"
#include "client/battle/hits/CombatLogic2.h"
#include "client/battle/hits/MeleeCombatType.h"
#include "client/battle/hits/animation/CombatHumanoidAnimation.h"
#include "client/battle/spawning/SpawPointController.h"
#include "client/battle/turrets/EffectsDb.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/PersonList.h"
#include "client/core/Dock.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "platform/navigation/NavAgent.h"

namespace Trelvane::Client
{
    namespace
    {
        constexpr float SlashPoseSeconds = 1.5f, SlashSeconds = 1;
        constexpr float SlashReach = 10, SlashAngle = 90;
        constexpr int SlashToShields = 800;
        constexpr float SlashToEnergy = 101, SlashDamage = 60;

        constexpr int Drops = 20;
        constexpr float SprayPoseSeconds = 10, DropInterval = 0.25f, DropSeconds = 1;
        constexpr float SprayRadius = 2, DropRadius = 1.5f;
        constexpr double DropChance = 0.3;

        constexpr int Eggs = 10;
        constexpr float EggInterval = 0.3f, EggSeconds = 2;
        constexpr float FlySeconds = 60, FlyAwayHeight = 10, FlyAwaySeconds = 2;

        // Leaves every state but Cast alone, so whatever has replaced it during the cast is not
        // overwritten.
        void EndCast(Person& caster)
        {
            if (caster.State() == EPersonState::Cast)
                caster.SetState(EPersonState::Wait);
        }

        void Slash(Person& caster, Vector3 aim)
        {
            if (caster.IsDead())
                return;
            EndCast(caster);
            PrefabExt::ShowEffect(EVisualEffect::CapitanFireSlash, caster.GetCenter(), caster.GetTransform().Rotation(),
                                  1);
            // The enemies are gathered around the aim and then sifted by the caster's view. One
            // must be within 10 of the aim and also inside the caster's angle and reach, so
            // somebody close to the target but behind the captain is spared.
            for (Person* enemy : PersonList::I().GetEnemies(caster, aim, SlashReach))
            {
                if (!enemy || !caster.TargetInView(&enemy->GetTransform(), SlashAngle, SlashReach))
                    continue;
                // Each enemy is hurt twice: by fire energy, and then by a fixed 60 of direct
                // damage.
                enemy->EnergyDamage(EAttackType::Melee, EEnergy::Fire, caster.GetCenter(), SlashToShields,
                                    SlashToEnergy);
                CombatLogic2::DirectDamage(*enemy, &caster, SlashDamage);
            }
        }

        void SpitDrop(Person& flea)
        {
            const auto& looks = PrefabExt::GetPrefab(EShot::RangedPulsar);
            auto* drop = Clone(looks.FlyEffect, {.Parent = EffectsDb::Bullets(), .Position = flea.GetRandomFierout()});
            if (!drop)
                return;
            // The spray falls at the far end of the right hand's range, wherever the flea faces at
            // this moment. With a range of 12 the middle lies 12 ahead, and each drop lands within
            // 2 of it.
            const auto ahead =
                flea.Position() + flea.GetTransform().Forward() * flea.CombatProfile->RightHand.RangeAttackRange.V;
            const auto point = ClientPositionExt::InsideUnitCircle(ahead, SprayRadius);
            // Decided before the drop flies. At 0.3, about 6 of 20 drops hurt, and the others are
            // only for show.
            const bool hits = Chance::Source().NextDouble() < DropChance;
            drop->Destroy(DropSeconds);
            Tweens::Move(drop->GetTransform(), point, DropSeconds);
            // The wait equals the time of flight, so the damage comes as the drop arrives and at
            // the same point.
            if (hits)
                Dock::SetDelay(&flea, DropSeconds,
                               [&flea, point]
                               {
                                   CombatLogic2::RangeDamage(flea, EHand::Right, point, EAttackType::Magic, DropRadius,
                                                             nullptr, 1);
                               });
        }

        // The long casts run on the hub and wait while the world is off behind another screen: cut short, they would
        // leave a boss who never moves or attacks again.
        Routine Pause(Link<Person> caster, float seconds)
        {
            co_await Seconds{seconds};
            // A caster who is gone ends the wait as well, or the routine would hang for good.
            // Callers must therefore test the link after every pause.
            if (caster && !caster->IsActive())
                co_await Until{[caster] { return !caster || caster->IsActive(); }};
        }

        // The 20 drops take at least 20 * 0.25 = 5 seconds, and longer if the flea is inactive on
        // the way. A flea that dies ends the routine at once, with nothing given back to it.
        Routine Spray(Link<Person> flea)
        {
            for (int i = 0; i < Drops; ++i)
            {
                co_await Pause(flea, DropInterval);
                if (!flea || flea->IsDead())
                    co_return;
                SpitDrop(*flea);
            }
            // Takes back the ban that BuffFleaAcid set, unless the flea is stunned by now.
            flea->IsCanAttack = !flea->IsStun();
            EndCast(*flea);
        }

        void FlyAway(Person& fly)
        {
            if (fly.IsDead())
                return;
            // The agent would hold the fly to its ground, so it has to go before the climb.
            if (fly.Agent)
                fly.Agent->SetEnabled(false);
            // The height is an amount and not a goal: a fly at 3 climbs to 13. The object is
            // destroyed as the climb ends.
            Tweens::Move(fly.GetTransform(), EAxis::Y, FlyAwayHeight, FlyAwaySeconds).ByAmount();
            fly.GetObject().Destroy(FlyAwaySeconds);
        }

        // Comes to nothing, quietly, when the mother has no brain or spawn point, or when the
        // target has gone while the egg was in the air.
        void Hatch(Person& mother, const Person* target)
        {
            SpawPointController* nest = mother.Mob() ? mother.Mob()->SpawnPoint.Get() : nullptr;
            if (!nest || !target)
                return;
            auto place = target->GetPositionNearPerson(mother.GetCenter(), target->Size);
            // The place is sought from the mother's side, so its height is replaced with that of
            // the ground the target stands on.
            place.Y = target->Position().Y;
            auto* fly = nest->InstantiateMob(place, EMob::EnemyFly, -1);
            if (!fly)
                return;
            // The fly is tied to its mother and given the Predator fraction, then leaves by itself
            // after 60 seconds.
            fly->SetMoveTypeMoveToOwner(&mother.GetTransform());
            fly->Person->SetFraction(EFraction::Predator);
            Dock::SetDelay(fly, FlySeconds, [fly] { FlyAway(*fly->Person); });
        }

        // An egg leaves every 0.3 seconds and hatches 2 seconds after its throw, so several are in
        // the air together. Without pauses for inactivity the tenth goes at 3 seconds and hatches
        // at 5.
        Routine ThrowEggs(Link<Person> mother, Link<Person> target)
        {
            if (auto* brain = mother->Mob())
                brain->SetMoveTypeNotMove();
            mother->CombatAnim->Animation("SharpSpell", true);
            for (int i = 0; i < Eggs; ++i)
            {
                co_await Pause(mother, EggInterval);
                if (!mother || mother->IsDead())
                    co_return;
                // Without a target the throwing only breaks off, because the mother still needs
                // her pose ended and her movement back. A dead mother needs neither, hence the
                // plain return above.
                if (!target)
                    break;
                if (auto* egg =
                        PrefabExt::ShowEffect(EVisualEffect::BossSharpMissile, mother->GetFireoutPos(), EggSeconds))
                    Tweens::Jump(egg->GetTransform(), target->Position(), 1, 1, EggSeconds);
                // Waits as long as the egg flies. It does not depend on the effect, so a fly can
                // hatch even if no egg could be shown.
                Dock::SetDelay(mother, EggSeconds, [mother, target] { Hatch(*mother, target); });
            }
            mother->CombatAnim->Animation("SharpSpell", false);
            if (auto* brain = mother->Mob())
                brain->SetMoveTypeFreeMove();
        }
    }

    void BuffCapitanFireSlash::AddToPerson(Person& target, Person* caster)
    {
        if (!caster || caster->IsDead())
            return;
        if (caster->CombatHumanoidAnim)
            caster->CombatHumanoidAnim->AnAbility(EHand::Left, ESpecialAnimation::WeaponSwordPhantazm,
                                                  SlashPoseSeconds);
        if (caster->MeleeCombat)
            caster->MeleeCombat->ResetCharge();
        caster->SetState(EPersonState::Cast);
        // The blow falls a second into the pose. It follows the target through the link, and goes
        // to his last known centre if he has vanished by then.
        Dock::SetDelay(caster, SlashSeconds, [caster, aim = Link<Person>(&target), last = target.GetCenter()]
                       { Slash(*caster, aim ? aim->GetCenter() : last); });
    }

    void BuffFleaAcid::AddToPerson(Person&, Person* caster)
    {
        if (!caster || caster->IsDead())
            return;
        caster->CombatAnim->AnSpecial(SprayPoseSeconds);
        // Has to be set before the routine starts, since Spray gives the attack back at its end.
        caster->IsCanAttack = false;
        caster->SetState(EPersonState::Cast);
        FrameLoop::Hub().Run(Spray(caster));
    }

    void BuffSharpSwarm::AddToPerson(Person& target, Person* caster)
    {
        if (caster)
            FrameLoop::Hub().Run(ThrowEggs(caster, &target));
    }

    void BuffIronconeLaserBeam::AddToPerson(Person&, Person* caster)
    {
        // For a caster without this controller the spell does nothing.
        if (auto* boss = caster ? caster->GetComponent<BossIronconController>() : nullptr)
            boss->Beam();
    }

    void BuffIronconeDomeAttack::AddToPerson(Person&, Person* caster)
    {
        if (auto* boss = caster ? caster->GetComponent<BossIronconController>() : nullptr)
            boss->Dome();
    }
}
