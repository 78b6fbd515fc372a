#pragma once

#include "client/heroes/items/ItemRarityAnimController.h"
#include "common/equipment/modules/BaseModule.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // A module that can be won on the social map, and where.
    struct ModulesRecomendedInfo : Component
    {
        Ref<Sprite> oskver, normal; // the plates of a defiled module and of any other
        Required<Image> oskverImage, ItemIcon, ItemRarity;
        Required<Text> Title, ico, prop, num, Complect, Energy, Gold, ItemFeatures, NameBiom;
        Required<ItemRarityAnimController> RarityAnimController;

        FIELDS_AFTER(Component, oskver, normal, oskverImage, ItemIcon, ItemRarity, Title, ico, prop, num, Complect,
                     Energy, Gold, ItemFeatures, NameBiom, RarityAnimController)

        void Show(const BaseModule& module);
    };
}
