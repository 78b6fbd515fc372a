#pragma once

#include "client/toolkit/looks/SimpleAnimator.h"
#include "common/equipment/BaseEquipment.h"
#include "common/equipment/ERarety.h"
#include "platform/interface/Image.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // The rays that turn behind an item, in the colour of its rarity.
    struct ItemRarityAnimController : Component
    {
        Required<SimpleAnimator> Anim;

        FIELDS_AFTER(Component, Anim)

        void SetAnimFor(ERarety rarity) { SetAnimFor(*Anim, rarity); }
        void ShowStill(ERarety rarity); // the first frame

        static void SetAnimFor(SimpleAnimator& anim, ERarety rarity);
        static void GetAddAnim(Image& image, const BaseEquipment& equipment, float scale);
    };
}
