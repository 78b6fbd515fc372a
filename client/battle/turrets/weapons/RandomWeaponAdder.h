#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // On a mob that comes with whatever weapon it has found, or with none.
    struct RandomWeaponAdder : Component
    {
        FIELDS_AFTER(Component)

        void AddWeapon();
        void OnStart() override { AddWeapon(); }
    };
}
