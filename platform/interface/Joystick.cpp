/*
 * Turns the finger's place on the rim into the two axes. Touching and dragging go through Follow,
 * letting go and disabling send zero, and all of them end in Push, which alone changes value_, the
 * axes and the knob's place.
 */
#include "platform/interface/Joystick.h"

#include "platform/input/Input.h"
#include "platform/interface/Ring.h"
#include "platform/interface/Theme.h"
#include "platform/interface/Widgets.h"

namespace Trelvane::Platform
{
    void Joystick::OnWake()
    {
        // With a knob given, nothing is built, not even the rim.
        if (Knob)
            return;
        constexpr float Side = 170, KnobSide = 70;
        const float unit = Widgets::Unit(GetObject());
        if (!GetComponent<Rectangle>())
            GetObject().AddComponent<Rectangle>().SetSize(Vector2{Side, Side} * unit);
        auto& rim = GetObject().GetOrAddComponent<Ring>();
        rim.Color = Theme::Current().ColorOf("Line");
        auto& knob = Widgets::AddFrame(GetObject(), "Knob", "Disc");
        knob.Color = Theme::Current().ColorOf("Text").WithAlpha(0.8f);
        knob.Area().SetSize(Vector2{KnobSide, KnobSide} * unit);
        Knob = &knob.Area();
    }

    void Joystick::OnDisable()
    {
        Push({}); // whoever walks must not go on
    }

    void Joystick::Follow(const PointerEvent& event)
    {
        const auto* area = GetComponent<Rectangle>();
        const Rect rim = area->Local();
        const Vector2 way = area->ToLocal(event.Position) - rim.Center();
        // With a rim 170 wide and high, a finger 85 off on both axes gives (1, 1), which is then
        // shortened to (0.71, 0.71). The least divisor of 1 keeps a rim without size from dividing
        // by zero.
        const Vector2 value{way.X / std::max(1.0f, rim.Width / 2), way.Y / std::max(1.0f, rim.Height / 2)};
        Push(value.Length() > 1 ? value.Unit() : value);
    }

    void Joystick::Push(Vector2 value)
    {
        if (std::exchange(value_, value) == value) // also at rest when the game ends, and the input has gone
            return;
        Input::SetAxis("Horizontal", value.X);
        Input::SetAxis("Vertical", value.Y);
        if (Knob)
            Knob->SetPosition(value * GetComponent<Rectangle>()->Size() / 2);
    }
}
