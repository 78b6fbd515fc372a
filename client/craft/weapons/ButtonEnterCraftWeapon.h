#pragma once

#include "platform/interface/Button.h"

namespace Trelvane::Client
{
    // Leads from the world into the weapon craft. It is seen only while some weapon can be made.
    struct ButtonEnterCraftWeapon : Component
    {
        Required<Button> MolotOn;

        FIELDS_AFTER(Component, MolotOn)
        OPERATIONS(&ButtonEnterCraftWeapon::EnterCraftWeapon)

        void EnterCraftWeapon();

        void OnEnable() override;

    private:
        void Check();

        bool isInEnter_ = false;
    };
}
