/*
 * Judges whom a unit sees, can reach and should fear, and makes enemies known to each other. Sight
 * narrows step by step: a unit is turned into its transform, attack angle and reach, and then
 * distance and angle are tested. Who is after whom comes from the TargetsList of each unit.
 * BoundedPersons filters those hunters into boundedPersons_, and UnderSiege counts what the last
 * such call left there.
 */
#include "client/battle/hits/WeaponParameters.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/PersonList.h"
#include "client/battle/units/TargetsList.h"
#include "common/protocol/requests/UseAbiCommand.h"

namespace Trelvane::Client
{
    namespace
    {
        constexpr float LeastAngle = 0.1f, FullCircle = 360; // outside of them a unit sees all around
    }

    EAttackType Person::GetAllowedAttackType() const
    {
        return TargetsList->GetAttackType(CurWeaponParams);
    }

    bool Person::TargetInView(const Transform& target, float angle) const
    {
        // Angles outside 0.1 to 360 skip the test, so a profile with angle 0 sees all around.
        if (angle < LeastAngle || angle > FullCircle)
            return true;
        auto forward = GetTransform().Forward();
        forward.Y = 0;
        // The angle is split evenly to both sides: 90 lets in targets less than 45 degrees off. A
        // full 360 needs its own test, for a target exactly behind stands at 180, which is not
        // less than 180.
        return Vector3::Angle(forward, target.Position() - Position()) < angle / 2 || angle == FullCircle;
    }

    bool Person::TargetInView(const Transform* target, float angle, float radius) const
    {
        return target && GetDistance(target->Position()) < radius && TargetInView(*target, angle);
    }

    bool Person::TargetInView(const Person& target, EAttackType kind) const
    {
        // Distances run between middles, so both sizes widen the reach: an attack distance of 2
        // with sizes 0.5 and 1 reaches targets nearer than 3.5.
        return CombatProfile && TargetInView(&target.GetTransform(), CombatProfile->Attack.AttackAngle.GetValue(),
                                             CombatProfile->GetAttackDistance(kind) + Size + target.Size);
    }

    bool Person::TargetInMeleeArea(const Person& target) const
    {
        return TargetInView(target, EAttackType::Melee);
    }

    void Person::ForceAttak(Person& npc)
    {
        const float distance = GetDistance(npc);
        npc.TargetsList->SetMainTarget(npc, *this, distance, npc.IsRanged());
        TargetsList->SetMainTarget(*this, npc, distance, IsRanged());
    }

    void Person::AddTargetsToGroup(Person& attacker)
    {
        // A refusal, as for an attacker already in the list, ends it here, so allies are not
        // searched for again.
        if (!TargetsList->AddTarget(*this, &attacker))
            return;
        for (const auto& ally : PersonList::I().GetAllies(*this, Position(), CombatProfile->Common.Vision.GetValue()))
            if (ally->CombatProfile)
                ally->TargetsList->AddTarget(*ally, &attacker);
    }

    std::vector<Link<Person>> Person::BoundedPersonsAll() const
    {
        return TargetsList->Hunters();
    }

    const std::vector<Link<Person>>& Person::BoundedPersons()
    {
        boundedPersons_.clear();
        // A hunter has this unit as its main target, so its MainTarget() is not null here.
        for (const auto& hunter : TargetsList->Hunters())
            if (!hunter->IsDead() && hunter->TargetsList->MainTarget()->AllowAnyAttack())
                boundedPersons_.push_back(hunter);
        return boundedPersons_;
    }

    bool Person::UnderSiege() const
    {
        const auto present = std::ranges::count_if(boundedPersons_, [](const Person* person) { return person; });
        return static_cast<float>(present) > CombatProfile->Common.Stamina.GetValue();
    }

    bool Person::IsDistancePriority(const Person& prior, const Person& over)
    {
        const float attack = prior.CombatProfile->Attack.RangeMagicAttack.GetValue();
        const auto& defences = over.CombatProfile->Common;
        for (const WeaponParameters* weapon : prior.CurWeaponParams)
        {
            if (!weapon)
                break;
            if ((weapon->AttackType == EAttackType::Ranged && attack > defences.RangeDefence.GetValue()) ||
                (weapon->AttackType == EAttackType::Magic && attack > defences.MagicDefence.GetValue()))
                return true;
        }
        return false;
    }

    EEnemyHard Person::GetEnemyHardness(const Person& enemy) const
    {
        if (!CombatProfile || !enemy.CombatProfile)
            return EEnemyHard::None;
        const auto strength = [](const Common::CombatProfile& profile)
        { return profile.Attack.MeleeAttack.GetValue() + profile.Common.MeleeDefence.GetValue(); };
        const float his = strength(*enemy.CombatProfile), own = strength(*CombatProfile);
        const bool hasHeAnEdge = his > own || IsDistancePriority(enemy, *this);
        const bool hasEdge = his < own || IsDistancePriority(*this, enemy);
        // An edge on both sides or on neither is Medium. With strengths of 25 against 20 the unit
        // has an edge, but if the enemy's ranged attack beats its RangeDefence, both have one.
        return hasHeAnEdge == hasEdge ? EEnemyHard::Medium : hasEdge ? EEnemyHard::Ease : EEnemyHard::Hard;
    }
}
