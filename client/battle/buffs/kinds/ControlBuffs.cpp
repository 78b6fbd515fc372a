/*
 * Takes a unit's control over itself away for a while. Fear forbids attacks, switches off the
 * right-hand gun and sends a unit with a brain running, and it pairs these changes with an Undo.
 * The stun hands its work to Person::Stun.
 */
#include "client/battle/buffs/kinds/ControlBuffs.h"

#include "client/battle/brains/EnemyProfile.h"
#include "client/battle/hits/CalcResult2.h"
#include "client/battle/turrets/StBase.h"
#include "client/battle/units/Person.h"
#include "client/toolkit/ClientPositionExt.h"
#include "common/equipment/abilities/EBuff.h"

namespace Trelvane::Client
{
    namespace
    {
        constexpr float BeyondSight = 8;
        constexpr int PlaceTries = 5;
        constexpr float OrderInterval = 2;
        constexpr float StunSeconds = 1;
    }

    void BuffFear::AddToPerson(Person& target, Person* caster)
    {
        SpecialBuff::AddToPerson(target, caster);
        // The save comes before any change, so a target that resists has nothing to be given back.
        if (CheckSpas(EParamType::MindStamina, EParamType::MindStamina, true))
            return target.RemoveBuff(EBuff::WeaponFear);

        target.IsCanAttack = false;
        // Attack returns only if the unit is not stunned at that moment, otherwise the end of fear
        // would cut a stun short.
        Undo(Lifetime(&target).Guard([&target] { target.IsCanAttack = !target.IsStun(); }));
        if (auto* gun = target.GetStComponent(EHand::Right))
        {
            gun->SetEnabled(false);
            Undo(Lifetime(gun).Guard([gun] { gun->SetEnabled(true); }));
        }
        Hear(target.OnPreDamageSelf, [&target](CalcResult2&) { target.RemoveBuff(EBuff::WeaponFear); });
        Flee(target);
    }

    void BuffFear::Flee(Person& target)
    {
        auto* brain = target.Mob();
        if (!brain || brain->IsNotMoved())
            return;
        // The point is picked once and lies on a circle around the caster, 8 beyond his spell
        // distance: 12 gives 20.
        const auto refuge = ClientPositionExt::TryOnUnitCircle(Caster->Position(),
                                                               Caster->GetSpellDistance() + BeyondSight, PlaceTries);
        const auto run = Lifetime(brain).Guard([brain, refuge] { brain->SetMoveTypeToPointNoFight(refuge); });
        brain->IsRotateToTarget = false;
        // The same order is given again every 2 seconds, so a brain that has turned to something
        // else goes back to running.
        Every(OrderInterval, run);
        Undo(Lifetime(brain).Guard(
            [brain]
            {
                brain->IsRotateToTarget = true;
                brain->SetMoveTypeFreeMove();
            }));
    }

    void BuffStun::AddToPerson(Person& target, Person* caster)
    {
        BuffToEnemy::AddToPerson(target, caster);
        // No Undo is registered here, so the second of stun is the person's own affair and not
        // tied to this buff.
        target.Stun(StunSeconds);
        target.RemoveAllBuffs();
    }
}
