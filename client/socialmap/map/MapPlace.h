#pragma once

#include <vector>

#include "platform/interface/Rectangle.h"
#include "platform/maths/Rect.h"
#include "platform/maths/Vector3.h"
#include "platform/objects/Component.h"
#include "platform/world/Camera.h"

namespace Trelvane::Client
{
    // Keeps a widget over a point of the social map, as large as it would be there: one unit of the widget is one of
    // the map. Nothing on it takes touches; the map itself asks what lies below a tap.
    struct MapPlace final : Component
    {
        Vector3 Point;

        FIELDS_AFTER(Component, Point)

        void Put(Vector3 point);

        // Of any view on the map: the place that it or the nearest above it has, and how far it stands from that.
        static Vector3 Of(const Component& view);

        // All of them, when the camera has moved or something was put elsewhere. What bears a name, its child "Sign",
        // is shown where none of the bars covers it, in pixels of the screen.
        static void Follow(const Camera& camera, const std::vector<Rect>& bars);

        static Rect OnScreen(const Rectangle& widget); // pixels

        void OnWake() override;
        void OnEnable() override;
        void OnDisable() override;

    private:
        void Follow(const Camera& camera);
        void GiveWay(const std::vector<Rect>& bars);

        Link<Object> sign_;
        bool isCovered_ = false;
    };
}
