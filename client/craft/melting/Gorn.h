/*
 * Ties the widgets of one furnace to its rolled State and the complect on offer; the controller
 * fills both, and the methods draw State alone.
 */
#pragma once

#include "client/craft/animation/CustomAnimation.h"
#include "client/craft/melting/Furnace.h"
#include "client/ui/SSEFade.h"
#include "common/equipment/EquipmentFeature.h"
#include "platform/interface/Button.h"

namespace Trelvane::Client
{
    // The view of a furnace.
    struct Gorn : Component
    {
        Required<Button> Choose;
        Required<Object> Inside, StatList;
        Required<SSEFade> ThreeUp;     // it is one of three alike
        Required<Image> GornRareImage; // glows while it burns
        Required<Image> GornRarityImage, GornRarityModelImage, Locker, luck;
        Required<Text> StatLabel;
        Required<CustomAnimation> ButtonAnim;

        // Rolled before Ignite but drawn by RevialGorn, so the picture lags behind it while the
        // fire burns.
        Furnace State;
        // Replaced after each melt; null when the armour has no new one to offer.
        Ref<EquipmentComplect> complect; // that it offers

        FIELDS_AFTER(Component, Choose, Inside, StatList, ThreeUp, GornRareImage, GornRarityImage, GornRarityModelImage,
                     Locker, luck, StatLabel, ButtonAnim)

        Ref<CustomAnimation::Animate> Ignite();
        void RevialGorn();
        void ShowLock(bool canBuy);
        void PulseStat(EStat stat);
    };
}
