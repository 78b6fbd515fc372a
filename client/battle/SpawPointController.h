#pragma once

#include "platform/maths/Vector3.h"
#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    struct MobType;
}

namespace Trelvane::Client
{
    struct EnemyProfile;

    // Where the mobs of a terra come from.
    struct SpawPointController : Platform::Component
    {
        FIELDS_AFTER(Component)

        EnemyProfile* InstantiateMob(Platform::Vector3 position, const Common::MobType& type, int force);
    };
}
