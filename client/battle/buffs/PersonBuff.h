#pragma once

#include <functional>
#include <limits>
#include <string>
#include <vector>

#include "base/Ref.h"
#include "client/battle/buffs/BuffEffectContainer.h"
#include "client/battle/hits/animation/ESpecialAnimation.h"
#include "common/equipment/abilities/EBuff.h"

namespace Trelvane::Common
{
    struct Atribute;
    struct CombatProfile;
    struct Spell;
}

namespace Trelvane::Client
{
    // A benefit, a harm, or something that happens at once and is never listed.
    ENUM(EBuffType, int, Buff, DeBuff, Fast)

    // What becomes of a buff that meets one of its kind: it is dropped, prolongs or renews the old one, replaces it,
    // stands beside it, or switches it off.
    ENUM(EBuffStack, int, No, AddTime, NewTime, Replace, Effect, Switchable)

    // One buff on one unit: what it does, and how long.
    struct PersonBuff
    {
        using EStack = EBuffStack;
        using AttributeOf = std::function<Atribute&(CombatProfile&)>;

        static constexpr float ForEver = std::numeric_limits<float>::infinity();

        EBuff Type = EBuff::None;
        Ref<IBuff> Buff;
        EStack Stack = EStack::NewTime;
        bool IsImunCheck = false; // the unit may evade it or be immune
        EBuffType BuffType = EBuffType::Buff;
        float Finish = 0; // seconds since the start

        // For the button that casts it.
        ESpecialAnimation Anima = ESpecialAnimation::Normal;
        float Delay = 1;    // in blows of the caster, until it is added
        float Distance = 0; // for a hand without a range
        std::vector<BuffEffectContainer> EffectContainers;

        PersonBuff(EBuff type, float seconds, Ref<IBuff> buff, EStack stack, bool imunCheck);
        explicit PersonBuff(const Spell& spell);

        void SetFinishTime();
        void Extend(float seconds); // before it is added
        bool IsFinished() const;
        void ShowEffects(Person& person, Person& target, EHand hand, float time);
        std::string ToString() const;

        // ---- ready-made ones (PersonBuffBuilders.cpp); one more of a kind renews the time ----
        static Ref<IBuff> GetBuff(const Spell& spell); // throws for a kind that no spell has
        static Ref<PersonBuff> Immortal(float time);
        static Ref<PersonBuff> GrassInvisible();
        static Ref<PersonBuff> DamageX(float x, float time);
        static Ref<PersonBuff> ProgressDamage(float x, float time);
        static Ref<PersonBuff> ArmorX(float x, float time);
        static Ref<PersonBuff> ChargeX(float x, float time);
        static Ref<PersonBuff> MeleeAttack(float x, float time);
        static Ref<PersonBuff> MagicAttack(float x, float time);
        static Ref<PersonBuff> RangeAttack(float x, float time);
        static Ref<PersonBuff> TotalDurability(float x, float time);
        static Ref<PersonBuff> HardyMercenaries(float x, float time);
        static Ref<PersonBuff> Speedup(float add, float time);
        static Ref<PersonBuff> AcidArea(float dmg, float radius, float time, float interval);
        static Ref<PersonBuff> DotDamage(float time, int tickCount, bool dontSplitToTicks);
        static Ref<PersonBuff> DotDamageArea(float radius, float delay, float time);
        static Ref<PersonBuff> MulAttribute(AttributeOf get, float coefMul, float time, EBuff buff,
                                            EVisualEffect effect);

        // On an attribute of the profile of the unit that gets the buff; its parameter type serves as the kind.
        static Ref<PersonBuff> AddAttribute(Atribute& attribute, float add, float time, EVisualEffect effect);
        static Ref<PersonBuff> MulAttribute(Atribute& attribute, float coefMul, float time, EVisualEffect effect);

    private:
        float seconds_;
    };
}
