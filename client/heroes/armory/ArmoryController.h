#pragma once

#include <string>
#include <vector>

#include "common/equipment/combat/EParamType.h"
#include "platform/interface/Button.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    struct ArmoryController : Component
    {
        static inline Link<ArmoryController> I;

        std::vector<std::string> FilterArmor, FilterModule, FilterWeapon;
        int CurItemCategory = 0;

        FIELDS_AFTER(Component)

        void OpenCategory(int category, bool isSearch);
    };

    struct LeftArmoryController : Component
    {
        static inline Link<LeftArmoryController> I;

        Link<Button> SearchButton, SpeedUpButton;

        FIELDS_AFTER(Component, SearchButton, SpeedUpButton)
    };
}
