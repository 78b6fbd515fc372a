#pragma once

#include "common/equipment/BaseEquipment.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // A place on the hero: for the armour, a weapon or a module.
    struct OutfitSlot : Component
    {
        Required<Platform::Button> Button;
        Required<Image> Icon, Fon, Frame;
        Required<Object> Plus; // something can be put here
        Required<Text> ComplectsText;
        Link<Text> ItemName;
        Link<Object> MarkOnCraft;
        Link<Platform::Button> Lupa; // what fits here is found on the social map
        Link<Text> BackArmorIcon;    // the part of the armour, while nothing is here and nothing fits
        float RaysScale = 1;

        FIELDS_AFTER(Component, Button, Icon, Fon, Frame, Plus, ComplectsText, ItemName, MarkOnCraft, Lupa,
                     BackArmorIcon, RaysScale)

        void Show(const BaseEquipment* item, bool canChange);
    };
}
