#pragma once

#include "platform/interface/Rectangle.h"

namespace Trelvane::Platform
{
    // Shows what lies below its object only where the object itself is: within its rectangle, or on the shape of
    // its own graphics.
    class Mask final : public Component
    {
    public:
        FIELDS_AFTER(Component, HasShape, ShowsGraphic)

        bool HasShape = false;    // of its graphics, where they are at least half opaque
        bool ShowsGraphic = true; // the graphics themselves are seen too

        void OnWake() override;
        void OnEnable() override;
        void OnDisable() override;

        // Other edges, while everything inside stays where it is seen.
        void Resize(Vector2 position, Vector2 size);

    private:
        Rectangle* area_ = nullptr;
    };
}
