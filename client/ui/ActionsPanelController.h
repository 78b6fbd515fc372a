#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    enum class EUseAbility : int;
}

namespace Trelvane::Client
{
    // The buttons of the hero's abilities.
    struct ActionsPanelController : Platform::Component
    {
        static inline Platform::Link<ActionsPanelController> I;

        FIELDS_AFTER(Component)

        void CastAbility(Common::EUseAbility ability); // as if its button were pressed
    };
}
