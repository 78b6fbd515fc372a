/*
 * Holds an object's place within its parent and works out its place in the world by climbing the
 * chain of parents. Each setter stores a local value and stamps the transform with a new number
 * from a counter that all transforms share. ToWorld rebuilds its matrix only when the newest stamp
 * on the way up differs from the one it was built for. The world setters first convert into the
 * parent's space and then use the local setters, so their changes are stamped as well.
 */
#include "platform/objects/Transform.h"

#include "base/Records.h"
#include "platform/objects/Object.h"

namespace Trelvane::Platform
{
    RECORDS(Transform)

    namespace
    {
        float Divide(float value, float scale)
        {
            // An axis scaled to nothing answers 0 rather than infinity: 6 / 2 is 3, 6 / 0 is 0.
            return scale == 0 ? 0 : value / scale;
        }
        Vector3 Divide(Vector3 value, Vector3 scale)
        {
            return {Divide(value.X, scale.X), Divide(value.Y, scale.Y), Divide(value.Z, scale.Z)};
        }

        // One count for all, so that a place is as new as the newest change above it.
        uint64_t allChanges = 1;
    }

    Transform* Transform::Above() const
    {
        const auto* parent = GetObject().parent_;
        return parent ? parent->transform_ : nullptr;
    }

    void Transform::Change()
    {
        // With the count at 7 this stamps 8, and every answer remembered at 7 is asked for anew.
        changed_ = ++allChanges;
    }

    uint64_t Transform::AllChanges()
    {
        return allChanges;
    }

    uint64_t Transform::Changes() const
    {
        if (askedAt_ != allChanges) // while a picture is drawn, nothing moves and everybody asks
        {
            const auto* above = Above();
            newest_ = above ? std::max(changed_, above->Changes()) : changed_;
            askedAt_ = allChanges;
        }
        return newest_;
    }

    const Matrix& Transform::ToWorld() const
    {
        const auto newest = Changes();
        if (known_ != newest)
        {
            toWorld_ = Matrix::Place(position_, rotation_, scale_);
            if (const auto* above = Above())
                toWorld_ = above->ToWorld() * toWorld_;
            known_ = newest;
        }
        return toWorld_;
    }

    void Transform::SetLocalPosition(Vector3 position)
    {
        position_ = position;
        Change();
    }

    void Transform::SetLocalRotation(Quaternion rotation)
    {
        rotation_ = rotation;
        Change();
    }

    void Transform::SetScale(Vector3 scale)
    {
        scale_ = scale;
        Change();
    }

    Vector3 Transform::Position() const
    {
        const auto& matrix = ToWorld().Values;
        return {matrix[12], matrix[13], matrix[14]};
    }

    Quaternion Transform::Rotation() const
    {
        // Multiplied from the rotations alone, so that no scale can distort it.
        const auto* above = Above();
        return above ? above->Rotation() * rotation_ : rotation_;
    }

    Vector3 Transform::WorldScale() const
    {
        const auto* above = Above();
        return above ? above->WorldScale() * scale_ : scale_;
    }

    Vector3 Transform::ToLocal(Vector3 point) const
    {
        const auto* above = Above();
        // Undoes the placing backwards, parents first. Without a parent or a turn, at (10, 0, 0)
        // with scale 2, the point (14, 0, 0) becomes (2, 0, 0).
        return Divide(rotation_.Inverse() * ((above ? above->ToLocal(point) : point) - position_), scale_);
    }

    void Transform::SetPosition(Vector3 position)
    {
        const auto* above = Above();
        SetLocalPosition(above ? above->ToLocal(position) : position);
    }

    void Transform::SetRotation(Quaternion rotation)
    {
        const auto* above = Above();
        SetLocalRotation(above ? above->Rotation().Inverse() * rotation : rotation);
    }

    void Transform::SetPositionAndRotation(Vector3 position, Quaternion rotation)
    {
        SetPosition(position);
        SetRotation(rotation);
    }

    // Each product is a little off its length: who turns for days would be squeezed by that.
    void Transform::Turn(Vector3 angles)
    {
        SetLocalRotation((rotation_ * Quaternion::Euler(angles)).Unit());
    }

    void Transform::TurnAbout(Vector3 worldAxis, float angle)
    {
        // The new turn stands on the left to act about an axis of the world; in Turn it stands on
        // the right.
        SetRotation((Quaternion::About(worldAxis, angle) * Rotation()).Unit());
    }

    void Transform::LookAt(Vector3 point, Vector3 up)
    {
        const Vector3 way = point - Position();
        // A point at the object's own position gives no direction, so the rotation stays.
        if (!(way == Vector3::Zero))
            SetRotation(Quaternion::Look(way, up));
    }

    // The new parent must already be in place, since all three values are converted through Above.
    // A wanted scale of 3 under a parent of 2 is stored as 1.5.
    void Transform::Fit(Vector3 position, Quaternion rotation, Vector3 scale)
    {
        SetPositionAndRotation(position, rotation);
        const auto* above = Above();
        SetScale(above ? Divide(scale, above->WorldScale()) : scale);
    }
}
