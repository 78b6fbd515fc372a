/*
 * Throws units about, or fixes them to a place. Both kicks go through
 * WeaponBuffTelekines::AddToPerson, which sorts out the heavy and then calls the virtual DoKick by
 * way of a delay. The wall writes a remembered position back in every late frame step, while the
 * parasite runs the routine Cling, which moves the caster frame by frame. Wall and parasite
 * register Undo steps for what they switch off.
 */
#include "client/battle/buffs/kinds/PushingWeaponBuffs.h"

#include "client/battle/hits/CombatLogic2.h"
#include "client/battle/hits/animation/CombatAnimation.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/PersonList.h"
#include "client/core/Dock.h"
#include "client/toolkit/looks/Materials.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "common/equipment/abilities/EBuff.h"
#include "common/equipment/combat/EVisualEffect.h"
#include "platform/navigation/NavAgent.h"

namespace Trelvane::Client
{
    namespace
    {
        constexpr float KickForce = 4, DiscardForce = 2;
        constexpr float ChainSeconds = 1, ChainDelay = 0.1f, PullSeconds = 0.5f;

        // Drops the height, so a difference in level does not turn into a push up or down: (2, 2,
        // 0) becomes (2, 0, 0).
        Vector3 Flat(Vector3 way)
        {
            return {way.X, 0, way.Z};
        }
    }

    void WeaponBuffTelekines::AddToPerson(Person& target, Person* caster)
    {
        BuffMeleeArea::AddToPerson(target, caster);
        // Stands before the weight test, so even a target too heavy to be thrown loses its wall.
        target.RemoveBuff(EBuff::WeaponWall);
        // The limit itself already counts as too heavy: with 2000, a weight of 2000 stays and 1999
        // flies.
        if (target.CombatProfile->Common.TotalWeight.V >= MassLimit)
            return;
        // The captured shared pointer keeps the buff alive until the call, even if it has been
        // taken off the target by then. Caster and target are tested inside, because either may
        // have changed in the meantime.
        Dock::SetDelay(&target, 0,
                       [this, kept = shared_from_this()]
                       {
                           if (Caster && !Target->IsDead())
                               DoKick(*Target, *Caster);
                       });
    }

    void WeaponBuffTelekines::DoKick(Person& target, Person& caster)
    {
        target.DoImpact(caster.GetTransform().Forward(), KickForce);
        // A save spares only the damage. The throw above has already happened.
        if (!CheckSpas(EParamType::MagicAttack, EParamType::MagicDefence, false))
            CombatLogic2::DirectDamage(target, &caster, caster.CombatProfile->GetDamageCoef30());
    }

    void WeaponDiscardAll::DoKick(Person&, Person& caster)
    {
        caster.RemoveBuff(EBuff::WeaponParasite);
        // The target passed in is not used: the circle lies around the caster, and each enemy
        // within it makes a save of its own, which here spares him the throw.
        for (const auto& enemy : PersonList::I().GetEnemies(caster, caster.GetCenter(), Radius))
            if (!CombatLogic2::SpasBrosok(caster.CombatProfile->Attack.MagicAttack,
                                          enemy->CombatProfile->Common.MagicDefence))
                enemy->DoImpact(Flat(enemy->GetCenter() - caster.GetCenter()), DiscardForce);
    }

    // ---- the wall ----

    void WeaponBuffBecomeWall::AddToPerson(Person& target, Person* caster)
    {
        BuffSelf::AddToPerson(target, caster);
        OnInitProfile(target);
        MulCoef(target.CombatProfile, target.CombatProfile->Common.Movement, 0);
        target.IsNotMoveAnimate = true;
        if (target.CurAnimator)
            target.CombatAnim->Animation("Idle");
        // The late step comes after the ordinary work of the frame, so whatever has pushed the
        // unit in it is overruled. The place is copied when the buff is laid.
        Hear(FrameLoop::At(EFrameStep::LateFrame),
             Lifetime(&target).Guard([&target, place = target.Position()]
                                     { target.GetTransform().SetPosition(place); }));
        Undo(
            [this]
            {
                // The bonus is taken back even when the target is gone, but the flag needs a
                // living link.
                bonus_.TakeBack();
                if (Target)
                    Target->IsNotMoveAnimate = false;
            });
    }

    void WeaponBuffBecomeWall::OnInitProfile(Person& target)
    {
        bonus_.LayOnArmors(target.CombatProfile, Armorbones);
    }

    // ---- the parasite ----

    void WeaponBuffParasite::AddToPerson(Person& target, Person* caster)
    {
        BuffToEnemy::AddToPerson(target, caster);
        auto& parasite = *Caster;
        // A working agent would steer the caster's transform too and pull against the positions
        // that Cling sets.
        if (parasite.Agent)
            parasite.Agent->SetEnabled(false);
        if (Materials::I)
            parasite.SetMaterial(Materials::I->BuildCopy);
        // Registered before Cling is started, so the way back exists however the routine ends. A
        // dead caster keeps his agent off but gets his material back.
        Undo(Lifetime(&parasite).Guard(
            [&parasite]
            {
                if (parasite.Agent && !parasite.IsDead())
                    parasite.Agent->SetEnabled(true);
                parasite.ResetMaterial();
            }));
        Keep(Cling());
    }

    Routine WeaponBuffParasite::Cling()
    {
        const auto start = Caster->Position();
        const float distance = Caster->CombatProfile->Attack.AttackDistance.GetValue() + Caster->Size;
        // The spot keeps to the side the caster came from. With the host at (0, 0, 0), a start at
        // (10, 0, 0) and a distance of 2, it is (2, 0, 0). It is worked out at each call, so it
        // follows a moving host.
        const auto beside = [&] { return Target->Position() + Flat(start - Target->Position()).Unit() * distance; };
        const auto areTogether = [this] { return Caster && Target && !Caster->IsDead(); };
        if (auto* chain = PrefabExt::ShowEffect(EVisualEffect::ParasitChainLine, Caster->GetCenter(), ChainSeconds))
            Tweens::Move(chain->GetTransform(), Target->GetCenter(), PullSeconds);
        co_await Seconds{ChainDelay};

        for (float time = 0; time < PullSeconds && areTogether(); time += Clock::FrameSeconds())
        {
            // Halfway through, at 0.25 seconds, he is midway between the start and the spot as it
            // is now. The last step may fall short of the spot, and the loop below closes the gap.
            Caster->GetTransform().SetPosition(Vector3::Lerp(start, beside(), time / PullSeconds));
            co_await NextFrame{};
        }
        // The save is made only after the pull, so even a host who resists has the caster brought
        // up to him.
        if (CheckSpas(EParamType::MeleeAttack, EParamType::MeleeDefence, true))
            co_return;
        while (areTogether())
        {
            Caster->GetTransform().SetPosition(beside());
            co_await NextFrame{};
        }
        End(); // his host has gone without a death
    }
}
