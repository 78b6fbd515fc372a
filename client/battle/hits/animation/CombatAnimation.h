#pragma once

#include <functional>

#include "common/util/EHitSideAnimation.h"
#include "platform/animation/AnimatorName.h"
#include "platform/objects/Link.h"

namespace Trelvane::Platform
{
    class Animator;
}

namespace Trelvane::Client
{
    struct Person;

    // Tells a unit's animator what the unit does. While an attack is shown, blocks, evasions, hits and reloads are not.
    // A unit without an animator takes every call.
    struct CombatAnimation
    {
        static constexpr float AttackTime = 0.5f;

        std::function<void()> OnBlock, OnAttack; // called for bosses
        Link<Client::Person> Person;

        explicit CombatAnimation(Client::Person& person);
        virtual ~CombatAnimation() = default;

        bool IsAttackAnimating() const;

        void Animation(AnimatorName trigger);
        void Animation(AnimatorName name, bool set);
        void Animation(AnimatorName trigger, AnimatorName type, int typeCount); // not for the dead
        virtual void Animation(AnimatorName name, int type, bool set);
        void AnimationRandom(AnimatorName trigger, AnimatorName type, int typeCountMax);

        void AnAttack();
        virtual void AnAttackMelee();
        void AnAttackRange();
        virtual void AnBlock();
        virtual void AnEvasion();
        virtual void AnReload();
        virtual void AnDamage(EHitSideAnimation side);
        void AnDeath();
        void AnRise(); // the only way out of dying
        void Evasion();
        void Damage(EHitSideAnimation side);

        virtual void AnSpecAttack();
        virtual void AnSpecAttackEnd();
        virtual void AnSpecAttack(int type);
        virtual void AnSpecAttackEnd(int type);
        void AnSpecAttack(AnimatorName name);
        void AnSpecAttack2();
        void AnSpecial(float nextAttackTimer);
        void AnLongIdle();
        void AnLongIdle(bool set);

    protected:
        Animator* GetAnimator() const;
        void Lock(float seconds);
        void SetInt(AnimatorName name, int value);

    private:
        float nextAttackTicker_;
    };
}
