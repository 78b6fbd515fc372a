/*
 * Records whether a unit could hit a given enemy, and with which kinds of attack, at the last
 * update. The distance comes from the caller, and the answers stay as they are until
 * UpdateTargetDescription is called again. Readers ask Allows for a kind, and IsPresent tells
 * whether there is still an enemy to hit.
 */
#include "client/battle/units/TargetDescription.h"

#include <fmt/format.h>

#include "client/battle/units/Person.h"

namespace Trelvane::Client
{
    TargetDescription::TargetDescription(const Client::Person& attacker, Client::Person& target, float distance,
                                         bool isRange)
        : Person(&target)
    {
        UpdateTargetDescription(attacker, distance, isRange);
    }

    // Takes the answer for all three kinds from the caller and measures nothing, so the distances
    // stay 0.
    TargetDescription::TargetDescription(Client::Person& target, bool allow)
        : AllowMeleeAttack(allow), AllowRangeAttack(allow), AllowMagicAttack(allow), Person(&target)
    {
    }

    void TargetDescription::UpdateTargetDescription(const Client::Person& attacker, float distance, bool range)
    {
        // All are refused first, so that each early return leaves only what was proved by then.
        AllowMeleeAttack = AllowRangeAttack = AllowMagicAttack = false;
        if (!attacker.CombatProfile)
            return Log::Error(attacker.ToText() + " TargetList CastProf==null");
        MeleeDistance = attacker.CombatProfile->Attack.AttackDistance.GetValue();
        // A large body may be so near while his blow, which goes by the middle, does not reach it: then he shoots, or
        // comes nearer.
        AllowMeleeAttack = attacker.MeleeCombatPossible && distance <= MeleeDistance &&
                           (!Person || attacker.GetDistance(*Person) < MeleeDistance + attacker.Size + Person->Size);
        // Being invisible for range shuts out shots and spells but leaves the blow as decided
        // above.
        if (!range || !Person || Person->IsInvisibleForRange)
            return;
        RangeDistance = attacker.CombatProfile->GetAttackDistanceRange();
        AllowRangeAttack = AllowMagicAttack = distance <= RangeDistance;
    }

    bool TargetDescription::IsPresent() const
    {
        return Person && !Person->IsDead();
    }

    bool TargetDescription::Allows(EAttackType kind) const
    {
        return (kind == EAttackType::Melee && AllowMeleeAttack) || (kind == EAttackType::Ranged && AllowRangeAttack) ||
               (kind == EAttackType::Magic && AllowMagicAttack);
    }

    std::string TargetDescription::ToString() const
    {
        return fmt::format("{0} {1}{2}{3}", Person ? Person->GetObject().Name : "", AllowMeleeAttack ? 'M' : '-',
                           AllowMagicAttack ? 'S' : '-', AllowRangeAttack ? 'R' : '-');
    }
}
