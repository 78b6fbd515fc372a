#pragma once

#include <array>
#include <vector>

#include "platform/maths/Edges.h"
#include "platform/maths/Rect.h"
#include "platform/objects/Component.h"

namespace Trelvane::Platform
{
    class Canvas;
    class Graphic;
    class Mask;

    // Where a widget of a template stands in its parent: at a point of it, along one of its edges, or all over it.
    ENUM(EAnchor, int, Free, TopLeft, Top, TopRight, Left, Middle, Right, BottomLeft, Bottom, BottomRight, TopEdge,
         BottomEdge, LeftEdge, RightEdge, Fill)

    // The place and size of a widget within the rectangle of its parent, in the units of the canvas; y grows
    // upwards. It moves the object's transform, and follows when other code moves that.
    //     + Rectangle  Anchor = TopRight  Position = (-28, -28)  Size = (220, 52)
    //     + Rectangle  Anchor = Fill  Margins = (12, 12, 12, 12)
    class Rectangle final : public Component
    {
    public:
        FIELDS_AFTER(Component, anchor_, margins_, anchorMin_, anchorMax_, pivot_, position_, size_)

        // The part of the parent that its edges follow: 0 is the parent's left or lower edge, 1 the right or upper.
        Vector2 AnchorMin() const { return Settled().anchorMin_; }
        Vector2 AnchorMax() const { return Settled().anchorMax_; }
        void SetAnchors(Vector2 min, Vector2 max); // position and size delta keep their numbers
        void SetAnchor(Vector2 point) { SetAnchors(point, point); }

        // The point of the widget that its position means, and about which it turns and grows.
        Vector2 Pivot() const { return Settled().pivot_; }
        void SetPivot(Vector2 pivot);

        // From the anchors to the pivot.
        Vector2 Position() const;
        void SetPosition(Vector2 position);

        // How much larger it is than the part between its anchors.
        Vector2 SizeDelta() const { return Settled().size_; }
        void SetSizeDelta(Vector2 delta);

        // As it is measured now.
        Vector2 Size() const;
        float Width() const { return Size().X; }
        float Height() const { return Size().Y; }
        void SetSize(Vector2 size);
        void SetWidth(float width) { SetSize({width, Height()}); }
        void SetHeight(float height) { SetSize({Width(), height}); }

        // Its corners, each from the anchor that it follows; the other one stays.
        Vector2 LowerLeft() const { return Position() - size_ * pivot_; }
        Vector2 UpperRight() const { return LowerLeft() + size_; }
        void SetLowerLeft(Vector2 corner) { SetOffsets(corner, UpperRight()); }
        void SetUpperRight(Vector2 corner) { SetOffsets(LowerLeft(), corner); }

        // Fills the parent, with these edges free.
        void Fill(Vector2 lowerLeft = {}, Vector2 upperRight = {});

        Rect Local() const;                     // about the pivot
        std::array<Vector2, 4> Corners() const; // in pixels of the screen, from the lower left one on
        bool Contains(Vector2 pixel) const;
        Vector2 ToLocal(Vector2 pixel) const; // from the screen to the space of Local

        // The canvas that it lies on; nullptr outside of any.
        const Platform::Canvas* Canvas() const;

        // It is seen so many units away from its place, with all below it, as a pressed button is.
        Vector2 Shift;

        // What it shows, in the order of its components.
        const std::vector<Graphic*>& Graphics() const { return graphics_; }
        const Mask* ActiveMask() const { return mask_; }

        // Takes over what has changed above it or in the transform. Everything here does so by itself; the
        // interface does it for all once a frame.
        void Refresh() const;

    private:
        friend class Graphic;
        friend class Mask;

        Vector2 ParentSize() const;
        Vector2 AnchorPoint(Vector2 parentSize) const; // from the parent's pivot
        const Rectangle& Settled() const { return anchor_ == EAnchor::Free ? *this : Settle(); }
        const Rectangle& Settle() const;
        void RefreshWithAbove() const;
        void SetOffsets(Vector2 lowerLeft, Vector2 upperRight);
        void Place();

        // What a template says in short; free as soon as it has been taken over into the numbers below.
        mutable EAnchor anchor_ = EAnchor::Free;
        Edges margins_; // for edges and Fill

        mutable Vector2 anchorMin_{0.5f, 0.5f};
        mutable Vector2 anchorMax_{0.5f, 0.5f};
        mutable Vector2 pivot_{0.5f, 0.5f};
        mutable Vector2 position_;
        mutable Vector2 size_{100, 100}; // in addition to the part between the anchors

        // Where the transform was put last, and for what parent.
        mutable Vector2 put_;
        mutable Vector2 putFrom_;
        mutable const Object* putUnder_ = nullptr;

        std::vector<Graphic*> graphics_;
        Mask* mask_ = nullptr;
    };
}
