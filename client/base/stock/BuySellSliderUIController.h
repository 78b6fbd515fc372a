#pragma once

#include <functional>

#include "common/terra/holding/EOrderType.h"
#include "platform/interface/Button.h"
#include "platform/interface/Slider.h"
#include "platform/interface/Text.h"

namespace Trelvane::Client
{
    // Chooses how many to buy or to sell. What that means is the business of the window that shows it.
    struct BuySellSliderUIController : Component
    {
        struct Deal
        {
            EOrderType OrderType{};
            float SellPrice = 0, BuyPrice = 0;  // of one, in gold
            std::function<void(int)> OnBuySell; // below 0 sells
            std::function<int()> GetCount;      // that he can sell
            std::function<int()> GetLimit;      // that he may buy
            bool AllowBuy = true;
        };

        Required<Platform::Slider> Slider;
        Required<Text> SellCostText, BuyCostText, GoldText, CrystallText;
        Required<Object> BuyGroup;
        Required<Text> SellPriceText, BuyPriceText, BuyTymeText, CurrentCountText;
        Required<Button> SellButton, BuyButton, MaxButton;
        int Maximum = 20;

        FIELDS_AFTER(Component, Slider, SellCostText, BuyCostText, GoldText, CrystallText, BuyGroup, SellPriceText,
                     BuyPriceText, BuyTymeText, CurrentCountText, SellButton, BuyButton, MaxButton, Maximum)
        OPERATIONS(&BuySellSliderUIController::OnBuyClick, &BuySellSliderUIController::OnSellClick,
                   &BuySellSliderUIController::OnMoveSliderClick, &BuySellSliderUIController::OnMaxClick)

        void Show(Object& parent, bool resetValue, Deal deal);
        int Value() const { return static_cast<int>(Slider->Value()); }
        void OnSliderChange();
        void OnBuyClick() { Trade(Value()); }
        void OnSellClick() { Trade(-Value()); }
        void OnMoveSliderClick(int step);
        void OnMaxClick();

        void OnEnable() override;

    private:
        int GetMax() const;
        std::string WhyNot(int count, int total) const; // empty when he can buy
        void Trade(int count);

        Deal deal_;
    };
}
