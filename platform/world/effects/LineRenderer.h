#pragma once

#include "platform/maths/Gradient.h"
#include "platform/world/Renderer.h"
#include "platform/world/effects/Ribbon.h"

namespace Trelvane::Platform
{
    // A line through points of the world, or of the object's own space. Without a material it shines:
    // "shaders/Beam"; "shaders/Bright" is a plain band, "shaders/Dashes" a row of strokes.
    class LineRenderer final : public Renderer
    {
    public:
        FIELDS_AFTER(Renderer, Points, IsLocal, IsClosed, IsFlat, Width, EndWidth, Colors, PictureLength, PictureSpeed)

        std::vector<Vector3> Points;
        bool IsLocal = false;
        bool IsClosed = false; // the last point leads to the first
        bool IsFlat = false;   // lies on the ground instead of facing the camera
        float Width = 0.1f;
        float EndWidth = -1;     // the same when negative
        Gradient Colors;         // from the first point to the last
        float PictureLength = 0; // metres that one picture covers; 0 stretches one over the line
        float PictureSpeed = 0;  // pictures that run along it in a second

        LineRenderer() { CastsShadow = false; }

        // Leaves out points that lie closer than so many metres to the line without them.
        void Simplify(float tolerance);

        float Length() const;

        Bounds Box() const override;
        void Draw(DrawList& list) const override;

    private:
        mutable Ribbon ribbon_;
        mutable std::vector<Ribbon::Point> places_;
    };
}
