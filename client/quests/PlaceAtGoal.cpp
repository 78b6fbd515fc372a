/*
 * Picks the spot to walk to: near the goal itself, or just within the rim of its active ring, on
 * the player's side.
 */
#include "client/quests/PlaceAtGoal.h"

#include "client/base/grid/GlobalGridController.h"
#include "client/battle/spawning/SpawnSphereController.h"
#include "client/terrain/navigation/PlaceBeside.h"
#include "client/toolkit/PlayerLinks.h"

namespace Trelvane::Client
{
    Vector3 PlaceAtGoal(const Transform& goal, float distance)
    {
        constexpr float insideRim = 0.5f;

        const auto* ring = goal.GetComponent<SpawnSphereController>();
        if (!ring || !ring->IsActive())
            return PlaceBeside(goal.Position(), distance);
        auto way = PlayerLinks::PlayerPosition - goal.Position();
        way.Y = 0;
        // With a radius of 10 and a distance of 2 the point lies 7.5 from the centre; a ring too
        // small for that gives the centre.
        const auto toRim = way.Unit() * std::max(ring->EnterRadius - insideRim - distance, 0.0f);
        const auto place = PlaceBeside(goal.Position() + toRim, insideRim);
        if (GlobalGridController::IsInPodval(place)) // no ring runs while he is underground
            return PlaceBeside(goal.Position() - toRim, insideRim);
        return place;
    }
}
