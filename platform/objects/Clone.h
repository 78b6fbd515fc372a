#pragma once

#include <optional>

#include "platform/objects/Object.h"

namespace Trelvane::Platform
{
    // Where a copy goes: Clone(shot, {.Position = muzzle, .Rotation = aim}).
    struct ClonePlace
    {
        Object* Parent = nullptr;             // none: the top of the active scene
        EPose Pose = EPose::KeepLocal;        // of the original's place, under the parent
        std::optional<Vector3> Position = {}; // in the world
        std::optional<Quaternion> Rotation = {};
        bool IsInactive = false; // whatever the original is
    };

    // A copy of a template or of a live object with all below it. It is named after the original with "(Clone)",
    // and awake when the call returns. Without an original there is no copy.
    Object* Clone(const Object* original, const ClonePlace& place = {});

    // The same for the object of a component; answers the copied component.
    Component* CloneComponent(const Component* original, const ClonePlace& place);

    template <std::derived_from<Component> T>
    T* Clone(const T* original, const ClonePlace& place = {})
    {
        return static_cast<T*>(CloneComponent(original, place));
    }

    template <class T>
    T* Clone(const Link<T>& original, const ClonePlace& place = {})
    {
        return Clone(original.Get(), place);
    }
}
