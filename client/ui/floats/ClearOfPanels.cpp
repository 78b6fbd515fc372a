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

        // Towards the middle of the screen, and past the next panel if one lies there too.
        float MakeWay(Rect widget, float middle)
        {
            const float before = widget.Y;
            for (size_t moves = 0; moves < panels.size(); ++moves)
            {
                const auto panel =
                    std::ranges::find_if(panels, [&](const ScreenPanel* p)
                                         { return widget.Overlaps(AreaOf(*p->GetComponent<Rectangle>())); });
                if (panel == panels.end())
                    break;
                const auto area = AreaOf(*(*panel)->GetComponent<Rectangle>());
                widget.Y = before > middle ? area.Y - widget.Height - Gap : area.Top() + Gap;
            }
            return widget.Y - before;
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
        if (const float way = MakeWay(area, screen.Y + screen.Height / 2); way != 0)
            place->Shift.Y = (area.Y + way - hanging.Y) / unit + Beside.Y;
    }
}
