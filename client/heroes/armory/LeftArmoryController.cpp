/*
 * Fills the panel beside the armoury's list and passes its clicks on. Show reads the shared
 * PlayerModel and ArmoryController, sets the toggles and buttons, then fills just the page that is
 * open. Category, sort and search clicks go to ArmoryController. Purchases go through TryBuy,
 * whose callback sends the request to the server and starts a ReplyWait. OnFrame counts down the
 * first of the inventory's Lots and, once it is over, drops the whole list.
 */
#include "client/heroes/armory/LeftArmoryController.h"

#include <fmt/format.h>

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/heroes/armory/ArmoryController.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/ui/LocalText.h"
#include "client/ui/ReplyWait.h"
#include "common/player/Times.h"
#include "common/player/goods/ECurrency.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/player/shop/Auction.h"
#include "common/protocol/OperationCode.h"
#include "common/texts/TextResource.h"
#include "platform/interface/Icons.h"
#include "platform/interface/Toggle.h"

namespace Trelvane::Client
{
    RECORDS(LeftArmoryController)

    void LeftArmoryController::ShowLeftPanelView(LeftPanelViewE view)
    {
        curLeftPanelView_ = view == curLeftPanelView_ ? LeftPanelViewE::Main : view;
        Show();
    }

    void LeftArmoryController::Show()
    {
        // Until there is an inventory the panel keeps its last look, since the pages filled below
        // dereference it without asking again.
        if (!PlayerModel::I->Inventory)
            return;
        const auto& armory = *ArmoryController::I;
        const bool hasLots = !PlayerModel::I->Inventory->Lots.empty();
        // A toggle's index is taken as the number of its category, so the order of the toggles has
        // to follow the values of EEquipmentType from 0 up.
        for (size_t i = 0; i < toggles.size(); ++i)
            toggles[i]->SetSelected(static_cast<EEquipmentType>(i) == armory.CurItemCategory);
        SortButton->SetSelected(curLeftPanelView_ == LeftPanelViewE::Sorting);
        TraitsButton->SetSelected(curLeftPanelView_ == LeftPanelViewE::Traits);
        LeftPanelMainView->SetActive(curLeftPanelView_ == LeftPanelViewE::Main);
        LeftPanelSortView->SetActive(curLeftPanelView_ == LeftPanelViewE::Sorting);
        LeftPanelTrainsView->SetActive(curLeftPanelView_ == LeftPanelViewE::Traits);
        // Within the auction exactly one of these two is seen: with Lots still running the player
        // may speed them up, without them he may search. Outside it both are hidden.
        SearchButton->SetActive(armory.IsAuction() && !hasLots);
        SpeedUpButton->SetActive(armory.IsAuction() && hasLots);

        if (curLeftPanelView_ == LeftPanelViewE::Main)
            ShowChest();
        else if (curLeftPanelView_ == LeftPanelViewE::Sorting)
            ShowSorts();
        else
            ReloadTraits();
    }

    void LeftArmoryController::ShowChest()
    {
        const auto& inventory = *PlayerModel::I->Inventory;
        const bool isAuction = ArmoryController::I->IsAuction();
        LeftPanelAuctionChest->SetActive(isAuction);
        LeftPanelInventoryChest->SetActive(!isAuction);
        LeftPanelAuctionChest->Show(static_cast<int>(inventory.MyLots.size()), inventory.Params.MaxAuctionItems,
                                    TextResource::ЛотовМожноВыставить, inventory.GetAuctionSizeCost());
        LeftPanelInventoryChest->Show(inventory.CountItems(), inventory.Params.MaxInventoryItems,
                                      TextResource::СлотовИнвентаря, inventory.GetInventorySizeCost());
    }

    void LeftArmoryController::ShowSorts()
    {
        const auto& armory = *ArmoryController::I;
        for (const auto sort : ValuesOf<ESort>())
        {
            // The main order has a text for each category, so its key ends with the category's
            // name as well; the other orders share one text for all categories.
            const auto name =
                LocalText::Get("Sort" + NameOf(sort) + (sort == ESort::Main ? NameOf(armory.CurItemCategory) : ""));
            const auto* arrow = armory.CurSortDirection > 0 ? Icons::Up : Icons::Down;
            // The toggles are found by name, so each value of ESort needs a child of SortPanel
            // called "Toggle" plus that name, even if it is hidden for the current category.
            auto& toggle = *SortPanel->Child("Toggle" + NameOf(sort))->GetComponent<Toggle>();
            toggle.SetActive(ArmorySort::AppliesTo(sort, armory.CurItemCategory));
            toggle.SetCaption(sort != armory.Sort ? name : fmt::format("{} {}", name, arrow));
            toggle.SetSilently(sort == armory.Sort);
        }
    }

    void LeftArmoryController::ReloadTraits()
    {
        const bool isAuction = ArmoryController::I->IsAuction();
        const auto traits =
            ArmoryTraits::List(*PlayerModel::I->Inventory, ArmoryController::I->CurItemCategory, isAuction);
        NoTraits->SetActive(traits.empty());
        traits_.ShowAll(traits, *TraitPrefab, *LeftGroupsRoot,
                        [isAuction](const Trait& trait, AucInvTraitController& chip) { chip.Show(trait, isAuction); });
    }

    void LeftArmoryController::OnClickOpenCategory(EEquipmentType category)
    {
        ArmoryController::I->OpenCategory(category, false);
    }

    void LeftArmoryController::OnClickSearh()
    {
        AudioCollection::CraftReward();
        ArmoryController::I->OpenCategory(ArmoryController::I->CurItemCategory, true);
    }

    void LeftArmoryController::OnClickSpeedUP()
    {
        // The rest runs as a callback, by which time the panel may be gone. It therefore holds a
        // Link, which can be tested, and not a bare pointer.
        PlayerModel::I->TryBuy(Auction::EndHandOutCost, ECurrency::Crystal,
                               [self = Link(this)]
                               {
                                   if (!self)
                                       return;
                                   AudioCollection::Cash();
                                   // The Lots are sent but not yet cleared: if the reply is a
                                   // failure they stay in the inventory, and OnFrame goes on
                                   // counting them down.
                                   ServerController::Game->SendEndVidacha(PlayerModel::I->Inventory->Lots);
                                   ReplyWait::Begin(*self->SpeedUpButton, OperationCode::EndVidacha,
                                                    [self](bool isDone)
                                                    {
                                                        if (!isDone)
                                                            return;
                                                        // The Lots are emptied before the category is opened
                                                        // again, so the armoury reloads in the state in
                                                        // which Show offers the search.
                                                        self->EndVidacha();
                                                        ArmoryController::I->OpenCategory(
                                                            ArmoryController::I->CurItemCategory, true);
                                                    });
                               });
    }

    void LeftArmoryController::OnClickSort(ESort sort)
    {
        ArmoryController::I->OnSortClick(sort);
    }

    void LeftArmoryController::OnClickBuyAuctionChest()
    {
        BuyRoom(EShopItem::AuctionSpace, PlayerModel::I->Inventory->GetAuctionSizeCost(), *LeftPanelAuctionChest);
    }

    void LeftArmoryController::OnClickBuyInventoryChest()
    {
        BuyRoom(EShopItem::InventorySpace, PlayerModel::I->Inventory->GetInventorySizeCost(), *LeftPanelInventoryChest);
    }

    void LeftArmoryController::BuyRoom(EShopItem room, int cost, const ArmoryChest& chest)
    {
        // The callback copies the chest's Enlarge button and not the reference to the chest, which
        // need not outlive this call. If the button is gone by then, the purchase is still sent,
        // just without a wait on it.
        PlayerModel::I->TryBuy(cost, ECurrency::Crystal,
                               [room, button = chest.Enlarge]
                               {
                                   AudioCollection::Cash();
                                   ServerController::Game->SendShop(room);
                                   if (button)
                                       ReplyWait::Begin(*button, OperationCode::UseShop);
                               });
    }

    void LeftArmoryController::EndVidacha()
    {
        // Clearing the list also stops the countdown, as OnFrame returns early on an empty one. So
        // this runs once for each batch of Lots, not on every frame.
        PlayerModel::I->Inventory->Lots.clear();
        ArmoryController::I->UpdateCurrentView();
    }

    void LeftArmoryController::OnFrame()
    {
        const auto& inventory = PlayerModel::I->Inventory;
        // The front of an empty list must not be read, hence the check before it.
        if (!inventory || inventory->Lots.empty())
            return;
        const auto& first = *inventory->Lots.front();
        SpeedUpText->Content = Times::ToTimeStringHS(first.VidachaTime - Times::Now);
        // The first lot stands for the whole batch: when its time is over, the others are dropped
        // with it, whatever their own times say.
        if (!first.IsInVidacha())
            EndVidacha();
    }
}
