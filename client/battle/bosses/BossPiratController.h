#pragma once

#include <functional>

#include "client/battle/bosses/BossController.h"
#include "client/battle/props/IEffectFromAnimation.h"
#include "platform/animation/StateBehaviour.h"
#include "platform/world/effects/ParticleSystem.h"

namespace Trelvane::Common
{
    enum class EAbility : int;
}

namespace Trelvane::Client
{
    // One of the two pirates. They keep apart, one shooting while the other closes in, and heal themselves. A fatal
    // blow only lays one down while the other stands, who then raises him: both must be beaten in a short time.
    struct BossPiratController final : BossController, IEffectFromAnimation
    {
        enum PiratEffect
        {
            Steps
        };

        bool IsFirst = false;                   // he brings the other
        Required<ParticleSystem> RevivalEffect; // around him while he casts
        Required<ParticleSystem> Heal, Sphere, FlyExpl;

        Link<BossPiratController> OtherPirat;
        bool IsAlive = true; // false while he is down

        FIELDS_AFTER(BossController, IsFirst, RevivalEffect, Heal, Sphere, FlyExpl)

        Ref<TerraBoss> CheckCastle() const override;
        void KeepDistance();
        void RiseSinc(Vector3 position); // raises the other there
        void SpawnEffect(int number) override;

        void OnWake() override;
        void OnEnable() override;
        void OnStart() override;

    private:
        void Updater() override;
        void BossOnDie() override;
        bool OtherIsDeath() const { return OtherPirat && !OtherPirat->IsAlive; }

        void SwichBehevior();
        bool CompareTargets() const; // whether both have the same
        void SetRangerAndMelee();
        void SwichToMelee();
        void SwichToRange();
        void SetAttack(bool isRanged);
        void MoveAway();
        Routine AttackAfterMoveAway(float distance);

        void Aby(EAbility ability, std::function<void()> special);
        void DifferentlySpecial(std::function<void()> special); // a cast has begun
        void OnStopCast(bool hasComeOff);
        void HealSelf();
        void Resurection();
        void EndSpecial();
        void RefreshState();

        void PreDamage();
        void LeaveCorpse();
        void Rise();

        std::function<void()> special_; // what the present cast will do
        Link<Object> corpse_;
        bool isAnimateCast_ = false;
        bool isMoveAway_ = false;
    };

    // In the state of the resurrection: the fallen one gets up as it begins.
    struct PiratesRisenSincHelper final : StateBehaviour
    {
        FIELDS_AFTER(StateBehaviour)

        void OnEnter(Animator& animator, const StateMoment&) override;
    };
}
