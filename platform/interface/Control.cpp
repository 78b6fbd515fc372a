/*
 * Gives a pressable widget its look when it wakes and shows its state afterwards. OnWake fills
 * what was left empty from the theme's plate. Pointer events just set flags, which ShowState turns
 * into sprite, shift and caption colour in OnLateFrame.
 */
#include "platform/interface/Control.h"

#include "platform/interface/Canvas.h"
#include "platform/interface/Widgets.h"

namespace Trelvane::Platform
{
    void Control::OnWake()
    {
        plate_ = &Theme::Current().PlateOf(Style);
        const float unit = Widgets::Unit(GetObject());
        // The rectangle has to be there before Dress, whose text fills it.
        if (!GetComponent<Rectangle>())
            GetObject().AddComponent<Rectangle>().SetSize((Style == "Main" ? Widgets::MainButton : Widgets::Button) *
                                                          unit);
        if (!Image)
            Image = GetComponent<Platform::Image>();
        // A widget that already has a graphic below it keeps that and gets no parts.
        if (!Image && !GetComponentBelow<Graphic>(true))
            Dress(unit);
        if (!Caption)
            Caption = GetComponentBelow<Text>(true);
        // Comes after Dress, so that an image made there gets its sprite here.
        if (Image && !Image->Sprite)
            Image->Sprite = plate_->Normal;
        if (!HighlightedSprite)
            HighlightedSprite = plate_->Highlighted;
        if (!PressedSprite)
            PressedSprite = plate_->Pressed;
        if (!DisabledSprite)
            DisabledSprite = plate_->Disabled;
    }

    void Control::Dress(float unit)
    {
        Image = &GetObject().AddComponent<Platform::Image>();
        Caption = &Widgets::AddText(GetObject(), OwnLabel(), Style == "Main" ? "MainButton" : "Text");
        Caption->Align = EAlign::Middle;
        Caption->FitInto(1);
        Caption->Area().Fill(Widgets::Inside * unit, Widgets::Inside * unit);
    }

    void Control::SetCaption(const std::string& text)
    {
        // Before waking there may be no caption yet; Dress then takes the text from Label.
        if (Caption)
            Caption->Content = text;
        else
            Label = text; // of the parts that it makes when it wakes
    }

    void Control::OnDisable()
    {
        // Else a widget disabled while it is held would still count as pressed when it comes back.
        isPressed_ = isOver_ = false;
        ShowState();
    }

    void Control::OnLateFrame()
    {
        ShowState();
    }

    void Control::ShowState()
    {
        if (auto* image = Image.Get())
        {
            // The first match picks the sprite: disabled outranks pressed, and pressed outranks
            // selected.
            image->Override = !IsInteractable         ? DisabledSprite
                              : isPressed_ || isOver_ ? PressedSprite
                              : isSelected_           ? HighlightedSprite
                                                      : nullptr;
            constexpr float Down = 2;
            const auto* canvas = isPressed_ ? image->Area().Canvas() : nullptr;
            // With a reference of 1920 by 1080 ThemeScale is 1.5, so a pressed picture sinks by 3
            // units.
            image->Area().Shift = {0, canvas ? -Down * canvas->ThemeScale() : 0};
        }
        // A colour that a screen has chosen stays.
        if (auto* caption = Caption.Get())
            if (const auto& other = IsInteractable ? plate_->TextDisabled : plate_->Text; caption->Color == other)
                caption->Color = IsInteractable ? plate_->Text : plate_->TextDisabled;
    }

    void Control::OnPointerDown(const PointerEvent&)
    {
        isPressed_ = CanPress();
    }

    void Control::OnPointerUp(const PointerEvent&)
    {
        isPressed_ = false;
    }
}
