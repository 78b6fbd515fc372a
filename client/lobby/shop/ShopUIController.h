#pragma once

#include "client/lobby/shop/BaseShopItemContoller.h"
#include "client/ui/PoolInstancer.h"
#include "common/player/shop/ItemDescription.h"
#include "common/player/shop/ShopItems.h"
#include "common/protocol/ESubScreen.h"
#include "platform/interface/Button.h"
#include "platform/interface/PointerHandlers.h"
#include "platform/interface/Rectangle.h"
#include "platform/interface/Text.h"
#include "platform/objects/Component.h"
#include "platform/time/Tween.h"

namespace Trelvane::Client
{
    // One page of the shop's catalogue: a strip of cards, turned a few at a time by its buttons or by a swipe.
    struct ShopUIController : Component, IDragHandler
    {
        static constexpr float ItemsShowTime = 0.055f; // of one card

        int ItemsOnPage = 5;
        Required<Button> ShopPreviosPage, ShopNextPage;
        Required<Rectangle> ShopScrollRect, ShopContentRoot; // the window on the strip, and the strip
        Required<Text> PageText, EmptyText;

        FIELDS_AFTER(Component, ItemsOnPage, ShopPreviosPage, ShopNextPage, ShopScrollRect, ShopContentRoot, PageText,
                     EmptyText)
        OPERATIONS(&ShopUIController::OnShowPreviosPageClick, &ShopUIController::OnShopNextPageClick)

        ESubScreen Category = ESubScreen::None;
        PoolInstancer<Ref<const ItemDescription>, BaseShopItemContoller> Items;

        void ShowShopSubCategory(ESubScreen subCat);
        int ShowShopItems(ESubScreen subCat); // answers how many
        void OnUpdateProfile();
        void OnShowPreviosPageClick() { Turn(-1); }
        void OnShopNextPageClick() { Turn(1); }
        void OnShopScroll(Vector2 way);

        void OnEnable() override;
        void OnLateFrame() override;
        void OnDrag(const PointerEvent&) override {}
        void OnDragEnd(const PointerEvent& event) override;

    protected:
        virtual ShopPage GetOffers(ESubScreen page) const;

    private:
        void ShowShopInit();
        void Turn(int pages);
        void ShowPaging();
        void PlaceCards();

        Link<BaseShopItemContoller> shopItemPrefab_;
        int shopPageX_ = 0, shopMaxPage_ = 0;
        float width_ = 0; // for which the cards are placed
        std::vector<std::pair<size_t, Link<BaseShopItemContoller>>>
            glimpses_; // with the page from whose edge they look in
        Tween move_;
        Sequence animation_;
    };

    // Lives and drones, as the shortage window sells them.
    struct ShopPacksUIController : ShopUIController
    {
        FIELDS_AFTER(ShopUIController)

    protected:
        ShopPage GetOffers(ESubScreen page) const override;
    };

    struct ShopStarterPacksUIController : ShopUIController
    {
        FIELDS_AFTER(ShopUIController)

    protected:
        ShopPage GetOffers(ESubScreen page) const override;
    };
}
