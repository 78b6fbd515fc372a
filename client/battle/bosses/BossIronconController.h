#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // The boss with the beam and the dome.
    struct BossIronconController : Component
    {
        FIELDS_AFTER(Component)

        // Called by the buffs of his two spells.
        void Beam();
        void Dome();
    };
}
