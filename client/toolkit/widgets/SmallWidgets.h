#pragma once

#include "base/Event.h"
#include "platform/interface/Image.h"
#include "platform/interface/PointerHandlers.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // A button that acts only when it is held for a while.
    struct ButtonOkDestroy : Component, IPressHandler
    {
        static inline Event<> IsHold;

        float timeDelay = 1; // seconds

        FIELDS_AFTER(Component, timeDelay)

        void OnPointerDown(const PointerEvent& event) override;
        void OnPointerUp(const PointerEvent& event) override;

    private:
        RoutineLink hold_;
    };

    // Asks its layout for its own width, up to a limit.
    struct CustomSize : Component
    {
        static constexpr float Most = 600;

        static inline Link<CustomSize> I;

        FIELDS_AFTER(Component)

        void OnStart() override;
        void SetSize();
    };

    // As high as a list, up to a limit.
    struct ViewportSize : Component
    {
        static constexpr float Most = 630;

        Link<Rectangle> List;

        FIELDS_AFTER(Component, List)

        void OnFrame() override;
    };

    // Two arrows that blink: there is more on both sides.
    struct CanPromotkaController : Component
    {
        Link<Image> ToLeft, ToRight;

        FIELDS_AFTER(Component, ToLeft, ToRight)

        void OnStart() override;
    };

    // Dragging over it turns something: the hero in the lobby.
    struct LobbyModelRotation : Component, IDragHandler
    {
        Link<Transform> Target;

        FIELDS_AFTER(Component, Target)

        void OnDrag(const PointerEvent& event) override;
    };
}
