#pragma once

#include "platform/interface/PointerHandlers.h"
#include "platform/interface/Rectangle.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // An arrow that pans the camera while it is held.
    struct JArrow : Component, IPressHandler
    {
        int CamDirection = 0; // left, right, up, down; any other leaves it to who hears of the hold
        Event<> OnHold;       // every frame

        FIELDS_AFTER(Component, CamDirection, OnHold)
        OPERATIONS(&JArrow::StartMove, &JArrow::EndMove)

        bool isTouch = false;

        void OnFrame() override;
        void OnDisable() override { EndMove(); }
        void OnPointerDown(const PointerEvent&) override { StartMove(); }
        void OnPointerUp(const PointerEvent&) override { EndMove(); }

        void StartMove() { isTouch = true; }
        void EndMove() { isTouch = false; }
    };

    // The four of them. Only the tactic camera can leave the hero, and while something is built the joystick moves it.
    // A panel that the player opens there takes their place; beside one that stays they make way.
    struct CameraArrows : Component
    {
        Required<Object> Cross;
        std::vector<Link<Rectangle>> Panels, Neighbours;

        FIELDS_AFTER(Component, Cross, Panels, Neighbours)

        void OnWake() override;
        void OnFrame() override;

    private:
        void Refresh();

        bool isWanted_ = false;
    };
}
