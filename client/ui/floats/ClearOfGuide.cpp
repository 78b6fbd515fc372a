/*
 * Holds a floating widget at its Lift and, while it would lie behind the guide's row, raises it
 * just over that row. Keep attaches what is needed, and OnFrame works the shift out anew.
 */
#include "client/ui/floats/ClearOfGuide.h"

#include "base/Records.h"
#include "client/quests/DaylikTaskInformer.h"
#include "platform/world/WorldPlace.h"

namespace Trelvane::Client
{
    RECORDS(ClearOfGuide)

    void ClearOfGuide::Keep(Component& widget, float lift)
    {
        auto& object = widget.GetObject();
        object.GetOrAddComponent<ClearOfGuide>().Lift = lift;
        if (const auto* layer = object.Parent())
            object.GetOrAddComponent<WorldPlace>().Within = layer->GetComponent<Rectangle>();
    }

    void ClearOfGuide::OnFrame()
    {
        constexpr float gap = 6;

        auto* place = GetComponent<WorldPlace>();
        const auto& guide = DaylikTaskInformer::I;
        if (!place || !guide || !guide->IsActive())
            return;
        const auto& area = *GetComponent<Rectangle>();
        const auto own = area.Corners(), row = guide->GetComponent<Rectangle>()->Corners();
        const float unit = (own[2].Y - own[0].Y) / std::max(area.Height(), 1.0F);
        // The raise given before is taken out, or the widget would drop back once it is clear.
        // With Lift 0, unit 2, its unraised foot at 100 and the row's top at 140, the shift is 40
        // / 2 + 6 = 26.
        const float moved = (place->Shift.Y - Lift) * unit;
        const bool isBehind =
            own[0].X < row[2].X && own[2].X > row[0].X && own[0].Y - moved < row[2].Y && own[2].Y - moved > row[0].Y;
        place->Shift.Y = Lift + (isBehind ? (row[2].Y - own[0].Y + moved) / std::max(unit, 0.01F) + gap : 0);
    }
}
