/*
 * Swaps a widget's rectangle between two placements as the screen changes shape. The optional
 * wide_ holds the rectangle's own placement and also tells that the upright one is in force.
 */
#include "platform/interface/UprightPlace.h"

#include "platform/interface/Interface.h"

namespace Trelvane::Platform
{
    void UprightPlace::MoveTo(Vector2 position)
    {
        Position = position;
        if (wide_)
            Placement::Of(Anchor, Margins, Position, Size).ApplyTo(GetObject().GetOrAddComponent<Rectangle>());
    }

    void UprightPlace::Follow()
    {
        const Vector2 screen = Interface::IsRunning() ? Interface::Current().Size() : Vector2{};
        // A square screen counts as wide, and so does no running interface, since 0 > 0 is false.
        if ((screen.Y > screen.X) == wide_.has_value())
            return;
        auto& area = GetObject().GetOrAddComponent<Rectangle>();
        auto& place = GetTransform();
        if (wide_)
        {
            place.SetScale(place.Scale() / Scale);
            return std::exchange(wide_, std::nullopt)->ApplyTo(area);
        }
        place.SetScale(place.Scale() * Scale);
        // Must be read before the next line overwrites the rectangle.
        wide_ = Placement::Of(area);
        Placement::Of(Anchor, Margins, Position, Size).ApplyTo(area);
    }
}
