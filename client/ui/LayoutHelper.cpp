/*
 * Compares the sizes and places of two panels in each frame with those last seen and, after a
 * change, moves its own panel below the upper one and stretches it down to the lower one. A
 * missing panel counts as zeros and leaves its side alone.
 */
#include "client/ui/LayoutHelper.h"

#include <cmath>

#include "base/Records.h"
#include "platform/objects/Object.h"
#include "platform/objects/Transform.h"

namespace Trelvane::Client
{
    RECORDS(LayoutHelper)

    namespace
    {
        Vector2 SizeOf(const Rectangle* panel)
        {
            return panel ? panel->Size() : Vector2{};
        }

        Vector2 PlaceOf(const Rectangle* panel)
        {
            if (!panel)
                return {};
            panel->Refresh();
            return panel->GetTransform().LocalPosition().XY();
        }
    }

    void LayoutHelper::OnFrame()
    {
        const std::array now{SizeOf(TopTarget), PlaceOf(TopTarget), SizeOf(BottomTarget), PlaceOf(BottomTarget)};
        if (std::exchange(seen_, now) != now)
            AjustPosition();
    }

    void LayoutHelper::AjustPosition()
    {
        auto& self = GetObject().GetOrAddComponent<Rectangle>();
        if (TopTarget)
        {
            // With the place in the middle of the panel, Y 100 and height 40 give the edge 80.
            const float edge = PlaceOf(TopTarget).Y - TopTarget->Height() / 2;
            self.SetPosition(self.Position() + Vector2{0, edge - PlaceOf(&self).Y});
        }
        // Measured after the move above, as it needs the new place: from 80 down to -120 makes a
        // height of 200.
        if (BottomTarget)
            self.SetHeight(std::abs(PlaceOf(BottomTarget).Y - PlaceOf(&self).Y));
    }
}
