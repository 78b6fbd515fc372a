#pragma once

#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Client
{
    // The prize of a quest in its result window, from where it flies into the shield.
    struct CraftQuestResoultPrize : Component
    {
        Required<Image> PerkUnder; // the ground of a perk
        Required<Image> Glass;     // its picture
        Required<Text> Label;      // the amount

        FIELDS_AFTER(Component, PerkUnder, Glass, Label)
    };
}
