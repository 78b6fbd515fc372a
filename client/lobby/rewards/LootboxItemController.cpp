/*
 * Fills the card of one prize and lets the player choose it. Init sets the pictures, texts and
 * size by the type of the prize, with further steps for equipment and for money. The choice is
 * kept in Prize.Selected: Toggle changes it, SelectShow draws it, and OnSelect reports it. A prize
 * limited to one choice first asks through OnNeedUnselectSelectOnes that the others be released.
 */
#include "client/lobby/rewards/LootboxItemController.h"

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/lobby/rewards/LootboxInfoController.h"
#include "client/toolkit/Log.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/toolkit/looks/Sprites.h"
#include "client/ui/LocalText.h"
#include "client/ui/ScreenParts.h"
#include "common/equipment/BaseArmor.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/equipment/weapons/BaseWeaponType.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/texts/TextLocalExt.h"

namespace Trelvane::Client
{
    RECORDS(LootboxItemController)

    void LootboxItemController::Init(const VictoryPrize& prize, int blackCost, bool image)
    {
        // The prize and its price have to be stored before SelectShow, which draws from both.
        Prize = prize;
        BlackPrice = blackCost;
        SceneComponentsExt::SetOnClick(*BuyButton, [this] { Toggle(); });
        InfoButton->Init(prize);
        SelectShow();

        const bool isEquipment = prize.Type == EVictoryPrizeType::Equipment,
                   isMoney = prize.Type == EVictoryPrizeType::Currency;
        BonusImage->SetActive(prize.Bonus != EVictoryBonus::No);
        // A prize without an item borrows the Rare picture, but only equipment has this picture
        // switched on below.
        RarityImage->Sprite = ImageExt::GetSprite(prize.Item ? prize.Item->Rarety : ERarety::Rare);
        BackgroundImage->Sprite = ImageExt::GetSpriteBack(prize);
        ItemImage->SetEnabled(image);
        if (image)
            ItemImage->Sprite = ImageExt::GetSprite(prize);
        // Off to begin with; ShowEquipment may turn it on again.
        Show(ExistsImage, false);
        Show(ProkImage, isEquipment);
        InfoButton->SetActive(!isMoney);
        RarityImage->SetActive(isEquipment);
        ItemName->SetActive(!isMoney);
        ItemName->Content =
            isEquipment ? prize.Item->GetName() : TextLocalExt::Name(static_cast<const AnyItem&>(prize));
        ItemCount->SetActive(!isEquipment);
        ItemCount->Content = std::to_string(prize.Count);
        // The size in cells, where equipment may still change it: money takes 1 by 1, armour 2 by
        // 2, a weapon 1 by 3 and the rest 1 by 2.
        Width = 1;
        Height = isMoney ? 1 : 2;
        if (isEquipment)
            ShowEquipment(prize);
        if (isMoney)
            LieLow();
    }

    // The sum stands beside its picture: below there is only room for the price.
    void LootboxItemController::LieLow()
    {
        constexpr float left = 0.2F, middle = 0.52F, bottom = 0.42F, top = 0.92F; // parts of the card

        ItemImage->Area().SetAnchors({left, bottom}, {middle, top});
        // Both anchors have the same height, (0.42 + 0.92) / 2 = 0.67, so the sum is lined up with
        // the middle of the picture.
        ItemCount->Area().SetAnchors({middle, (bottom + top) / 2}, {1, (bottom + top) / 2});
        BonusImage->Area().SetPosition(RarityImage->Area().Position()); // money has none
    }

    // Needs a prize with an item, which is read without a test.
    void LootboxItemController::ShowEquipment(const VictoryPrize& prize)
    {
        const auto& piece = *prize.Item;
        ShowProck(piece);
        // Armour leaves before ShowExistsImage, so it shows neither the number held nor the mark
        // for something new.
        if (piece.GetItemType() == EItemType::Armor)
        {
            Width = 2;
            return;
        }
        if (piece.GetItemType() == EItemType::Weapon)
            Height = 3;
        ShowExistsImage(piece);
    }

    void LootboxItemController::ShowProck(const BaseEquipment& equipment)
    {
        constexpr float poorest = 79, best = 100;
        ProkImage->SetActive(true);
        // Spreads 79 to 100 over the whole bar: 79 leaves it empty, 86 fills a third and 100 fills
        // it.
        ProkProgessImage->FillAmount = (static_cast<float>(equipment.Prok) - poorest) / (best - poorest);
    }

    // How many like it the player has; or that he has never seen one.
    void LootboxItemController::ShowExistsImage(const BaseEquipment& item)
    {
        const auto& inventory = PlayerModel::I->Inventory;
        // Without an inventory nothing counts as held, and the next line keeps the mark hidden.
        const size_t held = inventory ? inventory->GetSameItems(&item).size() : 0;
        // An item held shows its number, one never discovered shows New, and one discovered but no
        // longer held shows nothing.
        ExistsImage->SetActive(inventory && (held > 0 || !inventory->DiscoveredItems.contains(item.Name)));
        // Five pieces use the same picture as three, since the number is capped there.
        ExistsImage->Sprite = ImageExt::LoadI(held > 0 ? fmt::format("Exists{0}", std::min<size_t>(held, 3)) : "New");
        ExistsImage->SetEnabled(ExistsImage->Sprite != nullptr);
    }

    void LootboxItemController::SelectShow()
    {
        using enum EPrizeSelection;
        const auto state = Prize.Selected;
        Show(GivenText, state == Blocked && Prize.Type != EVictoryPrizeType::Currency);
        // A blocked prize cannot be chosen, so its button goes and the price need not be drawn.
        if (state == Blocked)
            return BuyButton->SetActive(false);
        // An unknown state is logged, and the button stays as it was.
        if (!IsMember(state))
            return Log::Error(fmt::format("Prize.Selected={0}", ToNumber(state)));
        const bool isChosen = IsChosen();
        BuyButton->SetSelected(isChosen);
        PriceImage->Sprite = Sprites::Get(isChosen ? &Sprites::Ok : &Sprites::CurBlackCoin);
        // A price above 0 is shown whether chosen or not. A free prize says so until it is chosen;
        // then the Ok picture is enough.
        PriceText->Content = BlackPrice > 0 ? std::to_string(BlackPrice) : isChosen ? "" : LocalText::Get("LootFree");
    }

    void LootboxItemController::Toggle()
    {
        using enum EPrizeSelection;
        // The states form two separate pairs: No and Selected switch freely, while One and
        // SelectedOne belong to prizes of which a single one may be taken.
        switch (Prize.Selected)
        {
        case No: Prize.Selected = Selected; break;
        case Selected: Prize.Selected = No; break;
        case SelectedOne: Prize.Selected = One; break;
        case One:
            // Raised before this card changes, or the call to release the others could reach its
            // own new choice too.
            OnNeedUnselectSelectOnes();
            Prize.Selected = SelectedOne;
            break;
        // A blocked prize changes nothing and reports nothing.
        default: return;
        }
        SelectShow();
        OnSelect();
    }
}
