/*
 * Applies auction news from the server to the player's inventory and sends the requests that cause
 * such news. The requests change nothing locally: lists, mail and reports are touched only on the
 * path from SelfOnUpdateAuction. That path needs an inventory, and depending on the first lot it
 * either replaces the whole offer or handles single lots, where the owner's id decides which list
 * is meant.
 */
#include <algorithm>

#include <fmt/format.h>

#include "client/chat/mail/LetterBox.h"
#include "client/chat/reports/Report.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/player/ReportsSaver.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/heroes/armory/ArmoryController.h"
#include "client/toolkit/Log.h"
#include "client/ui/LocalText.h"
#include "common/equipment/BaseEquipment.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/player/shop/Lot.h"
#include "common/protocol/results/ListContainers.h"
#include "platform/files/EngineLog.h"

namespace Trelvane::Client
{
    namespace
    {
        // Matches by the piece on sale, not by the lot's own id. A lot without a piece matches
        // nothing, so it is neither removed nor removes another.
        void RemoveOf(std::vector<Ref<Lot>>& lots, const Lot& gone)
        {
            std::erase_if(lots, [&](const auto& lot)
                          { return lot->Entity && gone.Entity && lot->Entity->_id == gone.Entity->_id; });
        }

        // Here the lot's own id counts. The new version goes to the end of the list, and a lot
        // that was not among the player's own is not added.
        void ChangeOwnLot(PlayerInventory& inventory, const Ref<Lot>& lot)
        {
            if (std::erase_if(inventory.MyLots, [&](const auto& own) { return own->_id == lot->_id; }) > 0)
                inventory.MyLots.push_back(lot);
        }

        void TakeNews(PlayerInventory& inventory, const Ref<Lot>& lot)
        {
            // PlayerModel::Id() reads the profile, so the player must have arrived before lots are
            // handled.
            const bool isOwn = lot->OwnerId == PlayerModel::Id();
            if (lot->Action == EItemCommand::Add && isOwn)
                inventory.Add(lot);
            else if (lot->Action == EItemCommand::Remove && isOwn)
            {
                RemoveOf(inventory.MyLots, *lot);
                // Who takes his lot back has the piece again already.
                if (lot->Entity && !inventory.HasItem(lot->Entity->_id))
                    LetterBox::Add(EMailCategory::Auction, Report::TitleOf(*lot),
                                   LocalText::Get("MailLotSold", lot->Price));
            }
            else if (lot->Action == EItemCommand::Remove)
            {
                // A lot of another owner that goes away is handled as this player's purchase: it
                // leaves the offer, a report is saved, and a letter follows if the lot has a
                // piece.
                RemoveOf(inventory.Lots, *lot);
                ReportsSaver::AddReport(lot, ReportsSaver::Lots);
                if (lot->Entity)
                    LetterBox::Add(EMailCategory::Auction, Report::TitleOf(*lot),
                                   LocalText::Get("MailLotBought", lot->Price));
                EngineLog::Info("BuyLot  " + (lot->Entity ? lot->Entity->Name : ""));
            }
        }
    }

    // The first lot tells what kind of list this is: news about single lots, or all that are on offer.
    void PlayerModel::SelfOnUpdateAuction(const LotsListContainer& news)
    {
        const auto& lots = news.Lots;
        EngineLog::Info(fmt::format("SelfOnUpdateAuction{0}", lots.size()));
        if (!HasInventory("Lots"))
            return;

        // The empty case is tested first because front() needs an element. An empty list thus ends
        // in the default branch and clears the offer.
        switch (lots.empty() ? EItemCommand::None : lots.front()->Action)
        {
        case EItemCommand::Change: ChangeOwnLot(*Inventory, lots.front()); break;
        case EItemCommand::Add:
        case EItemCommand::Remove:
            // TakeNews reads the Action of each lot again, so additions and removals may come
            // mixed in one list.
            for (const auto& lot : lots)
                TakeNews(*Inventory, lot);
            break;
        default: Inventory->Lots = lots; OnUpdateAuction();
        }
        // The armory hears of single-lot news too, whereas OnUpdateAuction is raised only for a
        // whole list.
        if (ArmoryController::I)
            ArmoryController::I->OnAuctionNews();
    }

    void PlayerModel::RequestAuctionLots()
    {
        Log::ShowLog("Request auction lots", true);
        ServerController::Game->SendGetAuction();
    }

    void PlayerModel::SellItem(const BaseEquipment& item, int price, int value)
    {
        // The inventory is null until it arrives, so that is tested before the item is looked up.
        if (!Inventory || !Inventory->HasItem(item._id))
            return Log::ShowLog("Try sell item, which not in inventory: " + item._id + "; " + item.ToString(), true);
        Log::ShowLog("Try sell item: " + item._id, true);
        ServerController::Game->SendPublishLot(item, price, value);
    }

    // The server takes the price together with the lot: no caller sends a payment of its own.
    void PlayerModel::BuyItem(const Lot& lot)
    {
        ServerController::Game->SendBuyLot(lot);
        Log::ShowLog("Send buy: " + (lot.Entity ? lot.Entity->_id : ""), true);
    }

    void PlayerModel::GetItemBackFromAuction(const Lot& lot)
    {
        Log::ShowLog("unpuiblish lot: " + lot.ToString(), true);
        ServerController::Game->SendUnpublishLot(lot);
    }

    void PlayerModel::UnmakeItem(const BaseEquipment& item)
    {
        if (!Inventory || !Inventory->HasItem(item._id))
            return Log::ShowLog("Try unmake element, which not contain in inventory; Id: " + item._id, true);
        Log::ShowLog("Send unmake item:+" + item._id, true);
        ServerController::Game->SendDestroyEquipment(item);
    }
}
