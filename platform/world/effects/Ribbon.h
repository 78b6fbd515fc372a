#pragma once

#include <span>

#include "platform/maths/Color.h"
#include "platform/world/DrawList.h"

namespace Trelvane::Platform
{
    // A band through points: lines, trails and rays. It turns its broad side to the camera, or lies on the ground.
    class Ribbon
    {
    public:
        struct Point
        {
            Vector3 At;
            float Width;
            Color Tint;
        };

        // With a length of its picture the texture repeats along the band; 0 stretches it over the whole.
        void Build(const DrawList& list, std::span<const Point> points, bool isFlat, float pictureLength = 0,
                   float pictureShift = 0);
        void Draw(DrawList& list, const Material& look, int order) const;

    private:
        Mesh mesh_;
    };
}
