#pragma once

#include "client/craft/animation/CustomAnimation.h"

namespace Trelvane::Client
{
    // How every craft hands over what it has made: the thing appears in a flash, a chest takes it and flies off.
    struct PrizeChest : Component
    {
        Required<Image> FinishPrize;
        Required<CustomAnimation> Chest, BoxLight;

        FIELDS_AFTER(Component, FinishPrize, Chest, BoxLight)

        Routine ShowChestPrize();
        Routine MovePrizeToChest(Link<Object> bearer);
    };
}
