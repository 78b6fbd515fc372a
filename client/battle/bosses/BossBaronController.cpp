/*
 * Picks the Baron's attack once a second and carries it out. Updater leaps at a target out of his
 * reach, swipes when a crowd is near, and otherwise sometimes bites. Swipe and bite change his
 * combat values first, then strike; the values stay changed until the animator leaves the attack's
 * state and BaronAoeAttack calls SetNormalStats. The leap is a routine instead: it takes him from
 * his brain while he flies and gives him back at the end. SpecAttackTimer keeps a second leap from
 * starting meanwhile.
 */
#include "client/battle/bosses/BossBaronController.h"

#include "base/Records.h"
#include "client/battle/brains/EnemyProfile.h"
#include "client/battle/buffs/PersonBuff.h"
#include "client/battle/hits/CombatLogic2.h"
#include "client/battle/hits/animation/CombatAnimation.h"
#include "client/battle/turrets/EffectsDb.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/TargetsList.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "common/util/MathExtensions.h"
#include "platform/animation/Animator.h"
#include "platform/maths/Chance.h"
#include "platform/objects/Clone.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(BossBaronController, BaronAoeAttack, BaronBite, EffectsHelper)

    namespace
    {
        constexpr int BiteMotion = 0, SwipeMotion = 1;
        constexpr float BiteDistance = 4; // and the shortest leap
        constexpr float LongestLeap = 10;

        // The same test serves twice: in Updater before the run-up, and in SpecAttack after it. At
        // a distance of 7 he may leap; at 3 he is within biting range, at 12 too far.
        bool IsLeap(float distance)
        {
            return MathExtensions::IsBetween(distance, BiteDistance, LongestLeap);
        }
    }

    void BossBaronController::OnStart()
    {
        BossController::OnStart();
        // The values he begins with are kept as whole numbers, because the bite overwrites both
        // and SetNormalStats must put them back.
        if (const auto& combat = person_->CombatProfile)
        {
            attackArea_ = ToIntTruncated(combat->Attack.AttackArea.GetValue());
            maxTarget_ = ToIntTruncated(combat->Attack.MaxTargets.GetValue());
        }
        person_->CombatAnim->OnBlock = Lifetime(this).Guard([this] { Play("BossBaron/BaronBlock"); });
    }

    void BossBaronController::Updater()
    {
        constexpr double biteChance = 0.3;
        constexpr int biteArea = 2;

        const auto* entry = person_->TargetsList->MainTarget();
        if (!entry || !entry->Person)
            return;
        auto& target = *entry->Person;
        const float distance = person_->GetDistance(target);
        // No blow can land on the main target now, so the leap is the one choice left. Beyond this
        // branch the target can be hit.
        if (!entry->AllowAnyAttack())
        {
            if (CanSpecial() && IsLeap(distance) && Sees(target))
                Special(target);
        }
        else if (CheckTargets())
        {
            // The wider values go in before Strike asks for the damage.
            AoeAttack();
            Strike(SwipeMotion);
        }
        else if (Chance::Source().NextDouble() < biteChance && distance < BiteDistance && Sees(target))
        {
            AnimatorBiteAttack(biteArea, 1);
            Strike(BiteMotion);
        }
    }

    bool BossBaronController::CheckTargets() const
    {
        constexpr int crowd = 3;
        // Counts the targets that he may hit in melee at this moment, not those merely near: with
        // four listed and two of them allowed, it is no crowd.
        return std::ranges::count_if(person_->TargetsList->Targets(), &TargetDescription::AllowMeleeAttack) >= crowd;
    }

    // In place of his usual blow.
    void BossBaronController::Strike(int motion)
    {
        // Needs a main target with a person, which Updater has checked just before. Clearing
        // AllowMeleeAttack uses up the blow that he was allowed, so the usual attack does not come
        // on top of this one.
        auto& entry = *person_->TargetsList->MainTarget();
        entry.AllowMeleeAttack = false;
        CombatLogic2::Damage(*person_, entry.Person, EHand::Right, EAttackType::Melee);
        person_->CombatAnim->AnSpecAttack(motion);
    }

    void BossBaronController::AoeAttack()
    {
        constexpr float distance = 3, weaker = -0.3f, targets = 6, degrees = 270;

        // The swipe reaches 3 far over 270 degrees and hits up to 6 targets, for which the melee
        // damage is lowered by 0.3. SetNormalStats undoes all four changes.
        auto& combat = *person_->CombatProfile;
        combat.Attack.AttackDistance.SetValue(distance);
        combat.RightHand.MeleeDamage.AddCoefClamp(weaker);
        combat.Attack.MaxTargets.SetValue(targets);
        combat.Attack.AttackAngle.SetValue(degrees);
    }

    void BossBaronController::AnimatorBiteAttack(int area, int maxTargets)
    {
        // Ordinary melee is shut off while he bites. SetNormalStats turns it on again, so the
        // bite's animator state has to be left for him to fight on.
        person_->MeleeCombatPossible = false;
        person_->CombatProfile->Attack.AttackArea.SetValue(static_cast<float>(area));
        person_->CombatProfile->Attack.MaxTargets.SetValue(static_cast<float>(maxTargets));
    }

    void BossBaronController::SetNormalStats()
    {
        person_->CombatAnim->AnSpecAttackEnd(BiteMotion);
        person_->MeleeCombatPossible = true;
        // Swipe and bite both end here, so the changes of either are undone whichever it was. Area
        // and target count come from the numbers saved in OnStart, the others from their own
        // maximum.
        auto& combat = *person_->CombatProfile;
        combat.RightHand.MeleeDamage.SetMaxValue();
        combat.Attack.AttackArea.SetValue(static_cast<float>(attackArea_));
        combat.Attack.MaxTargets.SetValue(static_cast<float>(maxTarget_));
        combat.Attack.AttackDistance.SetMaxValue();
        combat.Attack.AttackAngle.SetMaxValue();
    }

    void BossBaronController::Special(Person& target)
    {
        CorutineStart(SpecAttack(&target));
    }

    Routine BossBaronController::SpecAttack(Link<Person> target)
    {
        constexpr float never = 1'000'000, runUpSpeed = 6, runUpSeconds = 2, crouchSeconds = 0.4f,
                        catchBreathSeconds = 4;

        // OnFrame goes on subtracting time, but a million seconds is more than eleven days, so
        // CanSpecial stays false for the whole leap. This also holds back a flight, as TryRun
        // waits for CanSpecial.
        SpecAttackTimer = never;
        person_->AddBuff(PersonBuff::Speedup(runUpSpeed, runUpSeconds), person_);
        co_await Seconds{runUpSeconds};
        // Two seconds of running have passed: the target may be gone, or now too near or too far,
        // and then he only loses the buffs.
        if (target && IsLeap(person_->GetDistance(*target)))
        {
            // The target may vanish during the crouch; he then leaps to where it last stood.
            const auto lastSeen = target->Position();
            person_->CombatAnim->AnSpecAttack();
            co_await Seconds{crouchSeconds};

            enemy_->SetMoveTypeNotMove();
            person_->IsCanAttack = false;
            // Agent and brain are off during the flight, so that the tween alone moves him. They
            // come back below in the reverse order.
            enemy_->Agent->SetEnabled(false);
            enemy_->SetEnabled(false);
            co_await BaronJump(GroundAt(target ? target->Position() : lastSeen), target);
            person_->CombatAnim->AnLongIdle();
            co_await Seconds{catchBreathSeconds};

            enemy_->SetEnabled(true);
            enemy_->Agent->SetEnabled(true);
            person_->IsCanAttack = true;
            enemy_->SetMoveTypeFreeMove();
        }
        else
            person_->RemoveAllBuffs();
        // Ends the long lock: a second from now he may leap again, or a waiting flight may begin.
        SpecAttackTimer = 1;
    }

    Routine BossBaronController::BaronJump(Vector3 position, Link<Person> target)
    {
        constexpr float height = 2, flightSeconds = 0.7f, risingSeconds = 1.3f;

        Play("BossBaron/BaronJump");
        co_await Tweens::Jump(GetTransform(), position, height, 1, flightSeconds);
        for (const auto& effect : SosatIzZemlyaEffect)
            effect->Play();
        person_->CombatAnim->AnSpecAttackEnd();
        // With no one to strike directly, the damage around his landing point is still dealt.
        auto* struck = target && target->IsActive() ? target.Get() : nullptr; // a page may hide the world by now
        CombatLogic2::RangeDamage(*person_, EHand::Right, Position(), EAttackType::Ranged,
                                  person_->CombatProfile->RightHand.RangeDamageRadius.GetValue(), struck, 1);
        person_->RemoveAllBuffs();
        co_await Seconds{risingSeconds};
    }

    void BossBaronController::SpawnEffect(int number)
    {
        constexpr float hitSeconds = 2;

        if (number == Bite)
        {
            Play("BossBaron/BaronBite");
            BiteEffect->Play();
        }
        else if (number == ClawAcross || number == ClawDown)
        {
            // The claw mark follows his heading and is rolled by 90 degrees for the blow across,
            // by none for the blow down. Its parent is the common effects object, so it does not
            // move along with him.
            const auto slant = Quaternion::Euler(0, GetTransform().Angles().Y, number == ClawAcross ? 90 : 0);
            Clone(HitEffect, {.Parent = EffectsDb::Effects(), .Position = HitParent->Position(), .Rotation = slant})
                ->Destroy(hitSeconds);
        }
        else if (number == Steps)
            BossStepsSound(AudioCollection::GetBaronSteps());
    }

    void BossBaronController::BossOnDie()
    {
        BossController::BossOnDie();
        Play(AudioCollection::BaronDeath);
    }

    void BaronAoeAttack::OnLeave(Animator& animator, const StateMoment&)
    {
        // An animator whose object carries no Baron is passed over.
        if (auto* baron = animator.GetComponent<BossBaronController>())
            baron->SetNormalStats();
    }

    void EffectsHelper::OnEnter(Animator& animator, const StateMoment&)
    {
        AudioCollection::PlayBattleSound(animator.GetObject(), AudioCollection::BaronDoubleHit);
    }
}
