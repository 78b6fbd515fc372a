#pragma once

#include <deque>

#include "platform/maths/Gradient.h"
#include "platform/world/Renderer.h"
#include "platform/world/effects/Ribbon.h"

namespace Trelvane::Platform
{
    // What a moving object leaves behind it for a moment: the path of a blade or a shot.
    class Trail final : public Renderer
    {
    public:
        FIELDS_AFTER(Renderer, Life, Width, Colors, Emits)

        float Life = 0.4f; // seconds until a point of it is gone
        float Width = 0.15f;
        Gradient Colors; // from the object to the end
        bool Emits = true;

        Trail() { CastsShadow = false; }

        void Clear() { points_.clear(); }

        Bounds Box() const override;
        void Draw(DrawList& list) const override;
        void OnLateFrame() override;
        void OnDisable() override;

    private:
        struct Point
        {
            Vector3 At;
            float Time;
        };
        std::deque<Point> points_; // the newest first
        mutable Ribbon ribbon_;
        mutable std::vector<Ribbon::Point> places_;
    };
}
