#pragma once

#include <functional>

#include "common/equipment/BaseEquipment.h"
#include "common/equipment/ERarety.h"
#include "platform/interface/Image.h"
#include "platform/interface/Rectangle.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // An attempt to enchant: the item lies in the fire under a crystal. That holds and the item sinks into its groove,
    // or it breaks.
    struct EnchanceAnimController : Component
    {
        Required<Image> FireWeaponAnim, Crystal, WeaponImage;
        Required<Graphic> GrooveAnim;
        Required<Image> MeltButton; // the hearth, in the colour of the rarity
        Required<Rectangle> FireWeaponTransform;
        float MoveToY = 0;

        FIELDS_AFTER(Component, FireWeaponAnim, Crystal, WeaponImage, GrooveAnim, MeltButton, FireWeaponTransform,
                     MoveToY)

        std::function<void()> OnFinished;

        void Init(ERarety rarity);
        EnchanceAnimController& Ench(bool success, const BaseEquipment& item);
        void HideWeapon() { WeaponImage->SetActive(false); }
        void Finish();

    private:
        Routine Play(bool success);
    };
}
