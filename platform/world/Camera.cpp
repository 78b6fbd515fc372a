/*
 * Keeps the list of enabled cameras and converts between the world, a camera's own space and
 * pixels. OnEnable and OnDisable maintain the list, which All sorts and Main searches. Area is the
 * base of the pixel conversions: Projection takes its shape from it, ToPixels and ToWorld its
 * middle and height, so changing the target or Part changes them all.
 */
#include "platform/world/Camera.h"

#include <algorithm>

#include "platform/interface/Interface.h"
#include "platform/maths/Maths.h"
#include "platform/world/World.h"

namespace Trelvane::Platform
{
    namespace
    {
        std::vector<Camera*> cameras;
    }

    void Camera::OnEnable()
    {
        cameras.push_back(this);
    }

    void Camera::OnDisable()
    {
        std::erase(cameras, this);
    }

    const std::vector<Camera*>& Camera::All()
    {
        // Sorts the shared list itself, keeping cameras of equal order as they stood. Callers get
        // a reference to it, so enabling or disabling a camera while walking through it would
        // upset the walk.
        std::ranges::stable_sort(cameras, {}, &Camera::Order);
        return cameras;
    }

    Camera* Camera::Main()
    {
        Camera* first = nullptr;
        for (auto* camera : All())
        {
            if (camera->GetObject().Tag == MainTag)
                return camera;
            // Only a fallback: the search goes on, since a tagged camera may still follow, and
            // that one may even have a target.
            if (!first && !camera->Target)
                first = camera;
        }
        return first;
    }

    Matrix Camera::View() const
    {
        const auto& place = GetTransform();
        // The object's scale is left out, so scaling it does not stretch the view.
        return Matrix::Place(place.Position(), place.Rotation(), Vector3::One).Inverse();
    }

    Matrix Camera::Projection() const
    {
        const Rect area = Area();
        const float shape = area.Height > 0 ? area.Width / area.Height : 1;
        // A perspective needs a near plane in front of the eye, hence the lower limit; the
        // orthographic one takes Near as it is.
        return IsOrthographic ? Matrix::Orthographic(Size, shape, Near, Far)
                              : Matrix::Perspective(Angle, shape, std::max(Near, 0.01f), Far);
    }

    Rect Camera::Area() const
    {
        if (Target)
            return {0, 0, static_cast<float>(Target->Width()), static_cast<float>(Target->Height())};
        const Vector2 screen = Interface::IsRunning() ? Interface::Current().Size() : Vector2{1280, 720};
        return {screen.X * Part.X, screen.Y * Part.Y, screen.X * Part.Width, screen.Y * Part.Height};
    }

    Vector3 Camera::ToPixels(Vector3 point) const
    {
        const Vector3 seen = View().Point(point);
        const Rect area = Area();
        // Half the height seen at this depth. At 60 degrees and depth 10 that is 5.77, so an area
        // 720 pixels high has 360 / 5.77 = 62.4 pixels to a unit. The absolute depth keeps points
        // behind the camera from being mirrored; only Z tells them apart.
        const float height = IsOrthographic ? Size : Sin(Angle / 2) / Cos(Angle / 2) * std::abs(seen.Z);
        const float unit = area.Height / 2 / std::max(height, 1e-6f);
        return {area.Center().X + seen.X * unit, area.Center().Y + seen.Y * unit, seen.Z};
    }

    Vector3 Camera::ToWorld(Vector3 pixel) const
    {
        const Rect area = Area();
        const float height = IsOrthographic ? Size : Sin(Angle / 2) / Cos(Angle / 2) * std::abs(pixel.Z);
        const float unit = height / std::max(area.Height / 2, 1e-6f);
        const Vector3 seen{(pixel.X - area.Center().X) * unit, (pixel.Y - area.Center().Y) * unit, pixel.Z};
        // Position and rotation without scale, to undo exactly what View does.
        return GetTransform().Position() + GetTransform().Rotation() * seen;
    }

    Ray Camera::RayThrough(Vector2 pixel) const
    {
        const Vector3 near = ToWorld({pixel.X, pixel.Y, Near});
        // Orthographic rays are parallel; the others spread from the eye through a point at depth
        // 1.
        const Vector3 direction =
            IsOrthographic ? GetTransform().Forward() : ToWorld({pixel.X, pixel.Y, 1}) - GetTransform().Position();
        return {near, direction.Unit()};
    }

    bool Camera::IsOnScreen(Vector3 point, float border) const
    {
        const Vector3 pixel = ToPixels(point);
        const Rect area = Area();
        return pixel.Z >= Near && pixel.Z <= Far && pixel.X >= area.X + border && pixel.X <= area.Right() - border &&
               pixel.Y >= area.Y + border && pixel.Y <= area.Top() - border;
    }

    Picture Camera::Take(int width, int height)
    {
        // The swapped target also gives Area, and so the projection, the shape of the picture. It
        // must be read before the old one is put back.
        const auto before = std::exchange(Target, MakeRef<RenderTarget>(width, height));
        World::Current().Draw(*this);
        const auto picture = Target->Read();
        Target = before;
        return picture;
    }
}
