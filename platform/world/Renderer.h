#pragma once

#include "platform/drawing/Material.h"
#include "platform/maths/Bounds.h"
#include "platform/objects/Component.h"
#include "platform/world/DrawList.h"
#include "platform/world/RendererGrid.h"

namespace Trelvane::Platform
{
    // What can be seen of an object in the world. Its fields may be changed at any time. Those that share mesh and
    // material are drawn in one call, whatever their tints are.
    class Renderer : public Component
    {
    public:
        FIELDS_AFTER(Component, Materials, Tint, Glow, CastsShadow, Order)

        std::vector<Ref<Material>> Materials; // one for each part; the last one holds for the rest; none: plain
        Color Tint;
        Color Glow = Color::Clear; // shines by itself: a hit, a chosen object
        bool CastsShadow = true;
        int Order = 0; // of what can be seen through: greater ones lie above

        // A material of its own from now on, to be changed without the others that share it.
        Material& OwnMaterial(size_t part = 0);
        Ref<Material> MaterialOf(size_t part) const;

        virtual Bounds Box() const = 0; // in the world

        // Whether a camera has seen it in the last frame.
        bool IsVisible() const;

        // Something else lies in front of all of it: cameras on the screen leave it out.
        bool IsHidden() const { return isHidden_; }
        void SetHidden(bool isHidden) { isHidden_ = isHidden; }

        virtual void Draw(DrawList& list) const = 0;
        void MarkSeen() const;

        static const std::vector<Renderer*>& All(); // the enabled ones

        void OnEnable() override;
        void OnDisable() override;

    private:
        friend class RendererGrid;

        RendererGrid::Cell* cell_ = nullptr;
        size_t placeInCell_ = 0;
        mutable int seen_ = -2; // the frame
        int place_ = -1;        // in All
        bool hasOwn_ = false;
        bool isHidden_ = false;
    };
}
