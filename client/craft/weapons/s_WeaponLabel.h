#pragma once

#include "platform/interface/Image.h"

namespace Trelvane::Common
{
    struct BaseWeapon;
}

namespace Trelvane::Client
{
    // A weapon that can be made. A tap begins anew with it.
    struct s_WeaponLabel : Component
    {
        Required<Image> IconImage;
        FIELDS_AFTER(Component, IconImage)
        OPERATIONS(&s_WeaponLabel::SetWeapon)

        Ref<BaseWeapon> weapon;

        void Init(Ref<BaseWeapon> shown, bool isCurrent);
        void SetWeapon();
    };
}
