#include "client/socialmap/map/MapPlace.h"

#include <cmath>

#include "base/Records.h"
#include "platform/interface/Canvas.h"
#include "platform/interface/Graphic.h"

namespace Trelvane::Client
{
    RECORDS(MapPlace)

    namespace
    {
        std::vector<MapPlace*> places;
        Matrix followed; // the view for which they stand where they are
        bool isMoved = true;
    }

    void MapPlace::OnWake()
    {
        for (auto* graphic : GetComponentsBelow<Graphic>(true))
            graphic->TakesTouches = false;
    }

    void MapPlace::OnEnable()
    {
        places.push_back(this);
        isMoved = true;
    }

    void MapPlace::OnDisable()
    {
        std::erase(places, this);
    }

    void MapPlace::Put(Vector3 point)
    {
        Point = point;
        isMoved = true;
    }

    Vector3 MapPlace::Of(const Component& view)
    {
        const auto* place = view.GetComponentAbove<MapPlace>();
        if (!place)
            return view.GetTransform().Position();
        Vector3 at = place->Point;
        for (const auto* object = &view.GetObject(); object != &place->GetObject(); object = object->Parent())
        {
            const auto offset = object->GetTransform().LocalPosition();
            at += Vector3{offset.X, offset.Y, 0};
        }
        return at;
    }

    void MapPlace::Follow(const Camera& camera)
    {
        const auto toScreen = camera.ToScreen();
        if (!std::exchange(isMoved, false) && toScreen == followed)
            return;
        followed = toScreen;
        for (auto* place : places)
            place->Follow(camera, toScreen);
    }

    void MapPlace::Follow(const Camera& camera, const Matrix&)
    {
        constexpr Vector3 outside{-100000, -100000, 0};
        const auto pixel = camera.ToPixels(Point);
        const float metre = camera.ToPixels(Point + Vector3{0, 1, 0}).Y - pixel.Y;
        const auto& area = GetObject().GetOrAddComponent<Rectangle>();
        area.Refresh(); // a new one would go back to its anchors
        const auto* canvas = area.Canvas();
        const float unit = canvas ? canvas->PixelsInUnit() : 1;
        GetTransform().SetPosition(pixel.Z <= camera.Near ? outside : Vector3{pixel.X, pixel.Y, 0});
        GetTransform().SetScale(metre / unit);
    }
}
