#pragma once

#include "platform/world/Renderer.h"
#include "platform/world/effects/Ribbon.h"

namespace Trelvane::Platform
{
    // A discharge along objects, which strikes a new way many times a second. An object may come several times.
    class Lightning final : public Renderer
    {
    public:
        FIELDS_AFTER(Renderer, Targets, Width, Spread, Interval)

        std::vector<Link<Transform>> Targets; // at least two; those that are gone are left out
        float Width = 0.22f;
        float Spread = 0.12f;   // how far it leaves the straight way, in parts of its length
        float Interval = 0.05f; // seconds

        Lightning()
        {
            CastsShadow = false;
            Tint = {0.35f, 0.6f, 1};
        }

        Bounds Box() const override;
        void Draw(DrawList& list) const override;
        void OnLateFrame() override;

    private:
        std::vector<Vector3> Corners() const;
        void Strike();

        std::vector<Vector3> points_;
        float left_ = 0;
        mutable Ribbon ribbon_;
    };
}
