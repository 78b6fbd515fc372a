#pragma once

#include <string>

#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // How much room is left, and what more of it costs.
    struct ArmoryChest : Component
    {
        Required<Text> Used, Offer, Cost;
        Required<Image> Fill;
        Required<Object> Half, Full; // the chest, while there is room in it and when there is none
        Required<Button> Enlarge;

        FIELDS_AFTER(Component, Used, Offer, Cost, Fill, Half, Full, Enlarge)

        void Show(int used, int room, const std::string& places, int cost);
    };
}
