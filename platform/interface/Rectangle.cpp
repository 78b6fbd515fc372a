/*
 * Keeps the numbers of a widget and its transform in step. The short form of a template is settled
 * into anchors, pivot, position and size delta at the first use. Refresh then works both ways: a
 * move of the transform by other code goes into position_, and the place that follows from the
 * numbers goes into the transform. Changes of anchors, pivot or size run on through Place to the
 * rectangles below, while sizes are measured up the parents at each call. Even const getters may
 * therefore write the mutable fields, and Position may move the transform.
 */
#include "platform/interface/Rectangle.h"

#include "platform/interface/Canvas.h"
#include "platform/interface/Placement.h"

namespace Trelvane::Platform
{
    namespace
    {
        Vector2 Mix(Vector2 from, Vector2 to, Vector2 fraction)
        {
            return from + (to - from) * fraction;
        }
    }

    const Platform::Canvas* Rectangle::Canvas() const
    {
        return GetComponentAbove<Platform::Canvas>();
    }

    const Rectangle& Rectangle::Settle() const
    {
        // The anchor becomes Free in the same step, so this runs once; a second run would take the
        // results for template values.
        const auto place = Placement::Of(std::exchange(anchor_, EAnchor::Free), margins_, position_, size_);
        anchorMin_ = place.AnchorMin;
        anchorMax_ = place.AnchorMax;
        pivot_ = place.Pivot;
        position_ = place.Position;
        size_ = place.SizeDelta;
        return *this;
    }

    Vector2 Rectangle::ParentSize() const
    {
        const auto* parent = GetObject().Parent();
        const auto* above = parent ? parent->GetComponent<Rectangle>() : nullptr;
        // Without a rectangle above, the parent counts as having no size, and stretched anchors
        // add nothing.
        return above ? above->Size() : Vector2{};
    }

    // Where position 0 is, from the parent's pivot.
    Vector2 Rectangle::AnchorPoint(Vector2 parentSize) const
    {
        const auto* parent = GetObject().Parent();
        const auto* above = parent ? parent->GetComponent<Rectangle>() : nullptr;
        const Vector2 pivot = above ? above->Pivot() : Vector2{};
        // The anchor point lies between the anchors at the fraction of the own pivot. With both
        // anchors at 1 in a parent 200 wide with pivot 0.5 it is 100, so position -28 puts the
        // widget at 72.
        return (Mix(anchorMin_, anchorMax_, pivot_) - pivot) * parentSize;
    }

    void Rectangle::Refresh() const
    {
        Settled();
        const auto* parent = GetObject().Parent();
        const Vector2 from = AnchorPoint(ParentSize());
        auto& transform = GetTransform();
        const Vector3 local = transform.LocalPosition();
        const bool isFirst = putUnder_ == nullptr;
        // Somebody moved the transform itself: that is where the widget wants to be.
        if (!isFirst && (local.X != put_.X || local.Y != put_.Y))
            position_ = local.XY() - (parent == putUnder_ ? putFrom_ : from);
        const Vector2 place = from + position_;
        if (isFirst || place.X != local.X || place.Y != local.Y)
            transform.SetLocalPosition({place.X, place.Y, local.Z});
        put_ = place;
        putFrom_ = from;
        // The object itself stands for no parent, as nullptr means that it was never placed.
        putUnder_ = parent ? parent : &GetObject();
    }

    void Rectangle::RefreshWithAbove() const
    {
        // From the top down, since the world matrix used afterwards depends on every transform
        // above.
        if (const auto* parent = GetObject().Parent())
            if (const auto* above = parent->GetComponent<Rectangle>())
                above->RefreshWithAbove();
        Refresh();
    }

    void Rectangle::Place()
    {
        Refresh();
        // Goes down only through children with a rectangle; below one without, nothing is placed.
        for (const auto& child : GetObject().Children())
            if (auto* rectangle = child->GetComponent<Rectangle>())
                rectangle->Place();
    }

    void Rectangle::SetAnchors(Vector2 min, Vector2 max)
    {
        Refresh();
        anchorMin_ = min;
        anchorMax_ = max;
        Place();
    }

    void Rectangle::SetPivot(Vector2 pivot)
    {
        Refresh();
        pivot_ = pivot;
        Place();
    }

    Vector2 Rectangle::Position() const
    {
        Refresh();
        return position_;
    }

    void Rectangle::SetPosition(Vector2 position)
    {
        // Takes in a move by other code first; otherwise the second Refresh would find it and
        // overwrite the new position.
        Refresh();
        position_ = position;
        Refresh();
    }

    void Rectangle::SetSizeDelta(Vector2 delta)
    {
        Settled();
        // Spares placing everything below when nothing changes.
        if (delta.X == size_.X && delta.Y == size_.Y)
            return;
        size_ = delta;
        Place();
    }

    Vector2 Rectangle::Size() const
    {
        Settled();
        if (anchorMin_ == anchorMax_)
            return size_;
        return (anchorMax_ - anchorMin_) * ParentSize() + size_;
    }

    void Rectangle::SetSize(Vector2 size)
    {
        // In a parent 200 wide with anchors 0 and 1, a width of 160 becomes a delta of -40. The
        // delta is what stays when the parent is resized later.
        SetSizeDelta(size - (AnchorMax() - AnchorMin()) * ParentSize());
    }

    void Rectangle::Fill(Vector2 lowerLeft, Vector2 upperRight)
    {
        Refresh();
        anchorMin_ = {0, 0};
        anchorMax_ = {1, 1};
        // Free edges count inwards, offsets to the right and up, hence the minus: edges of 10 and
        // 30 give offsets 10 and -30, so size delta -40 and, with pivot 0.5, position -10.
        SetOffsets(lowerLeft, -upperRight);
    }

    void Rectangle::SetOffsets(Vector2 lowerLeft, Vector2 upperRight)
    {
        // Callers have refreshed already, or Place could take an earlier move of the transform for
        // the new position.
        size_ = upperRight - lowerLeft;
        position_ = lowerLeft + size_ * pivot_;
        Place();
    }

    Rect Rectangle::Local() const
    {
        const Vector2 size = Size(), corner = -(size * pivot_);
        return {corner.X, corner.Y, size.X, size.Y};
    }

    std::array<Vector2, 4> Rectangle::Corners() const
    {
        RefreshWithAbove();
        const Rect local = Local();
        const Matrix& matrix = GetTransform().ToWorld();
        const auto at = [&](float x, float y) { return matrix.Point({x, y, 0}).XY(); };
        return {at(local.X, local.Y), at(local.Right(), local.Y), at(local.Right(), local.Top()),
                at(local.X, local.Top())};
    }

    Vector2 Rectangle::ToLocal(Vector2 pixel) const
    {
        RefreshWithAbove();
        // The pixel gets the depth of the widget, as it has none of its own.
        return GetTransform().ToLocal({pixel.X, pixel.Y, GetTransform().Position().Z}).XY();
    }

    bool Rectangle::Contains(Vector2 pixel) const
    {
        // By its corners: a scale of zero has no way back to local space, and then nothing is inside.
        const auto corners = Corners();
        int left = 0, right = 0;
        for (size_t i = 0; i < 4; ++i)
        {
            // The sign tells on which side of an edge the pixel lies. Inside, no two signs differ,
            // whichever way round the corners run, so mirrored widgets work too. A zero, on the
            // line of an edge, does not exclude it.
            const Vector2 side = corners[(i + 1) % 4] - corners[i], to = pixel - corners[i];
            const float cross = side.X * to.Y - side.Y * to.X;
            left += cross > 0;
            right += cross < 0;
        }
        return left + right > 0 && (left == 0 || right == 0);
    }
}
