/*
 * Builds buffs whose numbers come from a spell or from the caller. GetBuff picks the effect for a
 * spell's kind, and the other builders wrap an effect with a kind and a time, all but
 * DotDamageArea through Renewing. The kind decides which buffs meet each other on a unit, whatever
 * class does the work.
 */
#include "client/battle/buffs/PersonBuff.h"
#include "client/battle/buffs/kinds/AreaBuffs.h"
#include "client/battle/buffs/kinds/PushingWeaponBuffs.h"
#include "client/battle/buffs/kinds/SpellBuffs.h"
#include "client/battle/buffs/kinds/StatBuffs.h"
#include "common/equipment/abilities/Spell.h"

namespace Trelvane::Client
{
    namespace
    {
        Ref<PersonBuff> Renewing(EBuff type, float seconds, Ref<IBuff> buff)
        {
            return MakeRef<PersonBuff>(type, seconds, std::move(buff), EBuffStack::NewTime, false);
        }

        Ref<BuffAcidArea> Acid(float damage, float radius, float time, float interval)
        {
            auto pool = MakeRef<BuffAcidArea>();
            pool->Damage = damage;
            pool->Radius = radius;
            // The pool needs a time of its own, since it counts its rounds from that and not from
            // the finish of the PersonBuff.
            pool->Time = time;
            pool->Interval = interval;
            return pool;
        }

        // Ignores the profile it is handed and returns the captured attribute, so the buff acts on
        // that one even if it is given another profile. Only a reference is captured: the
        // attribute must outlive the function.
        PersonBuff::AttributeOf SameAs(Atribute& attribute)
        {
            return [&attribute](CombatProfile&) -> Atribute& { return attribute; };
        }

        // The number of the parameter type is reused as a buff kind, so that different parameters
        // are told apart. Adding to and multiplying the same attribute give the same kind and thus
        // meet as one.
        EBuff KindOf(const Atribute& attribute)
        {
            return static_cast<EBuff>(ToNumber(attribute.T));
        }
    }

    // The effects built without arguments take nothing from the spell; its time still counts, in
    // the PersonBuff that holds them.
    Ref<IBuff> PersonBuff::GetBuff(const Spell& spell)
    {
        switch (spell.Buff)
        {
        case EBuff::Energon: return MakeRef<BuffGrassInvisible>();
        // Two kinds share one effect class, but a buff of one does not count as the same kind as a
        // buff of the other.
        case EBuff::DamageX:
        case EBuff::ProgressDamage: return MakeRef<BuffDamageX>(spell.Value);
        case EBuff::Speedup: return MakeRef<BuffSpeedup>(spell.Value);
        case EBuff::Net: return MakeRef<BuffSpeedup>(spell.Value, EVisualEffect::BossWeb);
        case EBuff::Acid: return Acid(spell.Value, spell.Radius, spell.Time, spell.Interval);
        case EBuff::Heal: return MakeRef<BuffHeal>(spell.Value);
        case EBuff::CapFireSlash: return MakeRef<BuffCapitanFireSlash>();
        case EBuff::IronconDomeAttack: return MakeRef<BuffIronconeDomeAttack>();
        case EBuff::IronconeLaserBeam: return MakeRef<BuffIronconeLaserBeam>();
        case EBuff::IronconSpecial: return MakeRef<BuffIronconeSpecial>();
        case EBuff::PirateRisen: return MakeRef<BuffPirateRisen>();
        case EBuff::PirateHeal: return MakeRef<BuffPirateHeal>();
        case EBuff::SpawnSwarm: return MakeRef<BuffSharpSwarm>();
        case EBuff::FleaAcid: return MakeRef<BuffFleaAcid>(spell.Target);
        case EBuff::LightningLine: return MakeRef<BuffLightningLine>();
        case EBuff::PowerWave: return MakeRef<BuffPowerWave>();
        case EBuff::BuffDotDamage: return MakeRef<BuffDotDamage>();
        case EBuff::WeaponTelekinesis: return MakeRef<WeaponBuffTelekines>();
        default: throw std::out_of_range("Buff: " + NameOf(spell.Buff));
        }
    }

    Ref<PersonBuff> PersonBuff::Immortal(float time)
    {
        return Renewing(EBuff::Immortal, time, MakeRef<BuffImmortal>());
    }

    Ref<PersonBuff> PersonBuff::GrassInvisible()
    {
        // It must be laid on again within 1.5 s to stay: laid at 0 and again at 1 s, it ends at
        // 2.5 s.
        constexpr float untilTheNextTick = 1.5f;
        return Renewing(EBuff::Energon, untilTheNextTick, MakeRef<BuffGrassInvisible>());
    }

    Ref<PersonBuff> PersonBuff::DamageX(float x, float time)
    {
        return Renewing(EBuff::DamageX, time, MakeRef<BuffDamageX>(x));
    }

    Ref<PersonBuff> PersonBuff::ProgressDamage(float x, float time)
    {
        return Renewing(EBuff::ProgressDamage, time, MakeRef<BuffDamageX>(x));
    }

    Ref<PersonBuff> PersonBuff::ArmorX(float x, float time)
    {
        return Renewing(EBuff::ArmorX, time, MakeRef<BuffArmorX>(x));
    }

    Ref<PersonBuff> PersonBuff::ChargeX(float x, float time)
    {
        return Renewing(EBuff::Charge, time, MakeRef<BuffChargeX>(x));
    }

    Ref<PersonBuff> PersonBuff::MeleeAttack(float x, float time)
    {
        return Renewing(EBuff::MeleeAttack, time, MakeRef<BuffAddMeleeAttack>(x));
    }

    Ref<PersonBuff> PersonBuff::MagicAttack(float x, float time)
    {
        return Renewing(EBuff::MagicAttack, time, MakeRef<BuffAddMagicAttack>(x));
    }

    Ref<PersonBuff> PersonBuff::RangeAttack(float x, float time)
    {
        return Renewing(EBuff::RangeAttack, time, MakeRef<BuffAddRangeAttack>(x));
    }

    Ref<PersonBuff> PersonBuff::TotalDurability(float x, float time)
    {
        return Renewing(EBuff::TotalDurability, time, MakeRef<BuffAddTotalDurability>(x));
    }

    Ref<PersonBuff> PersonBuff::HardyMercenaries(float x, float time)
    {
        return Renewing(EBuff::HardyMercenaries, time, MakeRef<BuffAddHardyMercinaries>(x));
    }

    Ref<PersonBuff> PersonBuff::Speedup(float add, float time)
    {
        return Renewing(EBuff::Speedup, time, MakeRef<BuffSpeedup>(add));
    }

    Ref<PersonBuff> PersonBuff::AcidArea(float dmg, float radius, float time, float interval)
    {
        // The time goes in twice: as the length of the buff, and as what the pool divides by its
        // interval to get its rounds.
        return Renewing(EBuff::Acid, time, Acid(dmg, radius, time, interval));
    }

    Ref<PersonBuff> PersonBuff::DotDamage(float time, int tickCount, bool dontSplitToTicks)
    {
        auto buff = Renewing(EBuff::BuffDotDamage, time, MakeRef<BuffDotDamage>(tickCount, dontSplitToTicks));
        // Renewing passes false, so the check for evasion and immunity is switched on here, before
        // the caller can add the buff.
        buff->IsImunCheck = true;
        return buff;
    }

    Ref<PersonBuff> PersonBuff::DotDamageArea(float radius, float delay, float /*time*/)
    {
        // An infinite time never finishes, so the zone lasts until something removes it. With
        // EStack::No a second one on the same unit is dropped and the first goes on unchanged.
        return MakeRef<PersonBuff>(EBuff::DotDamageArea, ForEver, MakeRef<BuffDotDamageArea>(radius, delay), EStack::No,
                                   false);
    }

    // The caller names the kind here, so two multipliers on one attribute can be kept apart under
    // different kinds.
    Ref<PersonBuff> PersonBuff::MulAttribute(AttributeOf get, float coefMul, float time, EBuff buff,
                                             EVisualEffect effect)
    {
        return Renewing(buff, time, MakeRef<BuffChangeAtribute>(std::move(get), coefMul, effect));
    }

    Ref<PersonBuff> PersonBuff::MulAttribute(Atribute& attribute, float coefMul, float time, EVisualEffect effect)
    {
        return MulAttribute(SameAs(attribute), coefMul, time, KindOf(attribute), effect);
    }

    Ref<PersonBuff> PersonBuff::AddAttribute(Atribute& attribute, float add, float time, EVisualEffect effect)
    {
        return Renewing(KindOf(attribute), time, MakeRef<BuffAddAtribute>(SameAs(attribute), add, effect));
    }
}
