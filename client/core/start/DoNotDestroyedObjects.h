#pragma once

#include <vector>

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // Holds what lives on when the scene changes. A second one, which a scene brings when it is loaded again, goes.
    struct DoNotDestroyedObjects : Component
    {
        static inline Link<DoNotDestroyedObjects> I;

        std::vector<Link<Object>> AutoCreatedObjects; // wake with it

        FIELDS_AFTER(Component, AutoCreatedObjects)

        static void Add(Object& object);

        void OnWake() override;
    };
}
