#include "client/ui/floats/ClearOfPanels.h"

#include "base/Records.h"
#include "platform/interface/Canvas.h"
#include "platform/interface/Rectangle.h"
#include "platform/world/Camera.h"
#include "platform/world/WorldPlace.h"

namespace Trelvane::Client
{
    RECORDS(ScreenPanel, ClearOfPanels)

    namespace
    {
        std::vector<const ScreenPanel*> panels;

        constexpr float Gap = 6; // pixels between a panel and what has made way for it

        Rect AreaOf(const Rectangle& area)
        {
            const auto corners = area.Corners();
            const auto size = corners[2] - corners[0];
            return {corners[0].X, corners[0].Y, size.X, size.Y};
        }

        // A short way to where no panel lies, rather towards the middle of the screen: above or below them, or sideways
        // where that is not enough.
        Vector2 MakeWay(const Rect& widget, const Rect& screen)
        {
            constexpr float detour = 2; // so much farther he would look towards the middle

            const auto areaOf = [](const ScreenPanel* panel) { return AreaOf(*panel->GetComponent<Rectangle>()); };
            if (std::ranges::none_of(panels, [&](const auto* panel) { return widget.Overlaps(areaOf(panel)); }))
                return {}; // as most are, in every frame
            std::vector<Rect> taken;
            std::ranges::transform(panels, std::back_inserter(taken), areaOf);
            const auto isFree = [&](const Rect& place)
            { return std::ranges::none_of(taken, [&](const Rect& panel) { return place.Overlaps(panel); }); };
            const auto isInside = [&](const Rect& place)
            {
                return place.X >= screen.X && place.Right() <= screen.Right() && place.Y >= screen.Y &&
                       place.Top() <= screen.Top();
            };

            std::vector<float> columns{widget.X}, rows{widget.Y};
            for (const auto& panel : taken)
            {
                columns.insert(columns.end(), {panel.X - widget.Width - Gap, panel.Right() + Gap});
                rows.insert(rows.end(), {panel.Y - widget.Height - Gap, panel.Top() + Gap});
            }
            const bool isAbove = widget.Center().Y > screen.Center().Y;
            Vector2 best;
            float least = std::numeric_limits<float>::infinity();
            const auto tryAll = [&](std::span<const float> across)
            {
                for (const float x : across)
                    for (const float y : rows)
                    {
                        const Vector2 way{x - widget.X, y - widget.Y};
                        const float length = way.Length() * (way.Y > 0 == isAbove ? detour : 1);
                        const Rect place{x, y, widget.Width, widget.Height};
                        if (length < least && isInside(place) && isFree(place))
                        {
                            least = length;
                            best = way;
                        }
                    }
            };
            tryAll({columns.data(), 1});
            if (best == Vector2{})
                tryAll(columns);
            return best;
        }
    }

    void ScreenPanel::OnEnable()
    {
        panels.push_back(this);
    }

    void ScreenPanel::OnDisable()
    {
        std::erase(panels, this);
    }

    void ClearOfPanels::Keep(Component& widget, Vector2 beside)
    {
        auto& object = widget.GetObject();
        object.GetOrAddComponent<ClearOfPanels>().Beside = beside;
        auto& place = object.GetOrAddComponent<WorldPlace>();
        place.Shift = beside;
        if (const auto* layer = object.Parent())
            place.Within = layer->GetComponent<Rectangle>();
    }

    void ClearOfPanels::OnFrame()
    {
        auto* place = GetComponent<WorldPlace>();
        const auto* camera = Camera::Main();
        const auto& own = *GetComponent<Rectangle>();
        if (!place || !place->Within || !camera || !own.Canvas())
            return;
        place->Shift = Beside;
        const auto point =
            camera->ToPixels((place->Target ? place->Target->Position() : Vector3::Zero) + place->Offset);
        const auto screen = AreaOf(*place->Within);
        if (point.Z < 0 || !screen.Contains(point.XY()))
            return;
        // Where it would hang without panels, whole on the screen.
        const float unit = own.Canvas()->PixelsInUnit();
        auto area = AreaOf(own);
        const auto toCorner = Vector2{area.X, area.Y} - GetTransform().Position().XY();
        const auto hanging = point.XY() + Beside * unit + toCorner;
        area.X = std::clamp(hanging.X, screen.X, std::max(screen.X, screen.Right() - area.Width));
        area.Y = std::clamp(hanging.Y, screen.Y, std::max(screen.Y, screen.Top() - area.Height));
        if (const auto way = MakeWay(area, screen); way != Vector2{})
            place->Shift = Beside + (Vector2{area.X, area.Y} + way - hanging) / unit;
    }
}
