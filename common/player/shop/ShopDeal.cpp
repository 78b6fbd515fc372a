/*
 * Turns a wish of the player into a deal with a price and goods, and books its payment. Both For
 * functions return either a Failure or a deal that the player can afford at that moment. Pay takes
 * the price and applies the effects that are not goods, such as more room or the start of a pack;
 * it does not hand out the goods of the deal. It tests nothing again, so it belongs right after
 * For, with the same buyer.
 */
#include "common/player/shop/ShopDeal.h"

#include "common/player/Player.h"
#include "common/player/PlayerParams.h"
#include "common/player/Times.h"
#include "common/player/bonuses/EBonus.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/player/shop/PremiumShop.h"
#include "common/player/shop/ShopItems.h"
#include "common/player/shop/ShopResourceAdder.h"
#include "common/player/shop/StarterPack.h"
#include "common/protocol/ESubScreen.h"

namespace Trelvane::Common
{
    namespace
    {
        constexpr int DaySeconds = 86'400;
        constexpr int MostBought = 1'000'000; // of a currency in one piece
        constexpr int MostPlaces = 5000;      // in the inventory or at the auction

        const Failure NotForSale{"this is not for sale"};
        const Failure SoldOut{"this is sold out"};

        bool IsRunning(const Player& player, EShopItem item)
        {
            return !player.Features.IsFeatureTimeoutFinishedTime(item);
        }

        Result<ShopDeal> ForRoom(EShopItem item, int places, int crystals)
        {
            if (places >= MostPlaces)
                return SoldOut;
            // The deal carries no goods, as Pay itself enlarges the room.
            return ShopDeal{item, {ECurrency::Crystal, crystals}, {}};
        }

        Result<ShopDeal> ForDayOffer(const Player& player)
        {
            const auto& offer = player.PremiumShop;
            // A missing offer is ruled out first, since the other tests read it. An offer whose
            // items Pay has cleared is refused as well.
            if (!offer || offer->Items.empty() || offer->Next < Times::Now)
                return Failure{"there is no offer today"};
            return ShopDeal{EShopItem::ArchiPack, {ECurrency::Crystal, offer->Cost}, offer->Items};
        }

        // Bought once; while it runs, asking for it fetches the portion of the day.
        Result<ShopDeal> ForDailyPack(const PlayerParams& buyer, const ItemDescription& offer, const AnyItem& portion)
        {
            // Comes before the purchase test too, so away from a map such a pack can be neither
            // bought nor fetched.
            if (portion.Type == EVictoryPrizeType::Mob && !buyer.TerraPlayer)
                return Failure{"allies come to a map only"};
            // The purchase itself brings no goods; the portions follow with later requests, at no
            // cost.
            if (!IsRunning(*buyer.Player, offer.ItemId))
                return ShopDeal{offer.ItemId, offer.GetCost(), {}};
            const auto& pack = *buyer.Player->GetFeature(offer.ItemId);
            // Time is when the next portion is due, Value where the pack ends. With Time 1000 and
            // Value 260200, portions fall due at 1000, 87400 and 173800; after the third, Time
            // equals Value and nothing is left.
            if (pack.Time > Times::Now || pack.Time >= pack.Value)
                return Failure{"the next portion is not there yet"};
            return ShopDeal{offer.ItemId, {offer.Currency, 0}, {portion}};
        }

        Result<ShopDeal> ForOffer(const PlayerParams& buyer, const ItemDescription& offer)
        {
            const auto deal = [&](std::vector<AnyItem> goods)
            { return ShopDeal{offer.ItemId, offer.GetCost(), std::move(goods)}; };
            // The order decides what an offer delivers. Daily packs come first, then the kinds
            // that are counted in units, with their bonus units included; what remains must list
            // its goods in Bonuses.
            if (const auto* daily = ShopResourceAdder::Adders().TryGet(offer.ItemId))
                return ForDailyPack(buyer, offer, daily->Resource);
            if (offer.IsKey())
                return deal({{ECurrency::Keys, offer.CountAll()}});
            if (offer.IsHealBox())
                return deal({{EBonus::HealBox, offer.CountAll()}});
            if (offer.Shop == ESubScreen::ShopGold)
                return deal({{ECurrency::Gold, offer.CountAll()}});
            if (offer.Bonuses.empty())
                return NotForSale;
            // Reached by offers with listed bonuses alone: keys, heal boxes and gold can be bought
            // again at will.
            if (IsRunning(*buyer.Player, offer.ItemId))
                return SoldOut;
            return deal(offer.Bonuses);
        }

        Result<ShopDeal> Find(const PlayerParams& buyer, EShopItem item)
        {
            const auto& inventory = *buyer.Inventory;
            switch (item)
            {
            // These items have rules of their own, and they are settled before the general list of
            // offers is searched.
            case EShopItem::InventorySpace:
                return ForRoom(item, inventory.Params.MaxInventoryItems, inventory.GetInventorySizeCost());
            case EShopItem::AuctionSpace:
                return ForRoom(item, inventory.Params.MaxAuctionItems, inventory.GetAuctionSizeCost());
            case EShopItem::Health:
                return ShopDeal{item, ShopItems::GetCost(ECurrency::Life, 1), {{ECurrency::Life, 1}}};
            case EShopItem::ArchiPack: return ForDayOffer(*buyer.Player);
            case EShopItem::StarterPack:
                if (StarterPack::IsRunning(*buyer.Player))
                    return SoldOut;
                // No goods here: StarterPack::Begin does the rest when the deal is paid.
                return ShopDeal{item, ShopItems::GetShopItem(item)->GetCost(), {}};
            default: break;
            }
            const auto* offer = ShopItems::Items().TryGet(item);
            return offer ? ForOffer(buyer, **offer) : NotForSale;
        }

        Result<ShopDeal> IfAffordable(const PlayerParams& buyer, Result<ShopDeal> deal)
        {
            // A failure from the search passes through unchanged, so its reason is kept. Having
            // exactly the price is enough.
            if (deal && buyer.Player->Currencies.GetFloatMoney(deal->Cost.Currency) < deal->Cost.Ammount)
                return Failure{"the player has not enough for this"};
            return deal;
        }

        // Crystals buy the others; the last few kinds are prices, not something to hold.
        bool IsSold(ECurrency currency)
        {
            switch (currency)
            {
            case ECurrency::None:
            case ECurrency::Crystal:
            case ECurrency::Flag:
            case ECurrency::hero2:
            case ECurrency::hero4:
            case ECurrency::hero6: return false;
            // A currency may arrive as a number that stands for no member, so the default does not
            // simply say yes.
            default: return IsMember(currency);
            }
        }

        void BeginOrFetch(PlayerFeatures& features, EShopItem item, const ShopResourceAdder& pack)
        {
            // The same test as in ForDailyPack, so a paid deal begins the pack and a free one
            // moves it on. A delay of 0 makes the first portion due at once.
            if (features.IsFeatureTimeoutFinishedTime(item))
                features.SetFeatureTimeoutTime(item, pack.GetSeconds()).SetNextTimeAfter(0);
            else
                features.GetAddFeature(item).Time += DaySeconds; // since it was due: a late visit costs no portion
        }
    }

    Result<ShopDeal> ShopDeal::For(const PlayerParams& buyer, EShopItem item)
    {
        return IfAffordable(buyer, Find(buyer, item));
    }

    Result<ShopDeal> ShopDeal::For(const PlayerParams& buyer, const CurrencyAmmout& wanted, EScreen screen)
    {
        // Nothing is priced before the kind and the amount are known to be in range.
        if (!IsSold(wanted.Currency) || wanted.Ammount < 1 || wanted.Ammount > MostBought)
            return NotForSale;
        auto cost = ShopItems::GetCost(wanted, screen, *buyer.Player);
        for (const auto& pack : ShopItems::GetAllPacks(wanted.Currency))
            if (pack->Enabled && pack->CountAll() == wanted.Ammount)
                cost = pack->GetCost();
        return IfAffordable(buyer, ShopDeal{EShopItem::None, cost, {{wanted.Currency, wanted.Ammount}}});
    }

    void ShopDeal::Pay(const PlayerParams& buyer) const
    {
        auto& player = *buyer.Player;
        auto& room = buyer.Inventory->Params;
        // The result is not looked at; that the player has enough was settled in For.
        player.TryBuy(Cost);
        switch (Item)
        {
        // Room grows by half of its present size, rounded down: 50 becomes 75, and 75 becomes 112.
        case EShopItem::InventorySpace: room.MaxInventoryItems += room.MaxInventoryItems / 2; break;
        case EShopItem::AuctionSpace: room.MaxAuctionItems += room.MaxAuctionItems / 2; break;
        case EShopItem::StarterPack: StarterPack::Begin(player); break;
        case EShopItem::Lootbox1:
        case EShopItem::Lootbox2: player.Features.SetTimeInNextMonth(Item, DaySeconds); break;
        case EShopItem::ArchiPack:
            // ForDayOffer refuses an offer without items. Next is left standing, since the feature
            // takes its Value from it.
            player.PremiumShop->Items.clear();
            player.Features.GetAddFeature(Item).Value = player.PremiumShop->Next;
            break;
        default:
            // Both the purchase of a daily pack and the fetching of a portion end up here; items
            // without an entry need nothing beyond the payment.
            if (const auto* daily = ShopResourceAdder::Adders().TryGet(Item))
                BeginOrFetch(player.Features, Item, *daily);
        }
    }
}
