#include "client/quests/PlaceAtGoal.h"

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
        return PlaceBeside(goal.Position() + way.Unit() * std::max(ring->EnterRadius - insideRim - distance, 0.0f),
                           insideRim);
    }
}
