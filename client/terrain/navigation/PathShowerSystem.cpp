/*
 * Asks Navigation for paths and turns their corners into the points of lines. OnFrame first finds
 * an agent, then redraws his path while he moves, and the target line once the hero has changed
 * his place. Points run from the far end to the hero, so back() is his end, which UpdateLine keeps
 * at the agent. ShowPath is the switch of the path line: SetPath with an agent alone decides it
 * anew, and ClearAndHide turns it off.
 */
#include "client/terrain/navigation/PathShowerSystem.h"

#include "base/Records.h"
#include "client/base/grid/GlobalGridController.h"
#include "client/battle/hero/PlayerOriginal.h"
#include "client/battle/units/Person.h"
#include "client/terrain/navigation/EnemyPointerController.h"
#include "client/terrain/view/CameraSystem.h"
#include "client/toolkit/PlayerLinks.h"
#include "platform/navigation/NavAgent.h"
#include "platform/navigation/Navigation.h"
#include "platform/world/effects/LineRenderer.h"

namespace Trelvane::Client
{
    RECORDS(PathShowerSystem)

    namespace
    {
        constexpr float Lift = 0.2F; // above the ground
    }

    void PathShowerSystemExt::ShowPath(const std::vector<Vector3>& path, LineRenderer& line)
    {
        constexpr float nowhere = 0.001F; // squared: unused corners lie at the origin

        line.SetEnabled(true);
        line.Points.clear();
        // The length is compared squared: {0, 0, 0} is dropped, while {0.1, 0, 0} has 0.01 and
        // stays.
        std::copy_if(path.rbegin(), path.rend(), std::back_inserter(line.Points),
                     [](Vector3 point) { return point.SqrLength() > nowhere; });
    }

    void PathShowerSystemExt::ShowPath(const NavAgent& agent)
    {
        if (const auto path = Navigation::FindPath(agent.NextPosition(), agent.Destination()); path.IsFound())
            ShowPath(path.Corners);
    }

    void PathShowerSystemExt::ShowPath(const std::vector<Vector3>& path)
    {
        auto& copy = *Clone(PathShowerSystem::I->PathLine, {.Parent = &PathShowerSystem::I->GetObject()});
        copy.SetActive(true);
        ShowPath(path, copy);
    }

    void PathShowerSystem::OnWake()
    {
        I = this;
    }

    void PathShowerSystem::OnFrame()
    {
        constexpr float moving = 0.1F; // a squared speed

        if (!Agent)
        {
            Agent = PlayerLinks::PlayerPerson ? PlayerLinks::PlayerPerson->Agent : nullptr;
            return;
        }
        // The root of 0.1 is about 0.32, so below that speed the line is left as it is.
        if (ShowPath && Agent->Velocity().SqrLength() > moving)
            SetPath(*Agent);
        ShowTargetLine();
    }

    void PathShowerSystem::ShowTargetLine()
    {
        constexpr float leastStep = 0.1F, reach = 5;

        const EnemyPointerController* pointer =
            PlayerLinks::PlayerOriginal ? PlayerLinks::PlayerOriginal->Pointer.Get() : nullptr;
        if (!PlayerOptions::I().ShowTarget || !pointer || !pointer->Target)
        {
            // Forgets the last place, so that the line is drawn at once when there is a target
            // again, even if the hero has not moved.
            prevPos_ = Vector3::Nowhere;
            return TargetLine->SetActive(false);
        }
        if (Vector3::Distance(PlayerLinks::PlayerPosition, prevPos_) <= leastStep)
            return;
        prevPos_ = PlayerLinks::PlayerPosition;
        Vector3 end;
        // The first call gives the end that the second one uses, so their order matters; if either
        // fails, the line is hidden.
        TargetLine->SetActive(GlobalGridController::GetNavMeshHit(pointer->Target->Position(), end, reach) &&
                              SetPath(*Agent, end, *TargetLine));
        TargetLine->Colors = pointer->TargetType == ETargetType::Enemy ? WarGradient : TaskGradient;
    }

    void PathShowerSystem::SetPath(NavAgent& agent)
    {
        // Once this turns false, OnFrame no longer calls this method, so the line stays off until
        // a call from elsewhere.
        ShowPath = PlayerOptions::I().ShowPath && !(CameraSystem::I && CameraSystem::I->IsNearMode());
        PathLine->SetActive(ShowPath);
        if (ShowPath)
            SetPath(agent, agent.Destination(), *PathLine);
    }

    bool PathShowerSystem::SetPath(NavAgent& agent, Vector3 target, LineRenderer& line)
    {
        // Kept even if no path is found, so OnFrame goes on with this agent.
        Agent = &agent;
        if (!agent.IsEnabled() || !agent.IsActive())
            return false;
        auto path = Navigation::FindPath(agent.NextPosition(), target);
        if (!path.IsFound())
            return false;
        for (auto& corner : path.Corners)
            corner.Y += Lift;
        PathShowerSystemExt::ShowPath(path.Corners, line);
        return true;
    }

    void PathShowerSystem::SetPath(const std::vector<Vector3>& path)
    {
        // Stands for no distance yet: the first UpdateLine then sees no growth and only stores
        // what it measures.
        distanceOldToNextPosition_ = std::numeric_limits<float>::max();
        PathShowerSystemExt::ShowPath(path, *PathLine);
    }

    // A corner that the hero has just passed leaves the line.
    void PathShowerSystem::UpdateLine()
    {
        PathLine->SetActive(ShowPath);
        auto& points = PathLine->Points;
        if (!Agent || points.size() < 2)
            return;
        // The last point is the hero's own, so the one before it is the corner he is heading for.
        float distance = Vector3::SqrDistance(points[points.size() - 2], Agent->NextPosition());
        // A growing distance means that the corner is behind him, but only close to it. With a
        // SimplifyStep of 1, going from 0.2 to 0.3 counts, and from 4 to 5 does not.
        if (distanceOldToNextPosition_ < distance && distance < SimplifyStep)
        {
            PathLine->Simplify(distance + Lift);
            // The corner ahead is now another one, whose distance must not be compared with the
            // old one's.
            distance = std::numeric_limits<float>::max();
        }
        distanceOldToNextPosition_ = distance;
        points.back() = Agent->NextPosition();
    }

    void PathShowerSystem::ClearAndHide()
    {
        PathLine->Points.clear();
        PathLine->SetEnabled(false);
        // Otherwise OnFrame would fill the line again as soon as the agent moves.
        ShowPath = false;
    }
}
