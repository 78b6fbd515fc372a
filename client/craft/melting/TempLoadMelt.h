#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // A developers' button: straight to the furnaces, past the hero menu and its fee.
    struct TempLoadMelt : Component
    {
        FIELDS_AFTER(Component)
        OPERATIONS(&TempLoadMelt::Click)

        void Click();
    };

    // Its scene opens the melting screen, with the first scheme that the player has when none was chosen before.
    struct CraftMeltRoom : Component
    {
        FIELDS_AFTER(Component)

        void OnStart() override;
    };
}
