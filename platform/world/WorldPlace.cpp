#include "platform/world/WorldPlace.h"

#include "platform/interface/Canvas.h"
#include "platform/world/Camera.h"

namespace Trelvane::Platform
{
    namespace
    {
        std::vector<WorldPlace*> places;

        // How far a piece has to move to lie between two ends; one that is too long begins at the first.
        float WayInto(float from, float to, float least, float most)
        {
            return std::max(std::min(most - to, 0.0F), least - from);
        }
    }

    void WorldPlace::OnEnable()
    {
        places.push_back(this);
    }

    void WorldPlace::OnDisable()
    {
        std::erase(places, this);
    }

    void WorldPlace::FollowAll()
    {
        for (auto* place : places)
            place->Follow();
    }

    void WorldPlace::OnLateFrame()
    {
        Follow();
    }

    void WorldPlace::Follow()
    {
        constexpr Vector3 Outside{-100000, -100000, 0};
        const auto* camera = Camera::Main();
        if (!camera)
            return;
        const Vector3 pixel = camera->ToPixels((Target ? Target->Position() : Vector3::Zero) + Offset);
        const auto& area = GetObject().GetOrAddComponent<Rectangle>();
        area.Refresh(); // a new one would go back to its anchors
        const auto* canvas = area.Canvas();
        const float unit = canvas ? canvas->PixelsInUnit() : 1;
        GetTransform().SetPosition(pixel.Z < 0 ? Outside
                                               : Vector3{pixel.X + Shift.X * unit, pixel.Y + Shift.Y * unit, 0});
        if (!Within || pixel.Z < 0 || !canvas)
            return;
        if (canvas->Area().Contains(pixel.XY()))
            StayWithin(area);
        else
            GetTransform().SetPosition(Outside); // half of it at the edge would say nothing
    }

    void WorldPlace::StayWithin(const Rectangle& area)
    {
        const auto own = area.Corners(), free = Within->Corners();
        const Vector2 way{WayInto(own[0].X, own[2].X, free[0].X, free[2].X),
                          WayInto(own[0].Y, own[2].Y, free[0].Y, free[2].Y)};
        if (way != Vector2())
            GetTransform().SetPosition(GetTransform().Position() + Vector3{way.X, way.Y, 0});
    }
}
