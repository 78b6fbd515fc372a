/*
 * Runs the Cyborg's axe throws from choice to recovery. Updater calls Special when the target
 * stands off at middle range, and Special starts either a short idle or one of two throwing
 * routines. Both throw, let him fight with bare hands for a while, then send him to the axes
 * through Approach and PickUp. Walk and Recover switch his values between unarmed and normal. Two
 * flags, noAxes_ and onDistAttack_, keep a new throw from starting while an earlier one is
 * unfinished.
 */
#include "client/battle/bosses/BossCyborgController.h"

#include "base/Records.h"
#include "client/battle/brains/EnemyProfile.h"
#include "client/battle/hits/animation/CombatAnimation.h"
#include "client/battle/turrets/EffectsDb.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/TargetsList.h"
#include "client/terrain/view/CameraSystem.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "common/equipment/combat/EVisualEffect.h"
#include "common/util/MathExtensions.h"
#include "platform/maths/Chance.h"
#include "platform/objects/Clone.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(BossCyborgController)

    namespace
    {
        constexpr const char* NoWeaponWalk = "NoWeaponWalk";
        constexpr const char* CyborgGetAxeSound = "BossCyborgSounds/boss_cyborg_axe_get";
        constexpr float StepSeconds = 0.3f; // of a turn, or of the last step to an axe

        Tween Face(Transform& place, Vector3 point, float seconds)
        {
            // The point is brought to his own height, so that he turns without tilting. A target 2
            // higher on a slope is faced as if it stood level with him.
            return Tweens::LookAt(place, {point.X, place.Position().Y, point.Z}, seconds);
        }
    }

    void BossCyborgController::Updater()
    {
        constexpr float nearest = 5, farthest = 11;

        const auto* entry = person_->TargetsList->MainTarget();
        // A target that he can already hit is left to his usual blows. Both flags are asked,
        // because onDistAttack_ is set from the wind-up on, while noAxes_ comes only with Walk.
        if (!entry || !entry->Person || entry->AllowAnyAttack() || !CanSpecial() || noAxes_ || onDistAttack_)
            return;
        if (auto& target = *entry->Person;
            MathExtensions::IsBetween(person_->GetDistance(target), nearest, farthest) && Sees(target))
            Special(target);
    }

    void BossCyborgController::Special(Person& target)
    {
        constexpr double idleChance = 0.1;

        // One time in ten he idles instead. The timer is left alone, so he may throw as soon as
        // the idle is over.
        if (Chance::Source().NextDouble() < idleChance)
        {
            CorutineStart(LongIdle());
            return;
        }
        SpecAttackTimer = ReloadTime;
        // Flipped before use: it begins as false, so the first throw is of both axes, the second
        // one by one, the third of both again.
        doubleTrow_ = !doubleTrow_;
        // A landing point is set before the routine starts, in case the target is gone when
        // SetToporTransform looks for it.
        trowPos_ = target.Position();
        CorutineStart(doubleTrow_ ? TrowDouble(&target) : TrowOneByOne(&target));
    }

    Routine BossCyborgController::LongIdle()
    {
        // Release must follow, or he would stand still and Updater would not be called again.
        Hold();
        co_await Seconds{0.1f};
        Play(AudioCollection::CyborgAxeExp);
        person_->CombatAnim->AnLongIdle();
        co_await Seconds{1};
        Release();
    }

    Routine BossCyborgController::TrowDouble(Link<Person> target)
    {
        constexpr Seconds beat{0.5f};
        constexpr float reach = 2;

        PrepareToTrow("SpecAttack");
        co_await beat;
        // The landing point is fixed here, half a second before the axes leave his hands.
        SetToporTransform(target); // who moves now is missed
        co_await beat;
        ToporL->SetActive(false);
        ToporR->SetActive(false);
        const Link pair = Throw(*FallenPair, target, 1);
        co_await beat;
        Walk();
        co_await Seconds{NoToporWalkTime};

        StopWalk();
        // Lent to Approach by reference, and what is left on return tells whether he arrived:
        // above zero he stands at the axes, at zero his time ran out.
        int attempts = FindeToporTime;
        co_await Approach(pair, reach, attempts);
        if (attempts > 0)
        {
            std::vector<Link<Object>> hands{ToporL, ToporR};
            co_await PickUp(pair, "SpecAttackEnd", std::move(hands));
            Recover();
            // Recover does not clear this flag, because after single throws one axe may still be
            // out.
            onDistAttack_ = false;
        }
        else
            Walk();
    }

    Routine BossCyborgController::TrowOneByOne(Link<Person> target)
    {
        constexpr float weaker = -0.4f, radiusShare = 0.7f, reach = 1;
        constexpr Seconds windUp{0.5f}, flight{0.2f}, followThrough{0.4f};
        constexpr int attemptsForBoth = 15;
        constexpr std::array motions{"PutAxeL", "PutAxeR"};

        const std::array<Link<Object>, 2> toporsInHands{ToporL, ToporR};
        const std::array<Link<FallenTopors>, 2> originals{FToporL, FToporR};
        std::array<Link<FallenTopors>, 2> axes;

        co_await Face(GetTransform(), trowPos_, StepSeconds);
        PrepareToTrow("SpecAttack2");
        // A coefficient of 0.6 for the ranged damage of either hand, as he throws twice. Recover
        // brings it back to 1 through SetNormalStats.
        DamageBonus(weaker, EAttackType::Ranged);
        for (size_t i = 0; i < axes.size(); ++i)
        {
            toporsInHands[i]->SetActive(false);
            co_await windUp;
            SetToporTransform(target);
            co_await flight;
            axes[i] = Throw(*originals[i], target, radiusShare);
        }
        co_await followThrough;
        Walk();
        co_await Seconds{NoToporWalkTime};

        StopWalk();
        // One budget for both axes. If the way to the left one costs 6 of the 15, 9 remain for the
        // right one; if the left one uses up all, the right one is not tried.
        int attempts = attemptsForBoth;
        for (size_t i = 0; i < axes.size(); ++i)
        {
            co_await Approach(axes[i], reach, attempts);
            if (attempts > 0)
                co_await PickUp(axes[i], motions[i], std::vector(1, toporsInHands[i]));
        }
        // The left axe is fetched first, so having it in hand shows that he got at least one, and
        // that is enough to be armed again.
        if (ToporL->IsActiveSelf())
            Recover();
        else
            Walk();
        // Out of attempts means that an axe still lies out there, and the flag then keeps Updater
        // from another throw.
        onDistAttack_ = attempts <= 0;
    }

    // Each second on the way costs an attempt; with none left he has not arrived.
    Routine BossCyborgController::Approach(Link<FallenTopors> axe, float reach, int& attempts)
    {
        // Arriving returns before the count goes down, so even the last attempt can succeed and
        // leave 1. The place to stand is read anew each time round.
        for (; attempts > 0; --attempts)
        {
            const auto stand = axe->TransformToTake->Position();
            if (Vector3::Distance(Position(), stand) < reach)
            {
                enemy_->SetMoveTypeNotMove();
                // Not awaited, so that he turns during the step that the next line waits for.
                Face(GetTransform(), axe->GetTransform().Position(), StepSeconds);
                co_await Tweens::Move(GetTransform(), stand, StepSeconds);
                co_return;
            }
            // The order is given again every second, with a new look at the distance after each.
            enemy_->SetMoveTypeToPointNoFightNoRandom(stand);
            co_await Seconds{1};
        }
    }

    Routine BossCyborgController::PickUp(Link<FallenTopors> axe, const char* motion, std::vector<Link<Object>> hands)
    {
        constexpr Seconds stoop{0.2f};

        // He takes the axe's own rotation, so that the motion fits the way it lies.
        GetTransform().SetRotation(axe->GetTransform().Rotation());
        person_->CombatAnim->AnSpecAttack(motion);
        Play(CyborgGetAxeSound);
        co_await stoop;
        // The axe on the ground goes just as those in his hands appear, 0.2 seconds into the
        // motion.
        axe->Hide();
        SceneComponentsExt::SetActive(hands, true);
        SwichStateIfNotDeath(EPersonState::Cast);
        co_await Seconds{1};
        SwichStateIfNotDeath(EPersonState::Wait);
    }

    void BossCyborgController::PrepareToTrow(const char* motion)
    {
        // Set before the first wait of the wind-up, and with IsCanAttack off his usual attacks and
        // Updater rest until Walk.
        onDistAttack_ = true;
        person_->IsCanAttack = false;
        person_->CombatAnim->Animation(NoWeaponWalk, true);
        person_->CombatAnim->AnSpecAttack(motion);
    }

    void BossCyborgController::SetToporTransform(const Person* target)
    {
        if (target) // else where he was last
            trowPos_ = GroundAt(target->Position());
        // Taken from him and not from the target, so it is renewed even when there is no target
        // left.
        trowRotate_ = GetTransform().Rotation();
    }

    FallenTopors* BossCyborgController::Throw(const FallenTopors& original, Person* target, float radiusShare)
    {
        // The template stays untouched: attacker, target and radius are set on the copy. With a
        // radius of 5 and a share of 0.7 the copy gets 3.5.
        auto* axe = Clone(&original, {.Parent = EffectsDb::Bullets(), .Position = trowPos_, .Rotation = trowRotate_});
        axe->Attacker = person_;
        axe->Target = target;
        axe->Radius = radiusShare * person_->CombatProfile->RightHand.RangeDamageRadius.GetValue();
        return axe;
    }

    void BossCyborgController::Walk()
    {
        // May be called a second time, when the axes were not reached in time; he then simply goes
        // on fighting unarmed.
        NoWeaponBuf();
        noAxes_ = true;
        person_->IsCanAttack = true;
        enemy_->SetMoveTypeFreeMove();
        enemy_->IsRotateToTarget = true;
    }

    void BossCyborgController::StopWalk()
    {
        person_->IsCanAttack = false;
        // Otherwise he would keep turning to his target while he walks to the axe.
        enemy_->IsRotateToTarget = false;
    }

    void BossCyborgController::Recover()
    {
        person_->CombatAnim->Animation(NoWeaponWalk, false);
        SetNormalStats();
        // This alone does not permit a throw, as onDistAttack_ and the timer have their say too.
        noAxes_ = false;
        person_->IsCanAttack = true;
        enemy_->SetMoveTypeFreeMove();
        enemy_->IsRotateToTarget = true;
    }

    void BossCyborgController::NoWeaponBuf()
    {
        constexpr float degrees = 200, distance = 3, weaker = -0.3f;

        // Unarmed he strikes over 200 degrees at a distance of 3, with the melee coefficient at
        // 0.7.
        person_->CombatProfile->Attack.AttackAngle.SetValue(degrees);
        person_->CombatProfile->Attack.AttackDistance.SetValue(distance);
        DamageBonus(weaker, EAttackType::Melee);
    }

    void BossCyborgController::SetNormalStats()
    {
        // Ranged damage is here for the sake of TrowOneByOne, since NoWeaponBuf lowers melee
        // damage only.
        constexpr std::array changed{EParamType::AttackAngle, EParamType::MeleeAttackDistance, EParamType::MeleeDamage,
                                     EParamType::RangeDamage};
        person_->CombatProfile->SetValueCoef(1, changed);
    }

    void BossCyborgController::DamageBonus(float share, EAttackType attack)
    {
        // The share is a change from the normal 1, so -0.3 becomes 0.7. Both hands get it, and the
        // attack type picks which of their damages is meant.
        for (auto* hand : {&person_->CombatProfile->RightHand, &person_->CombatProfile->LeftHand})
            (attack == EAttackType::Melee ? hand->MeleeDamage : hand->RangeDamage).SetCoef(1 + share);
    }

    void BossCyborgController::SpawnEffect(int number)
    {
        constexpr int shakeFrames = 50;
        constexpr float stompSeconds = 2;

        // The side blows follow his heading, while the blow from above takes place and rotation
        // from the left axe itself. A number outside the enum does nothing.
        const float yaw = GetTransform().Angles().Y;
        switch (number)
        {
        case Right: return ShowHit(HitTransform->Position(), Quaternion::Euler(0, yaw - 180, 0));
        case Left: return ShowHit(HitTransform->Position(), Quaternion::Euler(180, yaw, 0));
        case Top:
            return ShowHit(ToporL->GetTransform().Position(),
                           ToporL->GetTransform().Rotation() * Quaternion::Euler(90, 0, 90));
        case Stamp:
            if (CameraSystem::I)
                CameraSystem::I->Shake(1, shakeFrames);
            PrefabExt::ShowEffect(EVisualEffect::BossCyborgStomp, Position(), stompSeconds);
            return;
        case Block: return Play(AudioCollection::CyborgSoundBlock);
        case LongIdleTick: return Play(AudioCollection::GetCyborgSteps());
        case Steps: return BossStepsSound(AudioCollection::GetCyborgSteps());
        }
    }

    void BossCyborgController::ShowHit(Vector3 position, Quaternion rotation)
    {
        constexpr float seconds = 2;

        // The copy removes itself after 2 seconds; the template remains for the next hit.
        Clone(ParticleHit, {.Parent = EffectsDb::Effects(), .Position = position, .Rotation = rotation})
            ->Destroy(seconds);
        Play(AudioCollection::CyborgSoundAxe);
    }

    void BossCyborgController::BossOnDie()
    {
        // The base goes first and stops a throw or a search for the axes that is still going on.
        BossController::BossOnDie();
        Play("BossCyborgSounds/boss_cyborg_death");
    }
}
