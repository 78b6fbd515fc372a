#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "client/lobby/shop/ShopItemContoller.h"
#include "common/player/goods/CurrencyAmmout.h"
#include "common/player/goods/ECurrency.h"
#include "common/player/shop/AuctionInfo.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"
#include "platform/objects/Component.h"
#include "platform/time/Tween.h"

namespace Trelvane::Client
{
    // Opens when something costs more than the player has: offers what lacks, and tells how else to get it.
    struct PremiumShopController : Component
    {
        Required<Text> Title;
        Required<Image> Back, Window, ImageMain, ImageCost;
        Required<Text> TextTitle, TextCount, TextTimer, TextFind, TextWallet;
        Required<Button> ButtonBuy, ButtonFind;
        Required<ShopItemContoller> ShopItemLeft, ShopItemRight;

        FIELDS_AFTER(Component, Title, Back, Window, ImageMain, ImageCost, TextTitle, TextCount, TextTimer, TextFind,
                     TextWallet, ButtonBuy, ButtonFind, ShopItemLeft, ShopItemRight)
        OPERATIONS(&PremiumShopController::OnBuyClick, &PremiumShopController::OnCloseClick)

        std::optional<BuyRequest> Request; // the one shown last

        static PremiumShopController& I(); // made when it is first asked for
        static bool IsOpen() { return m_ && m_->IsActive(); }

        // `onBuy` runs once the amount has arrived; it must not count on anything that a screen owns.
        void Show(ECurrency currency, int neededAmmount, std::function<void()> onBuy);
        void Show(const CurrencyAmmout& need, std::function<void()> onBuy);

        void OnBuyClick();
        void OnCloseClick() { Close(); }
        void Close(); // without buying
        void Leave(); // for what the player does next: nobody looks for a life

        static void CheckNoLifes(); // a player without a life goes back to the lobby

        void OnWake() override;
        void OnEnable() override;
        void OnFrame() override;

    private:
        void Draw();
        void EnableBuyButton(const BuyRequest& buy);
        void ShowFind(ECurrency currency);
        void ShowTimer(const std::string& key, int seconds);
        void ShowState(const std::string& key, const std::string& value);
        void ShowWay(const std::string& key, std::function<void()> go);
        static void OnBuy(const BuyRequest& buy);

        static inline Link<PremiumShopController> m_;
        float backEndAlpha_ = 1;
        std::vector<BuyRequest> onBuy_; // the last one is on top
        bool isShown_ = false;          // and not fading away
        int enough_ = 0;                // of what lacked
        Tween fade_;
    };
}
