#pragma once

#include "client/terrain/IClick.h"
#include "platform/objects/Component.h"
#include "platform/time/Routine.h"

namespace Trelvane::Common
{
    struct Building;
}

namespace Trelvane::Client
{
    // On a ghost over a small building: a tap calls a capsule that lifts the building off the map and keeps it.
    struct ZRelocatorController final : Component, IClick
    {
        Ref<Building> BuildingSave;

        FIELDS_AFTER(Component)

        static void Show(); // a ghost over every building that can be taken
        void OnClick() override;

    private:
        static Routine Lift(Ref<Building> building, Link<Object> ghost);
    };
}
