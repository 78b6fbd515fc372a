#pragma once

#include "platform/objects/Component.h"
#include "platform/world/effects/LineRenderer.h"

namespace Trelvane::Client
{
    // Components without behaviour: they name parts of a template for the code that drives it.

    struct KvoshBeamData : Component
    {
        Link<Object> Beam, BeamStart, BeamEnd;
        Link<LineRenderer> BeamWhite;

        FIELDS_AFTER(Component, Beam, BeamStart, BeamEnd, BeamWhite)
    };

    struct MembraneEffectsHelper : Component
    {
        Link<Object> IceEffect, WatrerEffect;

        FIELDS_AFTER(Component, IceEffect, WatrerEffect)
    };

    // Where a robot of the base stands.
    struct RobotTagOnGround : Component
    {
        Vector3 addPos;

        FIELDS_AFTER(Component, addPos)
    };
}
