#include "client/heroes/armory/LeftArmoryController.h"

#include <fmt/format.h>

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/heroes/armory/ArmoryController.h"
#include "client/heroes/widgets/Verdict.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/Colors.h"
#include "client/ui/LocalText.h"
#include "client/ui/ReplyWait.h"
#include "common/player/Times.h"
#include "common/player/goods/ECurrency.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/player/shop/Auction.h"
#include "common/player/shop/EShopItem.h"
#include "common/protocol/OperationCode.h"
#include "common/util/TextResource.h"
#include "platform/interface/Icons.h"

namespace Trelvane::Client
{
    RECORDS(LeftArmoryController)

    namespace
    {
        int GetRoomCost(bool isAuction)
        {
            const auto& inventory = *PlayerModel::I->Inventory;
            return isAuction ? inventory.GetAuctionSizeCost() : inventory.GetInventorySizeCost();
        }
    }

    void LeftArmoryController::ShowLeftPanelView(LeftPanelViewE view)
    {
        view_ = view == view_ ? LeftPanelViewE::Main : view;
        Show();
    }

    void LeftArmoryController::Show()
    {
        if (!PlayerModel::I->Inventory)
            return;
        const auto& armory = *ArmoryController::I;
        const bool hasLots = !PlayerModel::I->Inventory->Lots.empty();
        for (size_t i = 0; i < toggles.size(); ++i)
            toggles[i]->SetSelected(static_cast<EEquipmentType>(i) == armory.CurItemCategory);
        SortButton->SetSelected(view_ == LeftPanelViewE::Sorting);
        TraitsButton->SetSelected(view_ == LeftPanelViewE::Traits);
        LeftPanelMainView->SetActive(view_ == LeftPanelViewE::Main);
        LeftPanelSortView->SetActive(view_ == LeftPanelViewE::Sorting);
        LeftPanelTrainsView->SetActive(view_ == LeftPanelViewE::Traits);
        SearchButton->SetActive(armory.IsAuction() && !hasLots);
        SpeedUpButton->SetActive(armory.IsAuction() && hasLots);

        if (view_ == LeftPanelViewE::Main)
            ShowChest();
        else if (view_ == LeftPanelViewE::Sorting)
            ShowSorts();
        else
            ReloadTraits();
    }

    void LeftArmoryController::ShowChest()
    {
        const auto& inventory = *PlayerModel::I->Inventory;
        const bool isAuction = ArmoryController::I->IsAuction();
        const int used = isAuction ? static_cast<int>(inventory.MyLots.size()) : inventory.CountItems();
        const int room = isAuction ? inventory.Params.MaxAuctionItems : inventory.Params.MaxInventoryItems;
        ChestTitle->Content = LocalText::Get(isAuction ? "ArmoryOwnLots" : "ArmoryRoom");
        ChestText->Content = fmt::format("{}/{}", used, room);
        ChestFill->FillAmount = static_cast<float>(used) / static_cast<float>(std::max(room, 1));
        ChestFill->Color = used >= room ? Verdict::Worse() : Colors::ActiveGeen;
        ChestOffer->Content = fmt::format(
            "+{0} {1}", room / 2, isAuction ? TextResource::ЛотовМожноВыставить : TextResource::СлотовИнвентаря);
        ChestCost->Content = std::to_string(GetRoomCost(isAuction));
    }

    void LeftArmoryController::ShowSorts()
    {
        const auto& armory = *ArmoryController::I;
        auto sorts = ValuesOf<ESort>();
        std::erase_if(sorts, [&](ESort sort) { return !ArmorySort::AppliesTo(sort, armory.CurItemCategory); });
        sorts_.ShowAll(sorts, *SortPrefab, *SortsRoot,
                       [&](ESort sort, Toggle& chip)
                       {
                           const auto name = LocalText::Get(
                               "Sort" + NameOf(sort) + (sort == ESort::Main ? NameOf(armory.CurItemCategory) : ""));
                           const auto* arrow = armory.CurSortDirection > 0 ? Icons::Up : Icons::Down;
                           chip.SetCaption(sort != armory.Sort ? name : fmt::format("{} {}", name, arrow));
                           chip.SetSilently(sort == armory.Sort);
                           chip.OnChange.Clear();
                           chip.OnChange.Add([sort](bool) { ArmoryController::I->OnSortClick(sort); });
                       });
    }

    void LeftArmoryController::ReloadTraits()
    {
        const bool isAuction = ArmoryController::I->IsAuction();
        const auto traits =
            ArmoryTraits::List(*PlayerModel::I->Inventory, ArmoryController::I->CurItemCategory, isAuction);
        NoTraits->SetActive(traits.empty());
        traits_.ShowAll(traits, *TraitPrefab, *TraitsRoot,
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
        PlayerModel::I->TryBuy(Auction::EndHandOutCost, ECurrency::Crystal,
                               [self = Link(this)]
                               {
                                   if (!self)
                                       return;
                                   AudioCollection::Cash();
                                   ServerController::Game->SendEndVidacha(PlayerModel::I->Inventory->Lots);
                                   ReplyWait::Begin(*self->SpeedUpButton, OperationCode::EndVidacha,
                                                    [self](bool isDone)
                                                    {
                                                        if (!isDone)
                                                            return;
                                                        self->EndVidacha();
                                                        ArmoryController::I->OpenCategory(
                                                            ArmoryController::I->CurItemCategory, true);
                                                    });
                               });
    }

    void LeftArmoryController::OnClickBuyChest()
    {
        const bool isAuction = ArmoryController::I->IsAuction();
        PlayerModel::I->TryBuy(GetRoomCost(isAuction), ECurrency::Crystal,
                               [button = ChestButton, isAuction]
                               {
                                   AudioCollection::Cash();
                                   ServerController::Game->SendShop(isAuction ? EShopItem::AuctionSpace
                                                                              : EShopItem::InventorySpace);
                                   if (button)
                                       ReplyWait::Begin(*button, OperationCode::UseShop);
                               });
    }

    void LeftArmoryController::EndVidacha()
    {
        PlayerModel::I->Inventory->Lots.clear();
        ArmoryController::I->UpdateCurrentView();
    }

    void LeftArmoryController::OnFrame()
    {
        const auto& inventory = PlayerModel::I->Inventory;
        if (!inventory || inventory->Lots.empty())
            return;
        const auto& first = *inventory->Lots.front();
        SpeedUpText->Content = Times::ToTimeStringHS(first.VidachaTime - Times::Now);
        if (!first.IsInVidacha())
            EndVidacha();
    }
}
