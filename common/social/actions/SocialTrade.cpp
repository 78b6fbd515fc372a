/*
 * Deals in goods between players, and between a player and the buildings of the social map. An
 * offer's goods are taken from its owner when he makes it, so Withdraw hands them back and Take
 * passes them on without charging him again. The list in the owner's Player is the one that is
 * changed; the map's entry gets a copy after each change. Buildings take the price for themselves
 * and cost an action, while dealing between players costs none. Everywhere the checks and the
 * payment come before goods are given, so a refusal leaves things as they were.
 */
#include "common/social/actions/SocialTrade.h"

#include <algorithm>

#include "base/Rounding.h"
#include "common/player/Player.h"
#include "common/player/bonuses/BonusData.h"
#include "common/player/bonuses/BonusList.h"
#include "common/player/bonuses/BonusType.h"
#include "common/player/goods/ECurrencySource.h"
#include "common/player/goods/PlayerCollectionTypes.h"
#include "common/social/SocialExchange.h"
#include "common/social/SocialMapPack.h"
#include "common/social/SocialMapPlayer.h"
#include "common/social/map/SocialMapBuildingBiom.h"
#include "common/social/map/SocialMapInfo.h"
#include "common/social/map/SocialMapSample.h"
#include "common/social/requests/RewardCommand.h"

namespace Trelvane::Common::SocialTrade
{
    namespace
    {
        // For each side of an offer; 10,000 is still allowed, and 0 or less is not.
        constexpr int MostPieces = 10'000;
        constexpr size_t TakenKept = 3; // of a player, to be seen until the round ends
        constexpr int StrengthOfBonus = 10;

        using Offers = std::vector<Ref<SocialExchange>>;

        // What players may deal in: collections, and the bonuses that call something to the map.
        bool IsGoods(const Ref<AnyItem>& item)
        {
            // Null is answered here, so Offer can pass either side of a wish without testing it
            // first.
            if (!item || item->Count < 1 || item->Count > MostPieces)
                return false;
            if (item->Type == EVictoryPrizeType::Collection)
                return std::ranges::any_of(PlayerCollectionTypes::Collections(),
                                           [&](const auto& type) { return type.Id == item->GetCollection(); });
            // The entry that Type finds must carry the very bonus that was asked for; an id that
            // leads to another entry is no goods.
            return item->Type == EVictoryPrizeType::Bonus &&
                   BonusData::Type(item->GetBonus()).Bonus == item->GetBonus() &&
                   BonusData::Type(item->GetBonus()).Group == EBonusGroup::Super;
        }

        Ref<AnyItem> Plain(const AnyItem& item)
        {
            // Only type, subtype and count go into a stored offer; whatever else the wanted item
            // carries is left behind.
            auto copy = MakeRef<AnyItem>();
            copy->SetSubType(item.Type, item.SubType, item.Count);
            return copy;
        }

        Offers::iterator Find(Offers& offers, const SocialExchange& wanted)
        {
            return std::ranges::find_if(offers,
                                        [&](const auto& offer)
                                        {
                                            // An offer that somebody has taken carries his name in
                                            // Exchange and is passed over. Counts are compared
                                            // besides IsEqual, so an offer of 5 is not mistaken
                                            // for one of 3. From and To of the wanted offer are
                                            // read here, so callers test them for null first.
                                            return offer->Exchange.empty() && offer->IsEqual(wanted) &&
                                                   offer->From->Count == wanted.From->Count &&
                                                   offer->To->Count == wanted.To->Count;
                                        });
        }

        // Between buildings the number of the slot tells equal offers apart.
        Offers::iterator FindInSlot(Offers& offers, const SocialExchange& wanted)
        {
            return std::ranges::find_if(offers, [&](const auto& offer)
                                        { return offer->Number == wanted.Number && offer->IsEqual(wanted); });
        }

        void Give(SocialActor& to, const AnyItem& item)
        {
            to.Owner.AddItem(item, ECurrencySource::Universal);
        }

        // Gold that one player gives another is not spent: two of them could pass it to and fro, and both be rewarded
        // for spending it.
        bool TryPay(SocialActor& who, SocialActor& owner, const AnyItem& price)
        {
            const bool isGold = price.Type == EVictoryPrizeType::Currency && price.GetCurrency() == ECurrency::Gold;
            // Anything but gold, and gold for a neighbour, is paid in the usual way and then given
            // to the owner.
            if (!isGold || SocialMapSample::IsNeighbour(owner.Me.Id))
            {
                if (!who.TryPay(price))
                    return false;
                Give(owner, price);
                return true;
            }
            // Has to be asked before the gold moves, since the two calls below do not check it
            // themselves.
            if (!who.Holds(price))
                return false;
            // The same amount leaves one player and reaches the other, both under Auction, so the
            // sum of their gold stays equal.
            who.Owner.Player->AddGold(-price.Count, ECurrencySource::Auction);
            owner.Owner.Player->AddGold(price.Count, ECurrencySource::Auction);
            return true;
        }

        // The taken offer stays to be seen, with who has taken it.
        void Close(Offers& open, Offers::iterator offer, Offers& taken, const SocialActor& by)
        {
            // The offer is held before erase, which makes the iterator invalid. For the same
            // reason callers read all they need from it before they call Close.
            auto closed = *offer;
            open.erase(offer);
            closed->Exchange = by.Me.Name;
            taken.push_back(std::move(closed));
        }

        // Only checks. The action is spent by the caller once the deal is done, so a failed
        // payment costs none.
        Refusal CheckAction(const SocialActor& who, EBiom biom)
        {
            if (!who.IsExplored(biom))
                return Failure{"his group does not know this biome"};
            return who.HasAction() ? std::nullopt : Refusal(Failure{"the player has no action left"});
        }
    }

    Refusal Offer(SocialActor& who, const SocialExchange& wanted)
    {
        // A reference, so the changes below reach the player's own list.
        auto& offers = who.Owner.Player->ListExchanges;
        if (offers.size() >= OffersOfPlayer)
            return Failure{"the player has enough offers"};
        // Both sides must be goods, and the same thing cannot be exchanged for itself.
        if (!IsGoods(wanted.From) || !IsGoods(wanted.To) || wanted.From->IsEqual(*wanted.To))
            return Failure{"these are no goods to exchange"};
        // The last check, because it already takes the goods. From here on they lie in the offer
        // until it is withdrawn or taken.
        if (!who.TryPay(*wanted.From))
            return Failure{"the player has not so many"};
        auto offer = MakeRef<SocialExchange>();
        offer->From = Plain(*wanted.From);
        offer->To = Plain(*wanted.To);
        offers.push_back(std::move(offer));
        who.Me.ListExchanges = offers;
        return std::nullopt;
    }

    Refusal Withdraw(SocialActor& who, const SocialExchange& wanted)
    {
        auto& offers = who.Owner.Player->ListExchanges;
        // With one side missing there is nothing to compare, and the wish is treated like an offer
        // that does not exist.
        const auto offer = wanted.From && wanted.To ? Find(offers, wanted) : offers.end();
        if (offer == offers.end())
            return Failure{"there is no such offer"};
        // Before erase, as the goods are read from the offer itself.
        Give(who, *(*offer)->From);
        offers.erase(offer);
        who.Me.ListExchanges = offers;
        return std::nullopt;
    }

    int GoldPrice(const AnyItem& goods)
    {
        constexpr double surcharge = 1.3;
        if (goods.Type != EVictoryPrizeType::Collection)
            return 0;
        // The fraction is dropped after the surcharge: 3 pieces at a cost of 1 come to 3.9 and so
        // to 3. A result of 0, as for bonuses, means to Take that gold is not accepted.
        return ToIntTruncated(PlayerCollectionTypes::Type(goods.GetCollection()).GoldCost * goods.Count * surcharge);
    }

    bool HasPersonInBuilding(const SocialMapPlayer& player)
    {
        // A person who only waits in a queue does not count; he has to be inside.
        return std::ranges::any_of(player.Persons, [](const auto& person) { return !person->PositionInBiom.empty(); });
    }

    Refusal Take(SocialActor& who, SocialActor& owner, const SocialExchange& wanted, bool gold)
    {
        auto& offers = owner.Owner.Player->ListExchanges;
        const auto offer = wanted.From && wanted.To ? Find(offers, wanted) : offers.end();
        if (offer == offers.end())
            return Failure{"there is no such offer any more"};
        // Paying gold in place of the wanted goods is open only to a player who has somebody
        // inside a building.
        if (gold && (!HasPersonInBuilding(who.Me) || GoldPrice(*(*offer)->To) == 0))
            return Failure{"nobody sells this for gold"};
        // A price of its own, either the gold or what the owner asked for, so that everything
        // below works the same for both.
        const AnyItem price = gold ? AnyItem(ECurrency::Gold, GoldPrice(*(*offer)->To)) : *(*offer)->To;
        if (!TryPay(who, owner, price))
            return Failure{"the player has not enough for this"};
        // The owner is not charged here: he paid for these goods when he made the offer.
        Give(who, *(*offer)->From);
        auto& taken = owner.Me.ListExchangesRemove;
        Close(offers, offer, taken, who);
        // When a fourth taken offer is added, the oldest goes, so the latest 3 are kept.
        if (taken.size() > TakenKept)
            taken.erase(taken.begin());
        owner.Me.ListExchanges = offers;
        return std::nullopt;
    }

    Refusal TakeOfSpaceport(SocialActor& who, EBiom biom, const SocialExchange& wanted)
    {
        if (const auto refusal = CheckAction(who, biom))
            return refusal;
        const auto port = who.Map.GetBuilding(biom);
        // Each open list is paired with its own list of taken offers, so a deal in crystal is not
        // shown among those in gold. Gold is searched first.
        for (auto [open, taken] : {std::pair(&port->ListExchangesGold, &port->ListExchangesGoldRemove),
                                   std::pair(&port->ListExchangesCrystal, &port->ListExchangesCrystalRemove)})
            if (const auto offer = FindInSlot(*open, wanted); offer != open->end())
            {
                // The price goes to no other player; the port keeps it.
                if (!who.TryPay(*(*offer)->To))
                    return Failure{"the player has not enough for this"};
                Give(who, *(*offer)->From);
                Close(*open, offer, *taken, who);
                who.SpendAction();
                return std::nullopt;
            }
        return Failure{"there is no such offer any more"};
    }

    Refusal TakeOfTower(SocialActor& who, EBiom biom, const SocialExchange& wanted)
    {
        if (const auto refusal = CheckAction(who, biom))
            return refusal;
        const auto tower = who.Map.GetBuilding(biom);
        // Other buildings hold offers too, but those have to be taken through TakeOfSpaceport.
        if (!IsTower(tower->building->TypeBuilding))
            return Failure{"there is no tower in this biome"};
        auto& open = tower->ListExchangesGold;
        const auto offer = FindInSlot(open, wanted);
        if (offer == open.end())
            return Failure{"there is no such offer any more"};
        if (!who.TryPay(*(*offer)->To))
            return Failure{"the player has not enough for this"};
        Give(who, *(*offer)->From);
        // Every piece bought from the tower adds 10 to its strength, so 2 pieces add 20. The count
        // is read from the offer, so this must come before Close.
        tower->StrenghtUpTower(StrengthOfBonus * (*offer)->From->Count);
        Close(open, offer, tower->ListExchangesGoldRemove, who);
        // After the strength has changed, so that the tower is judged by its new state at once and
        // not only in the next round.
        tower->Check(who.Map);
        who.SpendAction();
        return std::nullopt;
    }

    Refusal AddReward(SocialActor& who, const RewardCommand& command)
    {
        const auto place = who.Map.GetMineOrLair(command.idBuilding);
        // An unknown place gives no pack, so the next line reads the biome only of a place that
        // exists.
        const auto pack = !place ? nullptr : command.CleanOrIgnore ? place->PackForClean : place->PackForIgnore;
        if (!pack || !who.IsExplored(place->IdBiom))
            return Failure{"there is no such place"};
        // Equal bonuses are put together first. A player who holds 3 and names 2 twice would pass
        // for each entry alone, but not for the sum of 4.
        const auto items = AnyItem::GroupItems(command.ListItems);
        const auto kinds = BonusList::UniBonuses();
        // All items are checked before the first is paid, so one wrong item does not cost the
        // player the others.
        for (const auto& item : items)
            if (item.Type != EVictoryPrizeType::Bonus || std::ranges::find(kinds, item.GetBonus()) == kinds.end() ||
                !who.Holds(item))
                return Failure{"the player has no such bonuses"};
        // An empty list passes the loop above without a refusal, so it needs a check of its own.
        if (items.empty())
            return Failure{"there is nothing to add"};
        for (const auto& item : items)
        {
            who.TryPay(item);
            // Kept under the player's id, so that ReturnReward can give it back to him if nobody
            // gets the reward.
            pack->AddItems(who.Me.Id, {item.GetBonus(), item.Count});
        }
        return std::nullopt;
    }
}
