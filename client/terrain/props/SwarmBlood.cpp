/*
 * Starts a blood effect at one person and flies it to another, until it arrives or its target is
 * gone.
 */
#include "client/terrain/props/SwarmBlood.h"

#include "base/Records.h"
#include "client/battle/turrets/EffectsDb.h"
#include "client/battle/units/Person.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "common/equipment/combat/EVisualEffect.h"

namespace Trelvane::Client
{
    RECORDS(SwarmBlood)

    void SwarmBlood::Create(const Person& start, Person& end)
    {
        auto& swarm = Object::Create("SwormBlood", EffectsDb::Effects());
        swarm.GetTransform().SetPosition(start.Position());
        swarm.AddComponent<SwarmBlood>().End = &end;
        PrefabExt::Instantiate(EVisualEffect::MagicSwarmBlood, &swarm, 0);
    }

    void SwarmBlood::OnFrame()
    {
        constexpr float speed = 1, arrived = 0.5F;

        auto& place = GetTransform();
        // The link is tested first, since the target may vanish during the flight.
        if (!End || Vector3::Distance(place.Position(), End->Position()) <= arrived)
            return DestroyObject();
        // The target's position is read anew each frame, so the swarm follows one that moves.
        place.SetPosition(Vector3::MoveTowards(place.Position(), End->Position(), speed * Clock::FrameSeconds()));
    }
}
