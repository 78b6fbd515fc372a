/*
 * Deals damage over time or over an area. BuffDotDamage burns one unit, and BuffDotDamageArea
 * keeps laying such burns on the units around a fixed point; both repeat through Every and so end
 * with the buff. The acid pool and the power wave run apart from the buff once started, and its
 * end does not cut them short.
 */
#include "client/battle/buffs/kinds/AreaBuffs.h"

#include "client/battle/buffs/PersonBuff.h"
#include "client/battle/hits/CombatLogic2.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/PersonList.h"
#include "client/core/Dock.h"
#include "client/toolkit/looks/PrefabExt.h"

namespace Trelvane::Client
{
    namespace
    {
        constexpr int ZoneTicks = 3;
        constexpr float ZoneBurnSeconds = 2.9f;
        constexpr float MarkSeconds = 10;
        constexpr float WaveSeconds = 1, WaveHits = 0.3f;
        constexpr float EffectRadius = 1.6f; // of the splash that a pool is drawn with

        // Scaled by the ratio to the drawn size: a radius of 3.2 gives scale 2.
        Object* ShowWide(EVisualEffect effect, Vector3 point, float radius, float seconds)
        {
            auto* shown = PrefabExt::ShowEffect(effect, point, seconds);
            if (shown)
                shown->GetTransform().SetScale(radius / EffectRadius);
            return shown;
        }

        // Arguments are held by value, because the routine outlives the call. The caster is looked
        // at again before each round, so the pool stops once he is gone.
        Routine Seethe(Link<Person> caster, Vector3 point, float radius, int rounds, float interval,
                       EVisualEffect effect)
        {
            for (int round = 0; round < rounds && caster; ++round)
            {
                ShowWide(effect, point, radius, 2 * interval);
                CombatLogic2::RangeDamage(*caster, EHand::Right, point, EAttackType::Magic, radius, nullptr, 1);
                co_await Seconds{interval};
            }
        }
    }

    void BuffDotDamage::AddToPerson(Person& target, Person* caster)
    {
        const float shot = (caster ? caster : &target)->CombatProfile->RightHand.RangeDamage.GetValue();
        // Split, a shot of 100 over 3 ticks gives ceil(100 / 3 / 2) = 17 a tick; unsplit, each
        // tick does the full 100. The amount is fixed here, so later changes to the caster's hand
        // do not alter it.
        const float damage = DontSplitToTicks ? shot : std::ceil(shot / static_cast<float>(std::max(TickCount, 1)) / 2);
        ShowOn(target, EVisualEffect::Burning);
        Every(Delay, Lifetime(&target).Guard(
                         [&target, from = Link<Person>(caster), damage]
                         {
                             if (target.IsActive()) // while the world is off, nothing burns
                                 CombatLogic2::DirectDamage(target, from, damage);
                         }));
    }

    void BuffDotDamageArea::AddToPerson(Person& target, Person* caster)
    {
        BuffSelf::AddToPerson(target, caster);
        // The centre is copied, so the zone stays where the caster stood.
        Every(delay_,
              [this, center = Caster->Position()]
              {
                  // Target becomes the caster of the burn; with null there, each unit would burn
                  // by the damage of its own hand.
                  for (Person* unit : PersonList::I().GetAllExceptBuildyngs(center, radius_))
                      if (unit && unit->IsActive() && Target)
                          unit->AddBuff(MakeRef<PersonBuff>(EBuff::BuffDotDamage, ZoneBurnSeconds,
                                                            MakeRef<BuffDotDamage>(ZoneTicks, true), EBuffStack::Effect,
                                                            true),
                                        Target);
              });
    }

    void BuffAcidArea::AddToPerson(Person& target, Person* caster)
    {
        // Falls back to 1 s, since 0 would make the division below infinite. A time of 5 s at 2 s
        // gives 2 + 1 = 3 rounds, at 0, 2 and 4 s.
        const float interval = Interval > 0 ? Interval : 1;
        FrameLoop::Hub().Run(
            Seethe(caster, target.Position(), Radius, ToIntTruncated(Time / interval) + 1, interval, Effect));
    }

    void BuffLightningLine::AddToPerson(Person& target, Person*)
    {
        ShowWide(Effect, target.Position(), Radius, MarkSeconds);
    }

    void BuffPowerWave::AddToPerson(Person& target, Person* caster)
    {
        auto& from = caster ? *caster : target;
        const auto start = from.Position(), forward = from.GetTransform().Forward();
        if (auto* wave = ShowWide(Effect, target.Position(), Radius, WaveSeconds))
            Tweens::Move(wave->GetTransform(), start + forward * Distance, WaveSeconds);
        // Start and direction are those of the cast, while the damage is read when the sweep runs
        // 0.3 s later. The captured reference keeps the buff alive until then.
        Dock::SetDelay(&from, WaveHits,
                       [this, kept = shared_from_this(), &from, start, forward] { Sweep(from, start, forward); });
    }

    void BuffPowerWave::Sweep(Person& caster, Vector3 from, Vector3 forward) const
    {
        const Link<Person> pusher(&caster);
        const float damage = caster.CombatProfile->RightHand.MeleeDamage.GetValue() * Damage;
        for (Person* unit : PersonList::Persons(PersonList::I().All))
        {
            if (!unit || unit == pusher || !unit->IsActive() || unit->IsDead())
                continue;
            // The nearest point on the wave's path. With Distance 10, a unit 12 ahead and 2 aside
            // is measured from the point at 10, and a unit behind the start from the start itself.
            const auto nearest =
                from + forward * std::clamp(Vector3::Dot(unit->Position() - from, forward), 0.0f, Distance);
            if (unit->GetDistance(nearest) > Radius + unit->Size)
                continue;
            unit->DoImpact(forward, Force);
            CombatLogic2::DirectDamage(*unit, pusher, damage);
        }
    }
}
