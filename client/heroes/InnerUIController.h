/*
 * Ties the left panel and the navigation rectangle to one component, which a static link makes
 * reachable.
 */
#pragma once

#include "client/heroes/TopMenuButtonController.h"
#include "platform/interface/Rectangle.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // The root of the hero menu.
    struct InnerUIController : Platform::Component
    {
        static inline Platform::Link<InnerUIController> I;

        // Its type comes in through TopMenuButtonController.h.
        Platform::Link<LeftPanelController> LeftPanel;
        Platform::Link<Platform::Rectangle> NavPan; // the sections, above

        FIELDS_AFTER(Component, LeftPanel, NavPan)
    };
}
