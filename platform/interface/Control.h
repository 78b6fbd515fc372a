#pragma once

#include "platform/interface/Image.h"
#include "platform/interface/PointerHandlers.h"
#include "platform/interface/Text.h"
#include "platform/interface/Theme.h"

namespace Trelvane::Platform
{
    // What all widgets that can be pressed have in common: whether they react, and how they show it. One that has
    // nothing to be seen makes its parts when it wakes, with the theme's look.
    class Control : public Component, public IPressHandler
    {
    public:
        FIELDS_AFTER(Component, Style, Label, IsInteractable, Image, Caption, HighlightedSprite, PressedSprite,
                     DisabledSprite)

        std::string Style = "Button"; // of the theme: the pictures where they are not given here
        std::string Label;            // of the parts that it makes; the object's name when empty
        bool IsInteractable = true;
        Link<Platform::Image> Image; // its own one when none is given
        Link<Text> Caption;          // the first text below it when none is given
        Ref<Sprite> HighlightedSprite;
        Ref<Sprite> PressedSprite;
        Ref<Sprite> DisabledSprite;

        void SetInteractable(bool isInteractable) { IsInteractable = isInteractable; }
        void SetCaption(const std::string& text);

        // Reacts at all: interactable, enabled and active.
        bool CanPress() const { return IsInteractable && IsEnabled() && IsActive(); }
        bool IsPressed() const { return isPressed_; }

        // Stays highlighted, as the tab whose page is shown.
        bool IsSelected() const { return isSelected_; }
        void SetSelected(bool isSelected) { isSelected_ = isSelected; }

        void OnWake() override;
        void OnDisable() override;
        void OnLateFrame() override; // shows its state
        void OnPointerDown(const PointerEvent& event) override;
        void OnPointerUp(const PointerEvent& event) override;
        void OnPointerEnter(const PointerEvent&) override { isOver_ = true; }
        void OnPointerExit(const PointerEvent&) override { isOver_ = false; }

    protected:
        // Makes the parts. The rectangle is there, with the size of a finger if it was missing.
        virtual void Dress(float unit);
        std::string OwnLabel() const { return Label.empty() ? Name() : Label; }

    private:
        void ShowState();

        const Theme::Plate* plate_ = nullptr;
        bool isPressed_ = false;
        bool isOver_ = false;
        bool isSelected_ = false;
    };
}
