/*
 * Declares two components, each with a static link to reach it by: one keeps three lists of filter
 * names and the number of the current category, the other holds the links to two buttons.
 */
#pragma once

#include <string>
#include <vector>

#include "platform/interface/Button.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // The armoury.
    struct ArmoryController : Platform::Component
    {
        static inline Platform::Link<ArmoryController> I;

        std::vector<std::string> FilterArmor, FilterModule, FilterWeapon;
        int CurItemCategory = 0;

        FIELDS_AFTER(Component)

        void OpenCategory(int category, bool isSearch);
    };

    struct LeftArmoryController : Platform::Component
    {
        static inline Platform::Link<LeftArmoryController> I;

        Platform::Link<Platform::Button> SearchButton, SpeedUpButton;

        FIELDS_AFTER(Component, SearchButton, SpeedUpButton)
    };
}
