/*
 * Declares a row that draws one market item and handles its clicks; Show has to come first, since
 * the clicks work on the Prize it stores.
 */
#pragma once

#include "common/equipment/weapons/BaseWeapon.h"
#include "common/player/shop/Market.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // One weapon of the week.
    struct MarketItemController : Component
    {
        Required<Text> ItemName, DopText, DopIcoText, DopCountText, PriceText, InfoText, BonusText;
        Required<Image> ItemImage, PriceImage;
        // BuyButton is for an item not yet used and BonusButton for a used one, so they are not
        // active together.
        Required<Button> BuyButton, InfoButton, InfoFonButton, BonusButton;

        FIELDS_AFTER(Component, ItemName, DopText, DopIcoText, DopCountText, PriceText, InfoText, BonusText, ItemImage,
                     PriceImage, BuyButton, InfoButton, InfoFonButton, BonusButton)

        MarketItem Prize;

        void Show(const MarketItem& item);

        void OnWake() override;

    private:
        // Called by Show when the item has a weapon; price and count are not its concern.
        void ShowWeapon(const BaseWeapon& weapon);
        void Buy();
        void Reopen();
    };
}
