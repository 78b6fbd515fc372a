#pragma once

#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Client
{
    // The prize of a quest in its result window, from where it flies into the shield.
    struct CraftQuestResoultPrize : Component
    {
        Required<Image> PerkUnder, PerkOn, Larec, Glass;
        Required<Text> Label; // the amount

        FIELDS_AFTER(Component, PerkUnder, PerkOn, Larec, Glass, Label)
    };
}
