#pragma once

#include "platform/maths/Matrix.h"
#include "platform/objects/Component.h"

namespace Trelvane::Platform
{
    // Where an object stands, how it is turned and how large it is, within its parent. Every object has one.
    class Transform final : public Component
    {
    public:
        FIELDS_AFTER(Component, position_, rotation_, scale_)

        // ---- within the parent ----

        Vector3 LocalPosition() const { return position_; }
        Quaternion LocalRotation() const { return rotation_; }
        Vector3 LocalAngles() const { return rotation_.Angles(); }
        Vector3 Scale() const { return scale_; }
        void SetLocalPosition(Vector3 position);
        void SetLocalRotation(Quaternion rotation);
        void SetLocalAngles(Vector3 angles) { SetLocalRotation(Quaternion::Euler(angles)); }
        void SetScale(Vector3 scale); // a zero in z or a negative x is fine
        void SetScale(float scale) { SetScale({scale, scale, scale}); }

        // ---- in the world ----

        Vector3 Position() const;
        Quaternion Rotation() const;
        Vector3 Angles() const { return Rotation().Angles(); }
        Vector3 WorldScale() const; // as far as three numbers can tell
        void SetPosition(Vector3 position);
        void SetRotation(Quaternion rotation);
        void SetAngles(Vector3 angles) { SetRotation(Quaternion::Euler(angles)); }
        void SetPositionAndRotation(Vector3 position, Quaternion rotation);

        Vector3 Right() const { return Rotation() * Vector3::Right; }
        Vector3 Up() const { return Rotation() * Vector3::Up; }
        Vector3 Forward() const { return Rotation() * Vector3::Forward; }

        const Matrix& ToWorld() const; // of points and directions of this object's space
        Vector3 ToWorld(Vector3 point) const { return ToWorld().Point(point); }
        Vector3 ToLocal(Vector3 point) const; // along an axis that is scaled to nothing: 0
        Vector3 DirectionToWorld(Vector3 direction) const { return Rotation() * direction; }
        Vector3 DirectionToLocal(Vector3 direction) const { return Rotation().Inverse() * direction; }

        // ---- movements ----

        void Move(Vector3 way) { SetPosition(Position() + way); }
        void Turn(Vector3 angles); // about its own axes
        void TurnAbout(Vector3 worldAxis, float angle);
        void LookAt(Vector3 point, Vector3 up = Vector3::Up);

        // Another number whenever the place in the world may have changed.
        uint64_t Changes() const;
        static uint64_t AllChanges(); // the same for all transforms together

    private:
        friend class Object;

        Transform* Above() const;
        void Change();
        void Fit(Vector3 position, Quaternion rotation, Vector3 worldScale); // stay as seen, under a new parent

        Vector3 position_;
        Vector3 scale_{1, 1, 1};
        Quaternion rotation_;

        uint64_t changed_ = 1;                      // when, counted over all transforms
        mutable uint64_t newest_ = 1, askedAt_ = 0; // the newest change with those above, as it was at that count
        mutable uint64_t known_ = 0;
        mutable Matrix toWorld_; // as it was at that count
    };
}
