#pragma once

#include "client/craft/animation/CustomAnimation.h"

namespace Trelvane::Client
{
    // How every craft hands over what it has made: the thing appears in a flash, a chest takes it and flies off.
    struct PrizeChest : Component
    {
        Required<Image> Prize;
        Required<CustomAnimation> Chest, BoxLight;

        FIELDS_AFTER(Component, Prize, Chest, BoxLight)

        Routine Reveal();
        Routine MovePrizeToChest(Link<Object> bearer);
    };
}
