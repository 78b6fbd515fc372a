#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // The size of its grid's cells while the screen is higher than wide.
    struct UprightGrid : Component
    {
        Vector2 CellSize;
        FIELDS_AFTER(Component, CellSize)

        void OnLateFrame() override;

    private:
        bool isUpright_ = false;
    };
}
