#pragma once

#include "platform/interface/Image.h"
#include "platform/interface/PointerHandlers.h"
#include "platform/interface/Text.h"

namespace Trelvane::Client
{
    // The picture of a kind of element, in lists and effects.
    struct ElementShadow : Component
    {
        static constexpr const char* Template = "UI/Craft/Board/ElementShadowPref";

        Required<Image> Im, ImType, ImColor, ImFace;
        Required<Text> Quantity;
        FIELDS_AFTER(Component, Im, ImType, ImColor, ImFace, Quantity)

        void Show(const std::string& elementId);
        void SetButton(std::function<void()> action);

        static std::string StockText(int count); // what a quest does not count is endless
    };

    // One that is dragged from a list onto the board.
    struct ElementsAdding : ElementShadow, IDragHandler
    {
        static constexpr const char* Template = "UI/Craft/Board/ElementShadowPref2";

        std::string elemId;
        int countElements = 0;
        FIELDS_AFTER(ElementShadow)

        // For a board other than the armour's: answers whether it has taken the element at that pixel.
        std::function<bool(const std::string&, Vector2)> DropOnOtherBoard;

        void Show(const std::string& elementId, int count);

        void OnDrag(const PointerEvent& event) override;
        void OnDragEnd(const PointerEvent& event) override;
        void OnDisable() override;

    private:
        Link<Image> carried_;
    };
}
