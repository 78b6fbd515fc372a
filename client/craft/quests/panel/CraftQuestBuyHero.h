#pragma once

#include "platform/interface/Button.h"

namespace Trelvane::Common
{
    struct BaseCraftHero;
}

namespace Trelvane::Client
{
    // A hero who can be hired to armour the good one.
    struct CraftQuestBuyHero : Component
    {
        Required<Image> HeaderEn; // lit while he can be had
        Required<Image> HeroIcon, PriceSign;
        Required<Text> Lives;
        Required<Text> Label; // his price, the level that he asks for, or how long he still rests
        Required<Platform::Button> Button;

        Ref<BaseCraftHero> Hero;

        FIELDS_AFTER(Component, HeaderEn, HeroIcon, PriceSign, Lives, Label, Button)
    };
}
