#pragma once

#include "common/craft/GridController.h"
#include "platform/interface/Image.h"
#include "platform/interface/PointerHandlers.h"

namespace Trelvane::Client
{
    // The view of one cell. A tap summons an element; with the perk for it, a long press engraves a chip.
    struct CellCover : Component, IPressHandler
    {
        static constexpr const char* Template = "UI/Craft/Board/CellPref";
        static constexpr Vector2 Size{105.2f, 100};

        Required<Image> Plate;
        Required<Image> Glow; // under the pointer, or where a dragged element can go
        FIELDS_AFTER(Component, Plate, Glow)

        GridController* CellController = nullptr;
        Link<Object> Module; // the chip on it
        bool IsPress = false;
        float PressTime = 0;
        Event<CellCover&> OnCreateModule;

        Position Place() const { return {CellController->Grid.X, CellController->Grid.Y}; }
        static Vector3 LocalOf(Position at) { return {Size.X * at.X, Size.Y * at.Y, 0}; } // on the field's layers

        // For a new view on one of those layers, whose rectangle does not follow its transform yet.
        static void Put(Component& view, Vector3 local) { view.GetComponent<Rectangle>()->SetPosition(local.XY()); }

        void OnPointerDown(const PointerEvent&) override;
        void OnPointerUp(const PointerEvent&) override;
        void OnPointerEnter(const PointerEvent&) override;
        void OnPointerExit(const PointerEvent&) override;

    private:
        Routine Hold();
        void EndPress();

        RoutineLink hold_;
    };
}
