#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // Turns the image beside it red once that has come down to two markers which stand level with each other.
    struct LeagueIndicator : Component
    {
        Required<Object> ObjectForMove1, ObjectForMove2;

        FIELDS_AFTER(Component, ObjectForMove1, ObjectForMove2)

        void OnFrame() override;
    };
}
