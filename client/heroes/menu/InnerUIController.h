#pragma once

#include "client/heroes/menu/HelperController.h"
#include "client/heroes/menu/LeftPanelController.h"
#include "client/heroes/menu/NavigationTopPanelController.h"
#include "platform/interface/Image.h"
#include "platform/interface/Rectangle.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // The root of the hero menu.
    struct InnerUIController : Component
    {
        static inline Link<InnerUIController> I;

        Required<Object> ViewsRoot; // the centre half of a page
        Required<Object> LeftRoot;  // the left half of the map
        Required<Object> TopTransform;
        Required<NavigationTopPanelController> NavigationPanelPrefab;
        Required<LeftPanelController> LeftPanel;
        Required<Image> MapFader; // behind the map of tasks
        Link<Rectangle> NavPan;
        Required<HelperController> Helper;
        Required<Object> EffectsLayer;
        Required<Object> BehindMap; // while it is open, the menu is a blur that takes no touches

        FIELDS_AFTER(Component, ViewsRoot, LeftRoot, TopTransform, NavigationPanelPrefab, LeftPanel, MapFader, Helper,
                     EffectsLayer, BehindMap)

        void OnQ(); // asks the advisor, or sends him away
        void OnI(); // the map of tasks

        void OnWake() override;
        void OnDestroy() override;
    };
}
