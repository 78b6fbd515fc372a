/*
 * Drives a small state machine that roams around the landing building, mends damaged buildings and
 * flees from enemies. OnFrame counts the timer down and, when FS lets it, calls Decide, which puts
 * flight first, then healing, then a throw between Roam and Idle. States change through SetState,
 * and Enter does the work of arriving in one: it starts or stops the agent, or starts the Heal
 * routine. BuildingToHeal is shared by Decide's checks, Enter and Heal, and must be set before
 * MoveToHealing or Heal is entered.
 */
#include "client/base/citizens/BuddyProfile.h"

#include "base/Records.h"
#include "client/base/buildings/BuildingExt.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/base/citizens/SimulyantProfile.h"
#include "client/base/grid/GlobalGridController.h"
#include "client/battle/units/PersonList.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/ui/LocalText.h"
#include "common/player/DeveloperSwitches.h"
#include "common/player/MainConstants.h"
#include "common/terra/buildings/PlayerBuildings.h"
#include "platform/animation/Animator.h"
#include "platform/navigation/NavAgent.h"

namespace Trelvane::Client
{
    RECORDS(BuddyProfile)

    namespace
    {
        constexpr float NearMesh = 2;

        Vector3 BasePoint()
        {
            return ServerComponentsExt::GetPosition(*PlayerModel::I->Landing());
        }

        Vector3 AroundBase(int radius)
        {
            return GlobalGridController::GetNavMeshHit(
                ClientPositionExt::OnUnitCircle(BasePoint(), static_cast<float>(radius)), NearMesh);
        }
    }

    void BuddyProfile::OnWake()
    {
        animator_ = GetComponentBelow<Animator>();
        agent_ = &GetObject().GetOrAddComponent<NavAgent>();
        agent_->Speed = 1;
    }

    void BuddyProfile::OnEnable()
    {
        SetState(EBuddyState::Idle);
    }

    void BuddyProfile::OnFrame()
    {
        constexpr float damping = 0.1F;
        static const AnimatorName speed("Speed");

        if (Effect)
            Effect->SetActive(state_ == EBuddyState::Heal);
        timer -= Clock::FrameSeconds();
        if (animator_)
            animator_->SetFloat(speed, agent_->Velocity().Length(), damping);
        if (FS.Frame())
            Decide();
    }

    void BuddyProfile::SetState(EBuddyState state)
    {
        // Setting the state it already has only restarts the timer. So an enemy that stays in
        // sight doesn't make Escape choose a new goal at each decision.
        timer = timerCount;
        if (std::exchange(state_, state) != state)
            Enter();
    }

    void BuddyProfile::Enter()
    {
        constexpr int nearest = 3, farthest = 13, refuge = 16;
        constexpr float running = 3, gap = 0.2F;

        switch (state_)
        {
        case EBuddyState::Idle: return agent_->SetEnabled(false);
        case EBuddyState::Roam: return SetMovePosition(AroundBase(Chance::Source().Next(nearest, farthest)));
        case EBuddyState::Escape: agent_->Speed = running; return SetMovePosition(AroundBase(refuge));
        case EBuddyState::MoveToHealing:
        {
            // The goal lies just outside the building: an agent radius of 0.5 and a size of 3 give
            // 0.5 + 3 + 0.2 = 3.7 from its centre.
            const float reach = agent_->Radius + static_cast<float>(BuildingToHeal->Building->GetSize()) + gap;
            const auto side = ClientPositionExt::OnUnitCircle(BuildingToHeal->GetTransform().Position(), reach);
            return SetMovePosition(GlobalGridController::GetNavMeshHit(side, NearMesh));
        }
        case EBuddyState::Heal:
            Tweens::LookAt(GetTransform(), BuildingToHeal->GetTransform().Position(), 1);
            agent_->SetEnabled(false);
            // A routine interrupted by Escape ends only at its next one-second check. If healing
            // resumes before that, the old one carries on, and a second would double the repairs.
            if (!HealRoutine.IsRunning())
                HealRoutine = Run(Heal());
        }
    }

    void BuddyProfile::SetMovePosition(Vector3 point)
    {
        constexpr float outside = 9; // of the largest building

        movepos = point;
        timer = timerCount;
        // Idle and Heal leave the agent off, so it is switched on before it is asked about the
        // mesh, and it must stand on the mesh before it gets a destination.
        agent_->SetEnabled(true);
        if (!agent_->IsOnMesh()) // something was built where it stood
            agent_->Warp(GlobalGridController::GetNavMeshHit(GetTransform().Position(), outside));
        agent_->SetDestination(point);
    }

    bool BuddyProfile::MoveComplete() const
    {
        constexpr float there = 0.5F;
        // Height is ignored, so a goal on a slope counts as reached within half a unit on the
        // ground plane.
        return ClientPositionExt::IsEqualXZ(GetTransform().Position(), movepos, there);
    }

    void BuddyProfile::Decide()
    {
        constexpr float sight = 10, abyss = -10; // some land lies below zero

        if (GetTransform().Position().Y < abyss)
        {
            // The agent is off while the position is set directly, so it doesn't steer the object
            // at the same time. The new place is one unit beyond the landing building's size.
            agent_->SetEnabled(false);
            GetTransform().SetPosition(AroundBase(PlayerModel::I->Landing()->GetSize() + 1));
        }
        // BuildingNeadHeal stands first in the second condition because it may change the state,
        // which the tests after it then read. Roam is left only when its timer has run out, while
        // Idle is thrown again at each decision.
        if (PersonList::I().GetEnemyInRange(GetTransform().Position(), EFraction::Player, sight))
            SetState(EBuddyState::Escape);
        else if (!BuildingNeadHeal() && (state_ == EBuddyState::Idle || (state_ == EBuddyState::Roam && timer <= 0)))
            SetState(Chance::Source().Next(2) == 0 ? EBuddyState::Roam : EBuddyState::Idle);
    }

    // It looks at one building a second, and stays with one that is damaged.
    bool BuddyProfile::BuildingNeadHeal()
    {
        if (!BuildingToHeal)
        {
            // The pick is only looked at on the next call, and it may be empty if the building has
            // no view; then another is picked.
            if (const auto& all = PlayerModel::I->GetBuildings()->BuildingsList; !all.empty())
                BuildingToHeal = BuildingExt::GetView(*Chance::Source().Pick(all));
            // The building vanished on the way, so there is nowhere left to go.
            if (state_ == EBuddyState::MoveToHealing)
                SetState(EBuddyState::Idle);
            return false;
        }
        if (const auto& building = *BuildingToHeal->Building; building.IsMaxHP() || building.IsBuild())
        {
            // While healing, the link is kept, because the Heal routine stops as soon as it is
            // empty.
            if (state_ != EBuddyState::Heal)
                BuildingToHeal = nullptr;
            // Decide comes here only with no enemy in sight, so the flight is over. A damaged
            // building would have led from Escape to MoveToHealing further down.
            if (state_ == EBuddyState::Escape)
                SetState(EBuddyState::Idle);
            return false;
        }
        // Once healing, this only restarts the timer; on arrival it enters Heal. A walk that has
        // run out of time and stands still is entered again for another goal around the building.
        if (state_ == EBuddyState::Heal || (state_ == EBuddyState::MoveToHealing && MoveComplete()))
            SetState(EBuddyState::Heal);
        else if (state_ != EBuddyState::MoveToHealing)
            SetState(EBuddyState::MoveToHealing);
        else if (timer <= 0 && agent_->Velocity() == Vector3())
            Enter(); // that side can't be reached
        return true;
    }

    Routine BuddyProfile::Heal()
    {
        constexpr int times = 10;

        for (int i = 1; i <= times; ++i)
        {
            co_await Seconds{1};
            // Checked after each wait, since the building may be gone or an enemy may have come
            // within that second. A full run mends 10 times 5, or 50 points with the default
            // Healing.
            if (!BuildingToHeal || state_ != EBuddyState::Heal)
                break;
            BuildingToHeal->AddHealthRepair(Healing);
            if (MainConstants::IsDollarFree || MainConstants::IsReplicaDebug)
                SceneComponentsExt::ShowReplica(GetTransform(), LocalText::Get("BaseHeals", Healing, i));
        }
        // Only a routine that still holds the state ends it, so Escape isn't overwritten. If the
        // building is still damaged, the next decision sends the crystal back to it.
        if (state_ == EBuddyState::Heal)
            SetState(EBuddyState::Idle);
    }
}
