#pragma once

#include "client/craft/animation/CustomAnimation.h"

namespace Trelvane::Client
{
    // How every craft hands over what it has made: the thing appears in a flash, a chest takes it and flies off.
    struct PrizeChest : Component
    {
        Required<Image> FinishPrize;
        Required<CustomAnimation> Chest, BoxLight;
        float Leaves = 1, Arrives = 0.7f; // the chest's size at both ends of its way

        FIELDS_AFTER(Component, FinishPrize, Chest, BoxLight, Leaves, Arrives)

        void Flash();         // the first light
        Routine FlashAgain(); // as far as the moment when the thing can be seen
        Routine MovePrizeToChest(Link<Object> bearer);

    private:
        CustomAnimation& Light(const char* sheet);
    };
}
