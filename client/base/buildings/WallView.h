#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    struct Building;
}

namespace Trelvane::Client
{
    // Ties the object of a piece of wall, or of a plate, to its record.
    struct WallView final : Component
    {
        FIELDS_AFTER(Component)

        static WallView* Of(const Building& wall); // nullptr: not in the scene
        void Show(const Ref<Building>& wall);      // also a newer record of the same one

        void OnDestroy() override;

    private:
        Ref<Building> wall_;
    };
}
