/*
 * Declares the shop card that shows one building type with its price, its gifts and a description
 * that can be laid over it. Init binds the card to a type and must run before the click
 * operations, which read that type.
 */
#pragma once

#include "client/ui/PoolInstancer.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    enum class EPicType : int;

    struct BuildingType;
}

namespace Trelvane::Client
{
    // The card of a capsule or a flag.
    struct CapsulesItemContoller : Component
    {
        // Null until Init; the card keeps a pointer and doesn't own the type.
        const Common::BuildingType* BuildingType = nullptr;
        Required<Text> Title;
        Required<Image> ItemImage, ProgressImage;
        Required<Button> BuyButton;
        Required<Text> BuyText;
        // Shown for flags priced in a currency and hidden on other cards.
        Required<Image> CostImage;
        Required<Button> InfoButton;
        Required<Text> InfoText;
        Required<Button> InfoImageButton; // the description, over the card
        Required<Object> BonusRoot;       // the pictures of what it brings
        PoolInstancer<EPicType, Image> BonusPool;

        FIELDS_AFTER(Component, Title, ItemImage, ProgressImage, BuyButton, BuyText, CostImage, InfoButton, InfoText,
                     InfoImageButton, BonusRoot)
        OPERATIONS(&CapsulesItemContoller::OnBuyClick, &CapsulesItemContoller::OnBuildingsCapsulesItemClick,
                   &CapsulesItemContoller::OnInfoClick, &CapsulesItemContoller::OnInfoImageClick)

        void Init(const Common::BuildingType& type, const Ref<Sprite>& sprite);
        void OnBuyClick();
        void OnBuildingsCapsulesItemClick(); // the whole card is a button too
        void OnInfoClick();
        void OnInfoImageClick();

    private:
        // Init calls it after setting BuildingType and Title; besides giving the answer it writes
        // the price.
        bool ShowPrice(int held);
    };
}
