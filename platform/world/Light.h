#pragma once

#include "base/Enum.h"
#include "platform/maths/Color.h"
#include "platform/objects/Component.h"

namespace Trelvane::Platform
{
    ENUM(ELight, int, Sun, Point, Spot)

    // Sun and spot shine along their z axis. There is one sun at a time, the strongest; of the others those count
    // that are nearest to what a camera looks at.
    class Light final : public Component
    {
    public:
        FIELDS_AFTER(Component, Kind, Color, Intensity, Range, Angle, HasShadows)

        ELight Kind = ELight::Point;
        Platform::Color Color;
        float Intensity = 1;
        float Range = 10;       // of point and spot, in metres
        float Angle = 50;       // of a spot's whole cone
        bool HasShadows = true; // of the sun

        static const std::vector<Light*>& All(); // the enabled ones

        void OnEnable() override;
        void OnDisable() override;
    };
}
