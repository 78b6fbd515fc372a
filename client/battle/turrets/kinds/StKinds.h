#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    struct Person;
    struct TargetsList;
    struct WeaponParameters;

    struct StKinds
    {
        // The component that fires a weapon; none for one that only strikes.
        static const ComponentClass* Of(const WeaponParameters& weapon);
    };

    // Marks and notes of templates; nothing acts on them.
    struct StMagicMage : Component
    {
        FIELDS_AFTER(Component)
    };

    struct DetectorTurret : Component
    {
        Link<TargetsList> Targets;
        Link<Person> SelfAvatar;
        float Angle = 0, Distance = 0;

        FIELDS_AFTER(Component, Targets, SelfAvatar, Angle, Distance)
    };
}
