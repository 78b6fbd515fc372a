/*
 * Shows one prize as a card whose toggle alone knows whether it is chosen: IsSelected asks
 * Selector and no copy is kept, so Init switches it off for a new prize.
 */
#pragma once

#include "client/heroes/items/ItemRarityAnimController.h"
#include "common/player/rewards/Lootbox.h"
#include "platform/interface/Image.h"
#include "platform/interface/Rectangle.h"
#include "platform/interface/Text.h"
#include "platform/interface/Toggle.h"

namespace Trelvane::Client
{
    // A prize's card that is chosen with a toggle. A chosen weapon, which is wider than the card, drifts to and fro.
    struct VictoryItemController : Component
    {
        FIELDS_AFTER(Component, RarityAnimController, CPText, BlackPriceText, ItemInfo, RarityImage, ItemImage, Bonus,
                     Lock, Selector, FlowRect, FlowOneDirectionTime)
        OPERATIONS(&VictoryItemController::OnToggleChange)

        Required<ItemRarityAnimController> RarityAnimController;
        Required<Text> CPText, BlackPriceText, ItemInfo;
        Required<Image> RarityImage, ItemImage, Bonus, Lock;
        Required<Toggle> Selector;
        Required<Rectangle> FlowRect;
        // For one way, so there and back takes 6; the return to 0 takes half of one way. At 0 or
        // less nothing moves.
        float FlowOneDirectionTime = 3;

        VictoryPrize Prize;
        // After the discount, with the fraction cut off.
        int BlackPrice = 0;

        void Init(const VictoryPrize& prize, float blackDiscount);
        bool IsSelected() const { return Selector->IsOn(); }
        void OnToggleChange();

    private:
        void FlowTo(float x);
    };
}
