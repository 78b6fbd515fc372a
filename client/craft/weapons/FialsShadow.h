#pragma once

#include "common/player/bonuses/EBonus.h"
#include "platform/interface/Image.h"
#include "platform/interface/PointerHandlers.h"
#include "platform/interface/Text.h"

namespace Trelvane::Client
{
    // A vial: in the row, from where it is dragged, or on the weapon's board.
    struct FialsShadow : Component, IDragHandler
    {
        Required<Image> Im;
        Required<Text> Quantity;

        EBonus fialId = EBonus::None;
        int countElements = 0; // that are not placed; the player's own count changes when the craft ends
        bool IsOnBoard = false;

        FIELDS_AFTER(Component, Im, Quantity)

        static FialsShadow& Create(Object& parent, EBonus vial, bool isOnBoard);

        bool WantsDrags() const override { return !IsOnBoard; }
        void OnDrag(const PointerEvent& event) override;
        void OnDragEnd(const PointerEvent& event) override;

    private:
        void ShowCount();
    };
}
