#pragma once

#include <string>
#include <vector>

#include "client/lobby/shop/BaseShopItemContoller.h"
#include "common/player/goods/CurrencyAmmout.h"
#include "common/player/progress/PlayerFeatures.h"
#include "common/player/shop/EShopItem.h"
#include "common/player/shop/ItemDescription.h"
#include "common/terra/buildings/EBuilding.h"
#include "platform/interface/Text.h"
#include "platform/time/Tween.h"

namespace Trelvane::Client
{
    // The card of a pack of currency, of daily portions or of a landing capsule.
    struct ShopItemContoller : BaseShopItemContoller
    {
        Required<Object> CountRoot, ParametrsImage, DiscountRoot;
        Required<Text> CountValue, DiscountValue;
        std::vector<Required<Text>> Parametrs; // drones, lives, allies, slots
        Event<> OnBuy;

        FIELDS_AFTER(BaseShopItemContoller, CountRoot, ParametrsImage, DiscountRoot, CountValue, DiscountValue,
                     Parametrs)
        OPERATIONS(&ShopItemContoller::OnClick, &ShopItemContoller::ShowStarterPackOrRandom)

        void Show(const Ref<const ItemDescription>& offer) override; // without one the card is hidden
        void ShowNearestPack(const CurrencyAmmout& amount, const ItemDescription* other);
        void ShowStarterPackOrRandom();
        void ShowAllyPack(int procent, int costProcent);
        void Disable(const std::string& text, bool count);
        void OnClick();

        void OnFrame() override;

        static EBuilding ToCapsuleId(EShopItem item);

    private:
        bool ShowCapsule(EShopItem id);
        void ShowParametrs(int drones, int lives, int allies, int slots);
        void ShowPortion(const PlayerFeature& pack);
        void ShowStarterPack();

        Tween blink_;
        int redrawAt_ = 0; // global second at which the time shown is old; 0 without one
    };
}
