#pragma once

#include <vector>

#include "client/lobby/shop/BaseShopItemContoller.h"
#include "client/ui/PoolInstancer.h"
#include "client/ui/widgets/TwoTextImageController.h"
#include "common/player/goods/AnyItem.h"
#include "common/player/shop/ItemDescription.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    struct PremiumShop;
}

namespace Trelvane::Client
{
    // The card of an offer of several things: a monthly box, or the offer of the day.
    struct ShopPackItemContoller : BaseShopItemContoller
    {
        Required<Object> BonusesRoot;
        Required<Text> TimerText;

        FIELDS_AFTER(BaseShopItemContoller, BonusesRoot, TimerText)
        OPERATIONS(&ShopPackItemContoller::OnClick)

        void Show(const Ref<const ItemDescription>& offer) override;
        void Show(const PremiumShop& shop);
        void ShowBonuses(const std::vector<AnyItem>& bonuses);
        void OnClick();

        void OnEnable() override;

    private:
        bool IsSoldOut() const;
        void CountDown();

        PoolInstancer<AnyItem, TwoTextImageController> bonuses_;
        int price_ = 0;
        int end_ = 0; // of the offer of the day
    };
}
