/*
 * Turns screen pixels into rays and world points and back, through the main camera. The overloads
 * without an argument read the pointer and pass it to those that take a point, and a terrain
 * lookup casts the ray that such a point gives. The camera is fetched anew in each call; without
 * one the result is a default value, which looks the same as a genuine zero.
 */
#include "client/toolkit/RaycastExt.h"

#include "client/toolkit/Layers.h"
#include "platform/device/Screen.h"
#include "platform/input/Input.h"
#include "platform/physics/Physics.h"
#include "platform/world/Camera.h"

namespace Trelvane::Client
{
    Ray RaycastExt::RaycastGetRay()
    {
        return RaycastGetRay(Input::PointerPosition());
    }

    Ray RaycastExt::RaycastGetRay(Vector2 point)
    {
        const auto* camera = Camera::Main();
        return camera ? camera->RayThrough(point) : Ray{};
    }

    Vector3 RaycastExt::RaycastGetPosition()
    {
        return RaycastGetPosition(Input::PointerPosition());
    }

    Vector3 RaycastExt::RaycastGetPosition(Vector2 point)
    {
        // Tested first, as RaycastGetRay would answer with a default ray and that would still be
        // cast.
        if (!Camera::Main())
            return {};
        const auto hit =
            Physics::Cast(RaycastGetRay(point), {.Length = 100, .Layers = static_cast<uint32_t>(Layers::TerraMask)});
        return hit ? hit->Point : Vector3{};
    }

    Vector3 RaycastExt::RaycastGetCenterPosition()
    {
        const auto [width, height] = Screen::Size();
        // On a screen of 1920 by 1080 this is the pixel (960, 360).
        return RaycastGetPosition({static_cast<float>(width / 2), static_cast<float>(height / 3)});
    }

    Vector3 RaycastExt::WorldToScreenPoint(Vector3 point)
    {
        const auto* camera = Camera::Main();
        return camera ? camera->ToPixels(point) : Vector3{};
    }

    Vector3 RaycastExt::ScreenToWorldPoint(Vector3 point)
    {
        const auto* camera = Camera::Main();
        return camera ? camera->ToWorld(point) : Vector3{};
    }
}
