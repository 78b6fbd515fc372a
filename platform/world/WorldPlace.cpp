#include "platform/world/WorldPlace.h"

#include "platform/interface/Canvas.h"
#include "platform/world/Camera.h"

namespace Trelvane::Platform
{
    namespace
    {
        std::vector<WorldPlace*> places;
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
    }
}
