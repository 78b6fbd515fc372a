#pragma once

#include "platform/objects/Transform.h"
#include "platform/world/Camera.h"
#include "platform/world/WorldPlace.h"

namespace Trelvane::Client
{
    // Keeps a widget over a thing of the world from now on, lifted by so many units of its canvas.
    inline void FloatOver(Component& widget, const Transform* target, Vector3 offset, float lift = 0)
    {
        auto& place = widget.GetObject().GetOrAddComponent<WorldPlace>();
        place.Target = target ? &target->GetTransform() : nullptr;
        place.Offset = offset;
        place.Shift = {0, lift};
        place.Follow();
        if (!Camera::Main()) // behind a window: its place is found when the world is back
            widget.GetTransform().SetPosition({-100000, -100000, 0});
    }

    inline void FloatAt(Component& widget, Vector3 point, float lift = 0)
    {
        FloatOver(widget, nullptr, point, lift);
    }
}
