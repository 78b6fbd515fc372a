// The auction. Seller and buyer change in one transaction, and whoever of them is there hears of it.

#include "common/player/shop/Auction.h"

#include "common/equipment/BaseEquipment.h"
#include "common/player/Player.h"
#include "common/player/PlayerParams.h"
#include "common/player/Times.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/player/shop/Lot.h"
#include "common/player/shop/LotRequest.h"
#include "common/protocol/requests/InventoryItemCommand.h"
#include "common/protocol/results/ListContainers.h"
#include "server/Log.h"
#include "server/RequestTable.h"
#include "server/craft/Craft.h"
#include "server/maps/Claims.h"
#include "server/requests/Answers.h"
#include "server/requests/Told.h"

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        constexpr size_t MostFilters = 500;

        // A lot where it lies.
        struct Offer
        {
            Ref<Profile> Seller;
            Ref<Common::Lot> Lot; // none when it is gone
        };

        Offer FindOffer(Request& request, const std::string& seller, const std::string& lot)
        {
            const auto profile = request.Other(seller);
            return {profile, profile ? Auction::FindOwn(profile->GoodsParams(), lot) : nullptr};
        }

        // One seller whose profile cannot be read must not keep everybody from the others.
        Offer FindSoundOffer(Request& request, const Lots::Entry& entry)
        {
            try
            {
                return FindOffer(request, entry.Seller, entry.Lot);
            }
            catch (const UnreadableDocument& fault)
            {
                Log::Fault("the lot " + entry.Lot + " is skipped: " + fault.what());
                request.In().Lots.PutBack(entry.Lot);
                return {};
            }
        }

        void TellLot(Request& request, const Profile& to, const Lot& lot, EItemCommand action)
        {
            const auto told = MakeRef<Lot>(lot);
            told->Action = action;
            request.Tell(to.Id(), EventCode::UpdateAuction, LotsListContainer{{told}});
        }

        void TellPiece(Request& request, const Profile& to, const Lot& lot, EItemCommand action)
        {
            const auto piece = std::dynamic_pointer_cast<BaseEquipment>(lot.Entity);
            to.Inventory->DiscoveryItem(*piece); // as his client does
            request.Tell(to.Id(), EventCode::UpdateInventoryItem, InventoryItemCommand{action, piece});
        }

        void Note(Request& request, const Offer& offer, EItemCommand action)
        {
            if (action == EItemCommand::Remove)
                request.In().Lots.Remove(*offer.Lot);
            else
                request.In().Lots.Save(*offer.Lot, Auction::GetAdvertisedUntil(offer.Seller->GoodsParams()));
            TellLot(request, *offer.Seller, *offer.Lot, action);
        }

        void TakeBack(Request& request, const Offer& offer)
        {
            if (!Auction::TakeBack(offer.Seller->GoodsParams(), *offer.Lot))
                return Note(request, offer, EItemCommand::Change);
            TellPiece(request, *offer.Seller, *offer.Lot, EItemCommand::Add);
            Note(request, offer, EItemCommand::Remove);
        }

        Outcome Publish(Request& request, const std::string& item, int price)
        {
            if (const auto refusal = Auction::CheckPublish(request.Me().GoodsParams(), item, price))
                return Failed(refusal->Text);
            const auto lot = Auction::Publish(request.Me().GoodsParams(), item, price);
            TellPiece(request, request.Me(), *lot, EItemCommand::Remove);
            Note(request, {request.By().Me, lot}, EItemCommand::Add);
            return Done;
        }

        Outcome Unpublish(Request& request, const std::string& id)
        {
            const auto lot = Auction::FindOwn(request.Me().GoodsParams(), id);
            if (!lot)
                return Failed("the player has no such lot");
            TakeBack(request, {request.By().Me, lot});
            return Done;
        }

        // What he has only been shown, another may have bought or hold by now.
        bool IsGone(Request& request, const Lot& shown)
        {
            if (Auction::IsKept(shown))
                return false;
            const auto offer = FindSoundOffer(request, {shown._id, shown.OwnerId});
            return !offer.Lot || offer.Lot->IsInVidacha();
        }

        // The lots that the player can still buy.
        const std::vector<Ref<Lot>>& HandedOut(Request& request)
        {
            if (!request.Me().Inventory.Read().Lots.empty())
            {
                Auction::DropExpired(request.Me().GoodsParams());
                std::erase_if(request.Me().Inventory->Lots, [&](const auto& lot) { return IsGone(request, *lot); });
            }
            return request.Me().Inventory.Read().Lots;
        }

        Outcome ListHandedOut(Request& request)
        {
            request.Send(EventCode::UpdateAuction, LotsListContainer{HandedOut(request)});
            return Done;
        }

        bool IsNewcomer(const Profile& player)
        {
            constexpr int days = 36; // of the game: six hours
            return player.Player.Read().Results.TotalDays < days;
        }

        // Nobody holds lots with accounts that only look.
        bool MayKeepLots(Request& request)
        {
            constexpr int mostInVain = 3;
            return !IsNewcomer(request.Me()) && request.Me().Ledger.Read().HandOuts < mostInVain;
        }

        // Who still holds lots gets the same ones again.
        Outcome Search(Request& request, const LotRequest& search)
        {
            if (search.filters.List.size() > MostFilters)
                return Invalid("there are not so many traits");
            if (!HandedOut(request).empty())
                return ListHandedOut(request);
            const PlayerParams buyer(request.Me().Player.Peek(), nullptr, nullptr, request.Me().Inventory.Peek());
            const bool isKept = MayKeepLots(request);
            for (const auto& found :
                 request.In().Lots.Search(search, request.Me().Id(), Auction::GetHandOutSize(buyer)))
                if (const auto offer = FindSoundOffer(request, found); offer.Lot)
                {
                    Auction::HandOut(*offer.Lot, request.Me().GoodsParams(), search, isKept);
                    Note(request, offer, EItemCommand::Change);
                }
            if (isKept && !request.Me().Inventory.Read().Lots.empty())
                ++request.Me().Ledger->HandOuts;
            return ListHandedOut(request);
        }

        // Which lots the player holds is known here, whatever he lists.
        Outcome EndHandOut(Request& request)
        {
            Auction::DropExpired(request.Me().GoodsParams());
            const auto held = std::exchange(request.Me().Inventory->Lots, {});
            if (held.empty())
                return Done;
            if (!request.Player().TryBuy(ECurrency::Crystal, Auction::EndHandOutCost))
                return Failed("the player has not enough for this");
            request.Me().Ledger->HandOuts = 0;
            for (const auto& lot : held)
                if (const auto offer =
                        Auction::IsKept(*lot) ? FindSoundOffer(request, {lot->_id, lot->OwnerId}) : Offer();
                    offer.Lot)
                {
                    Auction::Release(*offer.Lot);
                    Note(request, offer, EItemCommand::Change);
                }
            SendCurrencies(request);
            return Done;
        }

        void TellTrade(Request& request, Profile& side)
        {
            request.Tell(side.Id(), EventCode::Currency, side.Player->Currencies);
            request.Tell(side.Id(), EventCode::InventoryParams, side.Inventory->Params);
            CountDeed(request, side, EAchivement::Auction);
        }

        // What its seller gets to know.
        void TellSold(Request& request, const Offer& offer)
        {
            Note(request, offer, EItemCommand::Remove);
            TellTrade(request, *offer.Seller);
            if (!request.In().Online.contains(offer.Seller->Id()))
                KeepSold(*offer.Seller, *offer.Lot);
        }

        Outcome Buy(Request& request, const std::string& id)
        {
            const auto held = Auction::FindHandedOut(request.Me().GoodsParams(), id);
            const auto offer = held ? FindOffer(request, held->OwnerId, id) : Offer();
            if (!offer.Lot)
                return Failed("this lot is not offered to the player");
            if (const auto refusal = Auction::CheckBuy(request.Me().GoodsParams(), *offer.Lot))
                return Failed(refusal->Text);
            if (!TryBuyFrom(request.Me(), *offer.Seller, offer.Lot->Price))
                return Denied("this seller has sold enough to newcomers today"); // the client says so
            // What has gone into a forged piece is known to its maker only, and goes with it.
            const auto piece = offer.Lot->Entity->_id;
            if (const auto* gold = offer.Seller->Ledger.Read().Craft.Made.TryGet(piece))
            {
                Craft::NoteCost(request, piece, *gold);
                offer.Seller->Ledger->Craft.Made.erase(piece);
            }
            if (request.Me().Ledger.Read().HandOuts > 0)
                --request.Me().Ledger->HandOuts;
            Auction::Buy(request.Me().GoodsParams(), offer.Seller->GoodsParams(), *offer.Lot);
            TellPiece(request, request.Me(), *offer.Lot, EItemCommand::Add);
            TellLot(request, request.Me(), *offer.Lot, EItemCommand::Remove);
            TellTrade(request, request.Me());
            TellSold(request, offer);
            return Done;
        }

        // What costs more than these buyers have for one seller in a day they save up for, from the day on which it was
        // offered: in the long run he gets at most twice as much from them, whatever he asks.
        bool CanSell(Request& request, const Lot& lot)
        {
            constexpr int least = 10'000, battles = 20;

            const auto& known = request.Me().Ledger.Read();
            const int most = std::max(least, Claims::Battles(request, battles).InStore);
            if (lot.Price > most)
            {
                const int64_t saving = int64_t{Times::Day} * lot.Price / most; // longer than an int holds
                if (known.NextDearSale > Times::Now || lot.PublishDateTime + saving > Times::Now)
                    return false;
                request.Me().Ledger->NextDearSale = static_cast<int>(Times::Now + saving);
                return true;
            }
            auto sales = known.Sales;
            if (sales.Take(lot.Price, {.InStore = most, .RefillsIn = Times::Day}) < lot.Price)
                return false;
            request.Me().Ledger->Sales = sales;
            return true;
        }

        // So few play that hardly anything would be sold. What costs no more than it is worth, one of those whom nobody
        // plays buys after a day, or after half an hour while it is advertised, as far as his gold for this seller
        // goes: it comes from nowhere, and a client may claim any price. A dear piece takes him some days.
        Outcome SellOverdue(Request& request)
        {
            constexpr int worth = 100; // percent

            const bool isAdvertised = Auction::GetAdvertisedUntil(request.ReadParams()) > Times::Now;
            const int wait = isAdvertised ? Times::Hour / 2 : Times::Day;
            const auto isOverdue = [wait](const Lot& lot)
            {
                return lot.value <= worth && lot.PublishDateTime <= Times::After(-wait) &&
                       lot.State != ELotState::TakeBack && !lot.IsInVidacha();
            };
            for (const auto& lot : request.Me().Inventory.Read().MyLots)
            {
                if (!isOverdue(*lot) || !CanSell(request, *lot))
                    continue;
                const auto sold = Auction::FindOwn(request.Me().GoodsParams(), lot->_id);
                Auction::Sell(request.Me().GoodsParams(), *sold);
                Craft::ForgetCost(request, sold->Entity->_id);
                TellSold(request, {request.By().Me, sold});
                break; // the list is another one now
            }
            return Done;
        }
    }

    // The first sale of a day may bring more.
    bool TryBuyFrom(const Profile& buyer, Profile& seller, int gold)
    {
        constexpr Allowance::Bounds mostOfNewcomers{.InStore = 10'000, .RefillsIn = 86'400};

        const int counted = std::min(gold, mostOfNewcomers.InStore);
        return !IsNewcomer(buyer) || seller.Ledger->NewcomersMoney.Take(counted, mostOfNewcomers) >= counted;
    }

    Outcome ReturnLot(Request& request, const Lots::Entry& due)
    {
        if (const auto offer = FindOffer(request, due.Seller, due.Lot); offer.Lot)
            TakeBack(request, offer);
        return Done;
    }

    void AddAuctionRequests(RequestTable& table)
    {
        using Code = OperationCode;
        using Key = EParameterCode;
        table.Add<Key::EquipmentId, Key::Money>(Code::PublishLot, EAsker::Player, &Publish);
        table.Add<Key::LotId>(Code::UnpublishLot, EAsker::Player, &Unpublish);
        table.Add<>(Code::GetLots, EAsker::Player, &ListHandedOut);
        table.Payload(Code::VidachaLots, EAsker::Player, &Search);
        table.Add<>(Code::EndVidacha, EAsker::Player, &EndHandOut);
        table.Add<Key::EquipmentId>(Code::TryBuyLot, EAsker::Player, &Buy);
        table.MapChore("what nobody has bought", &SellOverdue);
    }
}
