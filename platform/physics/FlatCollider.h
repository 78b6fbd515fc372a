#pragma once

#include <vector>

#include "platform/objects/Component.h"

namespace Trelvane::Platform
{
    // A rectangle on the screen that a pointer can be asked about, whether or not it takes touches: a button onto which
    // something is dragged, a row below the finger.
    class FlatCollider final : public Component
    {
    public:
        FIELDS_AFTER(Component, Size, Center)

        Vector2 Size; // none: that of the widget
        Vector2 Center;

        bool Contains(Vector2 pixel) const;

        // Those at a pixel, the one that is drawn last first.
        static std::vector<FlatCollider*> All(Vector2 pixel);
        static FlatCollider* At(Vector2 pixel); // nullptr where there is none

        void OnEnable() override;
        void OnDisable() override;
    };
}
