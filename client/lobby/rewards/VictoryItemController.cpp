/*
 * Fills a prize's card and moves the picture of a chosen weapon. Init copies the prize and sets
 * its looks and price; OnToggleChange stops the running move and then starts either the drift of
 * FlowTo or the way back to 0.
 */
#include "client/lobby/rewards/VictoryItemController.h"

#include "base/Rounding.h"
#include "client/core/player/PlayerModel.h"
#include "client/toolkit/looks/ImageExt.h"
#include "common/equipment/BaseEquipment.h"
#include "common/player/goods/EItemType.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(VictoryItemController)

    void VictoryItemController::Init(const VictoryPrize& prize, float blackDiscount)
    {
        Prize = prize;
        Selector->SetOn(false);
        Lock->Color = {1, 1, 1, 0};
        Bonus->SetActive(prize.Bonus != EVictoryBonus::No);

        const auto rarity = prize.Item ? prize.Item->Rarety : ERarety::Legend;
        RarityAnimController->SetAnimFor(rarity);
        RarityImage->Sprite = ImageExt::GetSprite(rarity);
        // A prize without an item shows its count where an item shows the change in battle
        // potential.
        CPText->Content = std::to_string(prize.Item ? PlayerModel::GetBattlePotentialDelta(prize.Item) : prize.Count);
        ItemInfo->Content = prize.Item ? prize.Item->GetName() : "";
        BlackPrice = ToIntTruncated(prize.GetCost(blackDiscount));
        BlackPriceText->Content = std::to_string(BlackPrice);
        ItemImage->Sprite = ImageExt::GetSprite(prize);
        ItemImage->SetNativeSize();
    }

    void VictoryItemController::OnToggleChange()
    {
        // A time of 0 must not reach FlowTo, which starts itself again at the end of each move.
        if (!Prize.Item || Prize.Item->GetItemType() != EItemType::Weapon || FlowOneDirectionTime <= 0)
            return;
        auto& picture = *ItemImage->GetComponent<Rectangle>();
        Tweens::Kill(picture);
        // With a frame of 200 and a picture of 300 this is -50, so the picture drifts between -50
        // and 50.
        if (IsSelected())
            FlowTo((FlowRect->Width() - picture.Width()) / 2);
        else
            Tweens::Move(picture, EAxis::X, 0, FlowOneDirectionTime / 2).SetEase(EEase::OutQuint);
    }

    void VictoryItemController::FlowTo(float x)
    {
        // Never ends by itself: only killing the tween stops it, as OnToggleChange does.
        Tweens::Move(*ItemImage->GetComponent<Rectangle>(), EAxis::X, x, FlowOneDirectionTime)
            .SetEase(EEase::InOutCubic)
            .OnDone([this, x] { FlowTo(-x); });
    }
}
