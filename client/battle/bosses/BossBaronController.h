#pragma once

#include "client/battle/bosses/BossController.h"
#include "client/battle/props/IEffectFromAnimation.h"
#include "platform/animation/StateBehaviour.h"
#include "platform/world/effects/ParticleSystem.h"

namespace Trelvane::Client
{
    // The Baron swipes at a crowd, bites who stands alone before him, and leaps onto who keeps his distance.
    struct BossBaronController final : BossController, IEffectFromAnimation
    {
        enum EEffect
        {
            Bite,
            ClawAcross,
            ClawDown,
            Steps
        };

        Required<ParticleSystem> BiteEffect;
        std::vector<Link<ParticleSystem>> SosatIzZemlyaEffect; // from the ground where he lands
        Required<Object> HitEffect;                            // a template
        Required<Transform> HitParent;

        FIELDS_AFTER(BossController, BiteEffect, SosatIzZemlyaEffect, HitEffect, HitParent)

        bool CheckTargets() const; // a crowd is within his reach
        void AoeAttack();
        void AnimatorBiteAttack(int area, int maxTargets);
        void SetNormalStats();
        void Special(Person& target); // the leap
        void SpawnEffect(int number) override;

        void OnStart() override;

    private:
        void Updater() override;
        void BossOnDie() override;
        void Strike(int motion);
        Routine SpecAttack(Link<Person> target);
        Routine BaronJump(Vector3 position, Link<Person> target);

        int attackArea_ = 0, maxTarget_ = 0; // as he began
    };

    // In the states of the swipe and of the bite: when they are left he fights as usual again.
    struct BaronAoeAttack : StateBehaviour
    {
        FIELDS_AFTER(StateBehaviour)

        void OnLeave(Animator& animator, const StateMoment&) override;
    };

    struct BaronBite final : BaronAoeAttack
    {
        FIELDS_AFTER(BaronAoeAttack)
    };

    // In the state of the swipe: both its blows are heard.
    struct EffectsHelper final : StateBehaviour
    {
        FIELDS_AFTER(StateBehaviour)

        void OnEnter(Animator& animator, const StateMoment&) override;
    };
}
