/*
 * Declares a component with a list of linked objects, a static link to reach it by, and two
 * operations: one is given the left panel, the other an object.
 */
#pragma once

#include <vector>

#include "client/heroes/LeftPanelController.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // The sections of the hero menu.
    struct TopMenuButtonController : Platform::Component
    {
        static inline Platform::Link<TopMenuButtonController> I;

        std::vector<Platform::Link<Platform::Object>> ButtonList;

        FIELDS_AFTER(Component, ButtonList)

        void Init(const Platform::Link<LeftPanelController>& panel);
        void ClickButton(const Platform::Link<Platform::Object>& button);
    };
}
