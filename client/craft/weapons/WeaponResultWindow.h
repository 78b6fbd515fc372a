/*
 * A forge result window that is filled from a weapon and lets its finishing click through once.
 */
#pragma once

#include "client/craft/melting/ForgeResultWindow.h"

namespace Trelvane::Common
{
    struct BaseWeapon;
}

namespace Trelvane::Client
{
    // The weapon that the server has made.
    struct WeaponResultWindow : ForgeResultWindow
    {
        FIELDS_AFTER(ForgeResultWindow)
        OPERATIONS(&WeaponResultWindow::On_ClickFinish)

        void Init(const BaseWeapon& weapon, const std::string& weapName, int exp);
        void On_ClickFinish();

    private:
        // Set by the first click and not cleared afterwards.
        bool isLeaving_ = false;
    };
}
