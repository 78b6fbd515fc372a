/*
 * Turns the actions of a unit into animator parameters and keeps a time lock, so that reactions do
 * not cut into an attack. Lock sets the moment when the attack ends, and IsAttackAnimating
 * compares it with the clock; blocks, evasions, reloads, hits and further melee or ranged attacks
 * ask it first. Parameters are written through GetAnimator, which may answer null, and then
 * nothing happens. Derived classes replace the virtual methods and share the same lock.
 */
#include "client/battle/hits/animation/CombatAnimation.h"

#include "client/battle/units/Person.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "platform/animation/Animator.h"

namespace Trelvane::Client
{
    namespace
    {
        constexpr int AttackKinds = 3;
        constexpr float RiseSeconds = 0.4f;
    }

    // The lock starts at the present time and the comparison is strict, so a new unit is free to
    // attack at once.
    CombatAnimation::CombatAnimation(Client::Person& person)
        : Person(&person), nextAttackTicker_(Times::TimeFromStartup)
    {
    }

    Animator* CombatAnimation::GetAnimator() const
    {
        return Person ? Person->CurAnimator.Get() : nullptr;
    }

    bool CombatAnimation::IsAttackAnimating() const
    {
        return nextAttackTicker_ > Times::TimeFromStartup;
    }

    void CombatAnimation::Lock(float seconds)
    {
        // The new end replaces the old one and is not added to it, so a short lock can cut a
        // longer one: at second 10, a lock of 0.5 ends at 10.5 whatever was set before.
        nextAttackTicker_ = Times::TimeFromStartup + seconds;
    }

    // ---- parameters ----

    void CombatAnimation::SetInt(AnimatorName name, int value)
    {
        if (auto* animator = GetAnimator())
            animator->SetInt(name, value);
    }

    void CombatAnimation::Animation(AnimatorName trigger)
    {
        if (auto* animator = GetAnimator())
            animator->SetTrigger(trigger);
    }

    void CombatAnimation::Animation(AnimatorName name, bool set)
    {
        if (auto* animator = GetAnimator())
            animator->SetBool(name, set);
    }

    void CombatAnimation::Animation(AnimatorName trigger, AnimatorName type, int typeCount)
    {
        // Attacks and hits that carry a number are stopped here for a dead unit. The forms with a
        // bare trigger or a flag make no such test, which lets "Death" itself through.
        if (!Person || Person->IsDead())
            return;
        SetInt(type, typeCount);
        Animation(trigger);
    }

    void CombatAnimation::Animation(AnimatorName name, int type, bool set)
    {
        Animation(name, set);
        SetInt("SpecialType", type);
    }

    void CombatAnimation::AnimationRandom(AnimatorName trigger, AnimatorName type, int typeCountMax)
    {
        Animation(trigger, type, Chance::Source().Next(typeCountMax));
    }

    // ---- attacks ----

    void CombatAnimation::AnAttack()
    {
        // No question is asked about a running attack: a direct call starts the lock anew, while
        // AnAttackMelee asks first.
        Lock(AttackTime);
        AnimationRandom("AttackTrigger", "AttackType", AttackKinds);
    }

    void CombatAnimation::AnAttackMelee()
    {
        if (IsAttackAnimating())
            return;
        AnAttack();
        AudioCollection::PlayAttackSound(*Person);
    }

    void CombatAnimation::AnAttackRange()
    {
        if (IsAttackAnimating())
            return;
        Lock(AttackTime);
        Animation("ShootTrigger");
        if (Person->CurPersonRace == EPersonRace::Bug)
            AudioCollection::PlayBattleSound(Person->GetObject(), std::string(AudioCollection::BugAttackRange) +
                                                                      std::to_string(Chance::Source().Next(1, 3)));
    }

    // ---- answers ----

    void CombatAnimation::Evasion()
    {
        // This can be called directly to show the motion even during an attack; AnBlock and
        // AnEvasion add the test of the lock. In this class both look and sound the same.
        if (!Person)
            return;
        Animation("EvasionTrigger");
        AudioCollection::PlayBlockSound(*Person);
    }

    void CombatAnimation::AnBlock()
    {
        if (!IsAttackAnimating())
            Evasion();
    }

    void CombatAnimation::AnEvasion()
    {
        if (!IsAttackAnimating())
            Evasion();
    }

    void CombatAnimation::AnReload()
    {
        if (!IsAttackAnimating())
            Animation("Reload");
    }

    void CombatAnimation::Damage(EHitSideAnimation side)
    {
        Animation("DamageTrigger", "HitSide", ToNumber(side));
    }

    void CombatAnimation::AnDamage(EHitSideAnimation side)
    {
        // Turrets show no reaction to a hit, though Damage can still be called for them directly.
        if (!IsAttackAnimating() && Person->CurPersonRace != EPersonRace::Turret)
            Damage(side);
    }

    void CombatAnimation::AnDeath()
    {
        Animation("Death");
    }

    void CombatAnimation::AnRise()
    {
        auto* animator = GetAnimator();
        if (!animator)
            return;
        // A "Death" trigger that has not been used up yet would otherwise still fire after the
        // unit has risen.
        animator->ResetTrigger("Death");
        // Only an animator that rests in a final state has to be led out of it, by a fade of 0.4
        // seconds into the first state of its first layer.
        if (animator->IsInFinalState())
            animator->Fade(animator->Plan()->Layers.front().States.front().Name, RiseSeconds);
    }

    // ---- special attacks and idling ----

    void CombatAnimation::AnSpecAttack()
    {
        Animation("SpecAttack");
    }

    void CombatAnimation::AnSpecAttack2()
    {
        Animation("SpecAttack2");
    }

    void CombatAnimation::AnSpecAttackEnd()
    {
        Animation("SpecAttackEnd");
    }

    void CombatAnimation::AnSpecAttack(AnimatorName name)
    {
        Animation(name);
    }

    void CombatAnimation::AnSpecAttack(int type)
    {
        // The "Special" flag stays set until AnSpecAttackEnd with a type clears it, so the two
        // calls belong together.
        Animation("Special", type, true);
    }

    void CombatAnimation::AnSpecAttackEnd(int type)
    {
        Animation("Special", type, false);
    }

    void CombatAnimation::AnSpecial(float nextAttackTimer)
    {
        // The caller chooses how long reactions are held back, in place of AttackTime.
        Lock(nextAttackTimer);
        Animation("Special");
    }

    void CombatAnimation::AnLongIdle()
    {
        Animation("LongIdle");
    }

    void CombatAnimation::AnLongIdle(bool set)
    {
        Animation("LongIdleBool", set);
    }
}
