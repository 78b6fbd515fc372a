/*
 * Declares the panel that shows currency balances and up to three allies, refreshed on request
 * through ShowCurrencies.
 */
#pragma once

#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Client
{
    // What the player can spend on the social map.
    struct SocialMapCurrencyPanelController : Component
    {
        Required<Text> PowerCount, TrofeyCount, GoldCount, DroneBlueCount, DroneRedCount, DroneYellowCount;
        // Parallel sets: text, picture and root with the same number form one row, and the root is
        // what gets hidden.
        Required<Text> Mob1, Mob2, Mob3;
        Required<Image> IcoMob1, IcoMob2, IcoMob3;
        Required<Object> TrMob1, TrMob2, TrMob3;

        FIELDS_AFTER(Component, PowerCount, TrofeyCount, GoldCount, DroneBlueCount, DroneRedCount, DroneYellowCount,
                     Mob1, Mob2, Mob3, IcoMob1, IcoMob2, IcoMob3, TrMob1, TrMob2, TrMob3)

        void ShowCurrencies();
    };
}
