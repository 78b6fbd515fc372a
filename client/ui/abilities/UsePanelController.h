#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // The console at the lower edge of the world's screen that holds the abilities.
    struct UsePanelController : Platform::Component
    {
        static inline Platform::Link<UsePanelController> I;

        FIELDS_AFTER(Component)

        void SetXPosition(); // by the option UseInCentr
        void CloseAnimate();
    };
}
