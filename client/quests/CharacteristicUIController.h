#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    struct CharacterChange;

    // How the hero's characteristics have changed.
    struct CharacteristicUIController : Component
    {
        FIELDS_AFTER(Component)
        void Show(const CharacterChange& change);
    };
}
