#pragma once

#include "common/equipment/BaseItem.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // The card of a perk. The screen before the craft fills it.
    struct PerkBoard : Component
    {
        Required<Platform::Image> Image;
        Required<Platform::Button> Button;
        Required<Text> Number, Discription;
        Ref<BasePerk> Perk;

        FIELDS_AFTER(Component, Image, Button, Number, Discription)
    };
}
