#pragma once

#include "common/equipment/combat/EAttackType.h"

namespace Trelvane::Common
{
    struct CombatProfile;
}

namespace Trelvane::Platform
{
    class Object;
}

namespace Trelvane::Client
{
    struct Person;

    // Mobs and buildings have their weapons drawn into their models. Unless a template describes them itself, they get
    // weapon parameters from what their profile can do and from the table of WeaponShot.
    struct NaturalWeapons
    {
        static void Arm(Person& unit);
        static Object* GripOf(const Person& unit, EHand hand); // none for a figure without hands
        static bool HasOnlyLeftBlade(const CombatProfile& profile);
    };
}
