/*
 * Carries a lot from its seller to a buyer. Publish moves a piece from the inventory into a lot in
 * MyLots, HandOut puts a copy of that lot into the buyer's Lots, and Buy moves piece and gold and
 * takes the lot off both sides. Original and copy are separate objects matched by _id, and
 * CheckBuy compares them to see whether the offer still holds. Publish and Buy do not repeat their
 * checks, so CheckPublish and CheckBuy have to come first.
 */
#include "common/player/shop/Auction.h"

#include <algorithm>

#include "base/Rounding.h"
#include "common/equipment/BaseArmor.h"
#include "common/equipment/modules/BaseModule.h"
#include "common/equipment/modules/BaseModuleType.h"
#include "common/player/Player.h"
#include "common/player/PlayerParams.h"
#include "common/player/Times.h"
#include "common/player/bonuses/EBonus.h"
#include "common/player/goods/ECurrencySource.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/player/shop/Lot.h"
#include "common/player/shop/LotRequest.h"

namespace Trelvane::Common
{
    namespace
    {
        constexpr int HandOutSize = 8;

        Ref<Lot> FindIn(const std::vector<Ref<Lot>>& lots, const std::string& id)
        {
            const auto lot = std::ranges::find(lots, id, [](const auto& known) { return known->_id; });
            return lot == lots.end() ? nullptr : *lot;
        }

        // Null when the lot holds something other than equipment.
        Ref<BaseEquipment> PieceOf(const Lot& lot)
        {
            return std::dynamic_pointer_cast<BaseEquipment>(lot.Entity);
        }
    }

    EEquipmentType Auction::GetKind(const Lot& lot)
    {
        switch (lot.Entity->GetItemType())
        {
        case EItemType::Armor: return EEquipmentType::Armor;
        case EItemType::Module: return EEquipmentType::Module;
        // Whatever is neither armor nor module counts as a weapon.
        default: return EEquipmentType::Weapon;
        }
    }

    std::string Auction::GetTrait(const Lot& lot)
    {
        const auto module = std::dynamic_pointer_cast<BaseModule>(lot.Entity);
        // Modules go by their type of impact, so differently named ones can share a trait; other
        // pieces go by name.
        return module ? NameOf(module->GetModuleType()->ImpactType) : lot.Entity->Name;
    }

    Ref<Lot> Auction::FindOwn(const PlayerParams& seller, const std::string& lot)
    {
        return FindIn(seller.Inventory->MyLots, lot);
    }

    Ref<Lot> Auction::FindHandedOut(const PlayerParams& buyer, const std::string& lot)
    {
        auto found = FindIn(buyer.Inventory->Lots, lot);
        // A copy whose time is over counts as not found, even while it still lies in Lots before
        // DropExpired.
        return found && found->IsInVidacha() ? found : nullptr;
    }

    // ---- selling ----

    std::optional<Failure> Auction::CheckPublish(const PlayerParams& seller, const std::string& item, int price)
    {
        const auto& inventory = *seller.Inventory;
        const auto piece = inventory.TryGetItem(item);
        if (!piece)
            return Failure{"the player does not have this"};
        if (piece->IsLocked())
            return Failure{"this is locked"};
        if (std::ssize(inventory.MyLots) >= inventory.Params.MaxAuctionItems)
            return Failure{"there is no room for another lot"};
        const int bonuses = seller.Player->Achivements.GetCount(EStartMapBonus::UntouchedLands);
        // Widened to 64 bits so that the product cannot overflow. A piece worth 1000 may cost 750
        // to 2000; with two start bonuses the lowest is 75 - 20 = 55 percent, or 550.
        const auto percents = [&](int percent) { return int64_t{piece->Price} * percent / 100; };
        // The test against 1 is needed because the lower bound rounds down: for a piece worth 1 it
        // is 0.
        if (price < 1 || price < percents(LowestPrice - LowerByBonus * bonuses) || price > percents(HighestPrice))
            return Failure{"this price is too far from what the piece is worth"};
        return std::nullopt;
    }

    Ref<Lot> Auction::Publish(const PlayerParams& seller, const std::string& item, int price)
    {
        const auto piece = seller.Inventory->TryGetItem(item);
        auto lot = MakeRef<Lot>();
        lot->Put(piece, seller.Player->_id, price);
        lot->Name = piece->Name;
        // The price in percent of the worth: 150 for a piece worth 120 gives 125. A worth of 0
        // cannot get here after CheckPublish, as its highest price would be 0.
        lot->value = ToIntHalfAway(100.0 * price / piece->Price);
        seller.Inventory->Remove(*piece);
        seller.Inventory->Add(lot);
        return lot;
    }

    bool Auction::TakeBack(const PlayerParams& seller, Lot& lot)
    {
        lot.TryChangeState(ELotState::TakeBack);
        // While the lot is handed out, the piece stays in it and the lot stays in MyLots.
        if (lot.IsInVidacha())
            return false;
        // The piece is fetched before the lot is removed, since the removal may drop the last Ref
        // to the lot.
        seller.Inventory->TryAddToInventory(PieceOf(lot), false);
        seller.Inventory->Remove(lot);
        return true;
    }

    // ---- handing out ----

    int Auction::GetHandOutSize(const PlayerParams& buyer)
    {
        // 8 lots, or 16 while the bonus is active.
        return HandOutSize * (buyer.Player->Bonuses.IsActive(EBonus::PAuctionExtendedList) ? 2 : 1);
    }

    int Auction::GetAdvertisedUntil(const PlayerParams& seller)
    {
        const auto* advertising = seller.Player->Bonuses.GetActiveBonus(EBonus::PAuctionAdvertising);
        // 0 when no advertising is active.
        return advertising ? advertising->Stop : 0;
    }

    // Who has named what he wants keeps it longer, and waits longer for the next ones.
    void Auction::HandOut(Lot& lot, const PlayerParams& buyer, const LotRequest& search, bool isKept)
    {
        // Counted before the copy is made, so the copy has the new number too.
        ++lot.Pokazi;
        const auto& copy = buyer.Inventory->Lots.emplace_back(MakeRef<Lot>(lot));
        copy->StartVidacha(!search.FiltOnRazdel);
        // A kept lot starts its time with the same argument as the copy, because CheckBuy wants
        // both to have the same VidachaTime. Otherwise the original stays free for others, and the
        // copy goes back to Normal, by which IsKept tells the two cases apart.
        if (isKept)
            lot.StartVidacha(!search.FiltOnRazdel);
        else
            copy->State = ELotState::Normal;
    }

    bool Auction::IsKept(const Lot& handedOut)
    {
        return handedOut.State == ELotState::InVidacha;
    }

    void Auction::DropExpired(const PlayerParams& buyer)
    {
        std::erase_if(buyer.Inventory->Lots, [](const auto& lot) { return !lot->IsInVidacha(); });
    }

    void Auction::Release(Lot& lot)
    {
        // The changed time also makes a kept copy fail the comparison in CheckBuy. A state other
        // than InVidacha, such as TakeBack, is left as it is.
        lot.VidachaTime = Times::Now;
        if (lot.State == ELotState::InVidacha)
            lot.TryChangeState(ELotState::Normal);
    }

    // ---- buying ----

    std::optional<Failure> Auction::CheckBuy(const PlayerParams& buyer, const Lot& lot)
    {
        const auto handedOut = FindHandedOut(buyer, lot._id);
        // A kept copy is good as long as the original has the same VidachaTime; a release or a
        // later hand-out changes it. A copy that was merely shown is good as long as the original
        // is not handed out.
        if (!handedOut || (IsKept(*handedOut) ? handedOut->VidachaTime != lot.VidachaTime : lot.IsInVidacha()))
            return Failure{"this lot is not offered to the player"};
        if (buyer.Player->Currencies.Gold < lot.Price)
            return Failure{"the player has not enough for this"};
        return std::nullopt;
    }

    void Auction::Buy(const PlayerParams& buyer, const PlayerParams& seller, Lot& lot)
    {
        // Price and piece come from the original lot, not from the buyer's copy.
        buyer.Player->AddGold(-lot.Price, ECurrencySource::Auction);
        buyer.Inventory->TryAddToInventory(PieceOf(lot), true);
        std::erase_if(buyer.Inventory->Lots, [&](const auto& offered) { return offered->_id == lot._id; });
        ++buyer.Inventory->Params.AuctionBuyd;
        // Comes last, because Sell removes the lot from the seller, and the steps above still read
        // it.
        Sell(seller, lot);
    }

    void Auction::Sell(const PlayerParams& seller, Lot& lot)
    {
        lot.TryChangeState(ELotState::Buyed);
        // The price is read before the lot is removed.
        seller.Player->AddGold(lot.Price, ECurrencySource::Auction);
        seller.Inventory->Remove(lot);
        ++seller.Inventory->Params.AuctionSold;
    }
}
