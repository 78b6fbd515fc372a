#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // How far a hero is from the look of his own armour.
    struct ProgressToArmorControler : Platform::Component
    {
        FIELDS_AFTER(Component)

        void SwichView(bool show);
    };
}
