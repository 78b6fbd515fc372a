/*
 * Turns points of the map into positions and scales of widgets on the screen. Enabled places stand
 * in one shared list, and the static Follow goes through it only when the view, the bars or a
 * place has changed since its last pass. Each place is first moved and scaled, then GiveWay
 * compares its new rectangle with the bars and shrinks or restores its sign.
 */
#include "client/socialmap/map/MapPlace.h"

#include <algorithm>
#include <cmath>

#include "base/Records.h"
#include "platform/interface/Canvas.h"
#include "platform/interface/Graphic.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(MapPlace)

    namespace
    {
        // Plain pointers that own nothing: OnEnable adds a place and OnDisable takes it out, so
        // disabled ones are not followed.
        std::vector<MapPlace*> places;
        Matrix followed; // the view for which they stand where they are
        std::vector<Rect> avoided;
        bool isMoved = true;
    }

    void MapPlace::OnWake()
    {
        for (auto* graphic : GetComponentsBelow<Graphic>(true))
            graphic->TakesTouches = false;
        sign_ = GetObject().Child("Sign");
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
        // Offsets add up directly because a widget unit is a map unit. From Point {500, 20, 300},
        // a view at (10, 5) in a panel at (30, -8) gives {540, 17, 300}.
        Vector3 at = place->Point;
        for (const auto* object = &view.GetObject(); object != &place->GetObject(); object = object->Parent())
        {
            const auto offset = object->GetTransform().LocalPosition();
            at += Vector3{offset.X, offset.Y, 0};
        }
        return at;
    }

    Rect MapPlace::OnScreen(const Rectangle& widget)
    {
        const auto corners = widget.Corners();
        const auto size = corners[2] - corners[0];
        return {corners[0].X, corners[0].Y, size.X, size.Y};
    }

    void MapPlace::Follow(const Camera& camera, const std::vector<Rect>& bars)
    {
        const auto toScreen = camera.ToScreen();
        // The flag is tested first so that it is cleared even when the camera has moved too;
        // otherwise the next call would repeat the work.
        if (!std::exchange(isMoved, false) && toScreen == followed && bars == avoided)
            return;
        followed = toScreen;
        avoided = bars;
        for (auto* place : places)
        {
            // This must come before GiveWay, which measures the moved widget and relies on the
            // Rectangle that this call adds if there is none.
            place->Follow(camera);
            place->GiveWay(bars);
        }
    }

    void MapPlace::GiveWay(const std::vector<Rect>& bars)
    {
        constexpr float seconds = 0.15F;
        if (!sign_)
            return;
        // The place itself is measured, not the sign, so shrinking the sign does not change the
        // answer.
        const auto own = OnScreen(*GetObject().GetComponent<Rectangle>());
        const bool isCovered = std::ranges::any_of(bars, [&](const Rect& bar) { return bar.Overlaps(own); });
        // Only a change starts an animation; a running one is killed first, or two would pull at
        // the same scale.
        if (isCovered == std::exchange(isCovered_, isCovered))
            return;
        auto& sign = sign_->GetTransform();
        Tweens::Kill(sign);
        Tweens::Scale(sign, isCovered ? 0.0F : 1.0F, seconds);
    }

    void MapPlace::Follow(const Camera& camera)
    {
        constexpr Vector3 outside{-100000, -100000, 0};
        constexpr float nearest = 100; // the camera passes what is nearer: nothing that it looks at
        const auto pixel = camera.ToPixels(Point);
        const bool isPassed = pixel.Z < nearest;
        // Pixels that one map unit takes up at this depth. At 0.5 pixels, on a canvas with 2
        // pixels to its unit, the scale becomes 0.25.
        const float metre = isPassed ? 1 : camera.ToPixels(Point + Vector3{1, 0, 0}).X - pixel.X;
        const auto& area = GetObject().GetOrAddComponent<Rectangle>();
        area.Refresh(); // a new one would go back to its anchors
        const auto* canvas = area.Canvas();
        const float unit = canvas ? canvas->PixelsInUnit() : 1;
        GetTransform().SetPosition(isPassed ? outside : Vector3{pixel.X, pixel.Y, 0});
        GetTransform().SetScale(metre / unit);
    }
}
