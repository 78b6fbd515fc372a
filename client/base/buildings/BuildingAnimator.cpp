/*
 * Decides when a gun unfolds and may shoot. Init puts the component on a unit and starts one
 * looping routine, which looks for enemies between a near and a far limit, sets the animator's
 * flag from the result and then allows or forbids the attack. The routine holds only a link to the
 * component and ends by itself once that is gone.
 */
#include "client/base/buildings/BuildingAnimator.h"

#include "base/Records.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/PersonList.h"
#include "platform/animation/Animator.h"

namespace Trelvane::Client
{
    RECORDS(BuildingAnimator)

    void BuildingAnimator::Init(Person* unit, AnimeType kind)
    {
        constexpr float howitzerFarthest = 30, howitzerNearest = 5;

        if (!unit)
            return;
        auto& self = unit->GetObject().GetOrAddComponent<BuildingAnimator>();
        self._person = unit;
        if (kind == AnimeType::Howizer)
            self.TurretAnimActivation(howitzerFarthest, howitzerNearest);
        else if (kind == AnimeType::Minelayer)
            self.TurretAnimActivation(unit->CombatProfile->RightHand.RangeAttackRange.GetValue(), 0);
    }

    void BuildingAnimator::TurretAnimActivation(float maxRange, float minRange)
    {
        // A call while the loop still runs changes nothing: the ranges of the first one stay in
        // force.
        if (!AnimCorutine.IsRunning())
            AnimCorutine = FrameLoop::Hub().Run(Watch(this, maxRange, minRange));
    }

    Routine BuildingAnimator::Watch(Link<BuildingAnimator> self, float maxRange, float minRange)
    {
        constexpr float unfolding = 2.5F;

        for (co_await Seconds{1}; self; co_await Seconds{1})
        {
            if (!self->IsActive())
                continue;
            const bool hasTarget = self->HasTarget(maxRange, minRange);
            self->Fold(!hasTarget);
            // The gun gets time to unfold before it may attack. This recurs in each round with a
            // target, so such a round takes 3.5 seconds instead of 1. The component can be
            // destroyed during the wait, hence the second test of self.
            if (hasTarget)
                co_await Seconds{unfolding};
            if (!self)
                break;
            const auto& view = self->_person->Building;
            self->_person->IsCanAttack = hasTarget && !(view && view->Building->IsBuild());
        }
    }

    bool BuildingAnimator::HasTarget(float maxRange, float minRange) const
    {
        const auto enemies = PersonList::I().GetEnemies(*_person, _person->Position(), maxRange);
        // One enemy that is too near folds the gun, whoever else is in range: with limits of 30
        // and 5, enemies at 4 and 20 give false.
        return !enemies.empty() && std::ranges::none_of(enemies, [&](const auto& enemy)
                                                        { return _person->GetDistance(*enemy) < minRange; });
    }

    void BuildingAnimator::Fold(bool isFolded)
    {
        if (_person->CurAnimator)
            _person->CurAnimator->SetBool(Deactivate, isFolded);
    }
}
