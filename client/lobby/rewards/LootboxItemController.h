#pragma once

#include "common/player/rewards/VictoryPrize.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    struct BaseEquipment;
}

namespace Trelvane::Client
{
    struct LootboxInfoController;

    // The card of one prize of a box. The rows of the bonus shop are cards too, with fewer parts.
    struct LootboxItemController : Component
    {
        Link<Text> ItemName, PriceText, ItemCount;
        Link<Text> GivenText; // in the price's place, on what comes anyway
        Link<Image> RarityImage, ItemImage, BonusImage, PriceImage, BackgroundImage, ExistsImage, ProkImage,
            ProkProgessImage;
        Link<Button> BuyButton;
        Link<LootboxInfoController> InfoButton;

        FIELDS_AFTER(Component, ItemName, PriceText, ItemCount, RarityImage, ItemImage, BonusImage, PriceImage,
                     BackgroundImage, ExistsImage, ProkImage, ProkProgessImage, BuyButton, InfoButton, GivenText)

        VictoryPrize Prize;
        int BlackPrice = 0;        // award points
        int Width = 1, Height = 2; // cells of the grid
        Event<> OnSelect;
        Event<> OnNeedUnselectSelectOnes; // one of the prizes of which only one may be taken is about to be chosen

        void Init(const VictoryPrize& prize, int blackCost, bool image);
        void ShowEquipment(const VictoryPrize& prize);
        void ShowProck(const BaseEquipment& equipment);
        void ShowExistsImage(const BaseEquipment& item);
        void LieLow();
        void SelectShow();
        // One that cannot be chosen comes anyway, and costs nothing.
        bool IsChosen() const { return Prize.IsSelected() && Prize.Selected != EPrizeSelection::Blocked; }

    private:
        void Toggle();
    };
}
