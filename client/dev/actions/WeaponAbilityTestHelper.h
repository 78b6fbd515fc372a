#pragma once

#include "common/equipment/abilities/EBuff.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    struct Person;

    // Lets a unit use the ability of a weapon that it may not have.
    struct WeaponAbilityTestHelper : Component
    {
        EBuff eBuff = EBuff::None;

        FIELDS_AFTER(Component, eBuff)

        void StartBuf(Person& player) const; // on whom the ability is meant for, if he is near enough
    };
}
