#pragma once

#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    struct TerraBoss;
}

namespace Trelvane::Client
{
    // Buys a boss off with what he collects, so that his strike comes later.
    struct PodkupButtonController : Component
    {
        Required<Text> PodkupText, PodkupCost;
        Required<Image> PodkupCollection;
        Required<Button> PodkupButton;

        FIELDS_AFTER(Component, PodkupText, PodkupCost, PodkupCollection, PodkupButton)

        void Show(const Ref<TerraBoss>& boss);
    };
}
