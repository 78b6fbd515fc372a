/*
 * Drives a building's behaviour from the frame loop. OnFrame first waits until the view beside it
 * is complete, then keeps it, hooks up the click and calls OnLanded once. From then on, while
 * there is a player, it calls Step each frame and EverySecond at intervals; the helpers below
 * serve the derived buildings.
 */
#include "client/battle/buildings/BuildingBehaviour.h"

#include "base/Records.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/battle/hero/PlayerOriginal.h"
#include "client/battle/units/Person.h"
#include "client/toolkit/PlayerLinks.h"
#include "common/player/Times.h"
#include "platform/navigation/NavAgent.h"

namespace Trelvane::Client
{
    RECORDS(BuildingBehaviour)

    void BuildingBehaviour::OnFrame()
    {
        if (!build_)
        {
            // All of these may still be missing in the first frames, so the check is repeated each
            // frame until it passes. OnLanded can therefore rely on the unit and its combat
            // profile.
            auto* view = GetComponent<BuildingFrontController>();
            if (!view || !view->Building || !view->Person || !view->Person->CombatProfile)
                return;
            build_ = view;
            animator_ = GetComponentBelow<Animator>(true);
            view->OnBuildingClick.Add(this, [this] { BuildingOnClick(); });
            OnLanded();
        }
        if (!PlayerLinks::IsPlayer)
            return;
        Step();
        if (Times::TimeFromStartup < searchTime_)
            return;
        searchTime_ = Times::GetSearchingTargetTime();
        EverySecond();
    }

    // Valid only after landing, since it reads build_ without a check; callers that may come
    // earlier ask HasLanded first.
    Person& BuildingBehaviour::Unit() const
    {
        return *build_->Person;
    }

    Vector3 BuildingBehaviour::Position() const
    {
        return GetTransform().Position();
    }

    void BuildingBehaviour::SetFlag(AnimatorName flag, bool isSet) const
    {
        if (animator_)
            animator_->SetBool(flag, isSet);
    }

    void BuildingBehaviour::CallHero(Vector3 point) const
    {
        if (PlayerLinks::PlayerPerson->IsActive()) // whom the building grid hides would go when it closes
            PlayerLinks::PlayerOriginal->SetMovementTarget(point, EMoveState::ToClick);
    }

    void BuildingBehaviour::LetWalk(Person* person, bool mayWalk)
    {
        // The dead stay without their agent even when they are let go, so a holder can release
        // whoever it held without looking at his health.
        if (person && person->Agent)
            person->Agent->SetEnabled(mayWalk && !person->IsDead());
    }
}
