#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // The short tutorial: hints at their moment.
    struct ExpressTutor : Platform::Component
    {
        static inline Platform::Link<ExpressTutor> I;

        FIELDS_AFTER(Component)

        void Init();
    };
}
