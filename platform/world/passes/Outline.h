#pragma once

#include "base/Enum.h"
#include "platform/maths/Color.h"
#include "platform/objects/Component.h"
#include "platform/world/DrawList.h"
#include "platform/world/passes/EffectChain.h"

namespace Trelvane::Platform
{
    ENUM(EOutline, int, OutlineAll, OutlineVisible)

    // A line around an object with all below it: also where something hides it, or only where it is seen.
    class Outline final : public Component
    {
    public:
        FIELDS_AFTER(Component, Color, Width, Mode, Mask)

        Platform::Color Color{0, 1, 1};
        float Width = 5; // pixels, up to 15
        EOutline Mode = EOutline::OutlineAll;
        Platform::Color Mask = Platform::Color::Clear; // lies over the shape itself: the flash of a hit

        static const std::vector<Outline*>& All(); // the enabled ones

        void OnEnable() override;
        void OnDisable() override;

        // Draws all lines that a camera sees over its picture.
        static void DrawAll(EffectChain& chain, const Camera& camera, DrawList& list);
    };
}
