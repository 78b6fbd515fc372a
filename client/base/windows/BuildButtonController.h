#pragma once

#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    struct Building;
}

namespace Trelvane::Client
{
    // One variant in the buildings window: its picture at the selected form, and what it costs.
    struct BuildButtonController : Component
    {
        Ref<Common::Building> Building;
        Required<Image> BuildingImage, Progress, CostImage;
        Required<Text> CostText, BuildText;
        Required<Object> Forms; // a button for each

        FIELDS_AFTER(Component, BuildingImage, Progress, CostImage, CostText, BuildText, Forms)

        void Show(const Ref<Common::Building>& building);
        void ShowCost(bool show);
        void ShowCost();
        void ShowPrice(int cost); // and what is taken in place of what lacks
    };
}
