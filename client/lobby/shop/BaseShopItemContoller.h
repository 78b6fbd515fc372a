#pragma once

#include <functional>
#include <string>

#include "common/player/goods/ECurrency.h"
#include "common/player/shop/ItemDescription.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // What both kinds of card in the shop have.
    struct BaseShopItemContoller : Component
    {
        Ref<const ItemDescription> Item;
        Required<Text> Title;
        Required<Image> ItemImage;
        Required<Button> InfoButton;
        Required<Text> InfoText;
        Required<Button> InfoImageButton; // the description, over the card
        Required<Button> SelfButton;
        Required<Image> BuyButton; // the currency on it
        Required<Text> BuyButtonValue;

        FIELDS_AFTER(Component, Title, ItemImage, InfoButton, InfoText, InfoImageButton, SelfButton, BuyButton,
                     BuyButtonValue)
        OPERATIONS(&BaseShopItemContoller::OnInfoClick, &BaseShopItemContoller::OnInfoImageClick)

        virtual void Show(const Ref<const ItemDescription>& offer) = 0;

        void OnInfoClick();
        void OnInfoImageClick();

    protected:
        void ShowPrice(const std::string& text, ECurrency currency); // None: the text is no price

        // Sends the purchase of the offer shown now once it is called, maybe later, from the shortage window.
        std::function<void()> Purchase() const;
    };
}
