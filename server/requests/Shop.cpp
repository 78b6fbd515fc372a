// Buying: the shop, the market, features, currencies and bonuses.

#include "common/equipment/BaseArmor.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/player/Player.h"
#include "common/player/PlayerParams.h"
#include "common/player/Times.h"
#include "common/player/bonuses/BonusData.h"
#include "common/player/bonuses/BonusType.h"
#include "common/player/bonuses/Loyalists.h"
#include "common/player/bonuses/PlayerActiveBonus.h"
#include "common/player/bonuses/PlayerBonusBuildingsData.h"
#include "common/player/goods/ECurrencySource.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/player/heroes/PlayerArchetype.h"
#include "common/player/shop/Auction.h"
#include "common/player/shop/PremiumShop.h"
#include "common/player/shop/ShopDeal.h"
#include "common/protocol/requests/BuyBonusCommand.h"
#include "common/protocol/requests/InventoryItemCommand.h"
#include "common/protocol/requests/UseBonusRequest.h"
#include "common/quests/dialogs/EReplica.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/holding/TerraPlayer.h"
#include "server/RequestTable.h"
#include "server/base/Base.h"
#include "server/craft/Craft.h"
#include "server/maps/Claims.h"
#include "server/maps/Deeds.h"
#include "server/operations/Operations.h"
#include "server/quests/Quests.h"
#include "server/requests/Answers.h"
#include "server/requests/Gifts.h"
#include "server/requests/Packs.h"
#include "server/social/SocialPlace.h"

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        // The order of the casts decides: whatever is neither a weapon nor armour counts as a
        // module.
        EAchivement FindersHonour(const BaseEquipment& found)
        {
            return dynamic_cast<const BaseWeapon*>(&found)  ? EAchivement::FindWeapon
                   : dynamic_cast<const BaseArmor*>(&found) ? EAchivement::FindArmor
                                                            : EAchivement::FindModules;
        }

        // Money that he exchanges is no purchase; keys are one.
        void CountBought(Request& request, const std::vector<AnyItem>& goods)
        {
            int pieces = 0;
            // An entry with a count of zero still counts as one piece. Three bonuses, one such
            // entry and 500 of a currency other than keys make 3 + 1 + 0 = 4.
            for (const auto& item : goods)
                if (item.Type != EVictoryPrizeType::Currency || item.GetCurrency() == ECurrency::Keys)
                    pieces += std::max(item.Count, 1);
            // CountDeed sends an event even for an addition of zero, so a mere exchange of money
            // must stop here.
            if (pieces > 0)
                CountDeed(request, request.Me(), EAchivement::BuyItems, pieces);
        }

        // He gets as many loyalists as he can ever use, and signal flares of the same price for the others.
        void LimitLoyalists(const Player& player, std::vector<AnyItem>& items)
        {
            constexpr int flares = 5;

            // The room is shared by all entries of the list and shrinks as they are gone through;
            // two entries cannot both fill the same places.
            int room = Loyalists::GetRoom(player.Bonuses);
            // The number of entries is taken before the loop because flares are appended to the
            // same list. The new ones need no visit, and entries are reached by index because
            // push_back may move them.
            for (size_t i = 0, count = items.size(); i < count; ++i)
            {
                if (items[i].Type != EVictoryPrizeType::Bonus || items[i].GetBonus() != EBonus::PLoyalistsForce)
                    continue;
                // With room for two and an entry of five, two are kept and three are left over:
                // the entry goes down to 2, and 3 * 5 = 15 flares are appended. A further entry
                // then finds no room and becomes flares altogether.
                const int kept = std::min(room, items[i].Count), rest = items[i].Count - kept;
                room -= kept;
                if (rest < 1)
                    continue;
                const AnyItem others(EBonus::UskorCitizen, rest * flares);
                items[i].Count = kept;
                // An entry of which nothing is kept is overwritten, so that no loyalists with a
                // count of zero stay in the list.
                if (kept == 0)
                    items[i] = others;
                else
                    items.push_back(others);
            }
        }

        // The common path of the shop: a deal that could not be made gives its error, otherwise it
        // is paid, counted and handed over. Receive sends the currencies after the payment, so
        // callers need not do so for the price.
        Outcome Buy(Request& request, Result<ShopDeal> deal)
        {
            if (!deal)
                return Failed(deal.Error());
            deal->Pay(request.Params());
            // What costs nothing is no purchase and does not bring the player nearer to the
            // achievement.
            if (deal->Cost.Ammount > 0)
                CountBought(request, deal->Goods);
            return Receive(request, deal->Goods, ECurrencySource::Shop);
        }

        void WidenLimits(Request& request)
        {
            // The capsule type passed is the one he already has, so the call is made not to change
            // it but for what SetCapsule derives from it. Currencies are sent once more, because
            // those sent by Receive are older than this step.
            request.Player().SetCapsule(request.Player().CapsuleType);
            SendCurrencies(request);
            // Only a player on a map can have a landing to update, so TerraPlayer is tested before
            // his buildings are asked for.
            if (const auto owner = request.Params(); owner.TerraPlayer && owner.GetBuildings()->Landing)
                UpdateHolding(request, *owner.GetBuildings()->Landing);
        }

        Outcome UseShop(Request& request, EShopItem item)
        {
            // Award points have a path of their own and never become a ShopDeal, so none of the
            // events below are sent from here for them.
            if (item == EShopItem::AwardPoints)
                return BuyAwardPoints(request);
            const auto outcome = Buy(request, ShopDeal::For(request.Params(), item));
            if (!outcome.IsDone())
                return outcome;
            // Receive has already sent the events for the goods themselves. This adds what it does
            // not know of: the limits of the inventory for the two kinds of space, the features
            // for every other item.
            if (item == EShopItem::InventorySpace || item == EShopItem::AuctionSpace)
                request.Send(EventCode::InventoryParams, request.Me().Inventory->Params);
            else
                request.Send(EventCode::PlayerFeatures, request.Player().Features);
            if (item == EShopItem::StarterPack)
                WidenLimits(request);
            if (item == EShopItem::ArchiPack)
                request.Send(EventCode::PremiumShop, *request.Player().PremiumShop);
            return Done;
        }

        Outcome BuyCurrency(Request& request, const CurrencyAmmout& wanted)
        {
            return Buy(request, ShopDeal::For(request.Params(), wanted, request.By().Place.Screen));
        }

        // Anybody may spend. What a player credits himself with is a claim.
        Outcome ChangeCurrency(Request& request, int change, ECurrency currency)
        {
            if (currency == ECurrency::None)
                return Invalid("this is no currency");
            // The sign chooses the way. A change of 50 has to pass as a claim; one of -30 is a
            // payment of 30, made by TryBuy and only then noted by Craft. Zero takes the way of a
            // payment.
            if (change > 0)
            {
                if (const auto claim = Claims::Money(request, currency, change); !claim.IsDone())
                    return claim;
            }
            else if (!request.Player().TryBuy(currency, -change))
                return TooDear;
            else
                Craft::NotePayment(request, currency, -change);
            SendCurrencies(request);
            return Done;
        }

        // What the client says about amount and price is not asked for.
        Outcome BuyFeature(Request& request, EShopItem feature)
        {
            // UseShop sells the starter pack, and there it is followed by WidenLimits, which this
            // path does not call.
            if (feature == EShopItem::StarterPack)
                return Invalid("the shop sells this");
            switch (request.Player().TryBuyFeature(feature))
            {
            case EBuyResult::Ok: break;
            case EBuyResult::NotEnoughtCrystals: return TooDear;
            default: return Failed("there is no more of this");
            }
            request.Send(EventCode::PlayerFeatures, request.Player().Features);
            SendCurrencies(request);
            return Done;
        }

        // Each market has offers of its own.
        Market OpenMarket(Request& request)
        {
            auto market = request.In().Market.Open(request.In().Profiles.Count());
            // The ledger remembers the date of the last market the player saw. When it differs,
            // his marks of used offers belong to an older market and would block offers that
            // merely have the same index, so they are cleared and the client is told.
            if (request.Me().Ledger.Read().Market != market.Date)
            {
                request.Me().Ledger->Market = market.Date;
                request.Player().BuildingsData->MarketUsed.clear();
                request.Send(EventCode::BuildingsData, *request.ReadPlayer().BuildingsData);
            }
            return market;
        }

        Outcome BuyAtMarket(Request& request, int index)
        {
            auto& player = request.Player();
            // This must come before IsMarketUsed is asked, since opening may clear the marks. The
            // market is held by value, so changes to it last only once it is saved below.
            auto market = OpenMarket(request);
            // The offer is found by its Index member, not by its position in the list.
            const auto offer = std::ranges::find(market.Items, index, &MarketItem::Index);
            if (offer == market.Items.end() || offer->Count < 1 || player.BuildingsData->IsMarketUsed(index))
                return Failed("this is not for sale");
            // The price is taken last of all the tests, so an offer that is gone, sold out or
            // already used costs nothing.
            if (!player.TryBuy(offer->GetMarketCost()))
                return TooDear;
            // The count is shared by all players, while the mark is the player's own: he gets one
            // piece of an offer per market unless ReopenOffer takes the mark away.
            --offer->Count;
            player.BuildingsData->OnMarketUsed(*offer);
            request.In().Market.Save(market);
            const auto weapon = offer->InitMarketItem();
            request.Me().Inventory->TryAddToInventory(weapon, true);
            request.Send(EventCode::UpdateInventoryItem, InventoryItemCommand{EItemCommand::Add, weapon});
            request.Send(EventCode::BuildingsData, *player.BuildingsData);
            request.Send(EventCode::Market, market);
            // This purchase goes through neither Buy nor Receive, so the deed, the history and the
            // currencies are seen to here.
            CountDeed(request, request.Me(), EAchivement::BuyItems);
            AddHistory(request, EHistory::ItemAdd);
            SendCurrencies(request);
            return Done;
        }

        // Buildings have prices that depend on the map.
        bool IsOfTheMap(const BonusType& type)
        {
            return type.Group == EBonusGroup::Build || type.Group == EBonusGroup::Super;
        }

        Outcome BuyBonus(Request& request, const BuyBonusCommand& command)
        {
            const auto& type = BonusData::Type(command.Bonus);
            // The price asked about is the one he wants to pay with. A bonus that costs money but
            // belongs to no collection cannot be bought by collection.
            const bool hasPrice = command.ByCollection ? type.Collection != ECollection::None
                                                       : type.Currency != ECurrency::None && type.Summ > 0;
            // The type found is compared with the one asked for, so a lookup that comes back with
            // another type is refused as not for sale.
            if (type.Bonus != command.Bonus || type.InShop == EShopShow::No || !hasPrice)
                return Invalid("this is not for sale");
            const auto buyer = request.ReadParams();
            // The price by collection is reckoned from the player on the map. This test is what
            // allows TerraPlayer to be used below without another.
            if (!buyer.TerraPlayer && (command.ByCollection || IsOfTheMap(type)))
                return Failed("this can be bought on a map only");

            auto& player = request.Player();
            // LimitLoyalists would turn such a piece into flares, but this purchase does not pass
            // through Receive, so it is refused before anything is paid.
            if (type.Bonus == EBonus::PLoyalistsForce && Loyalists::GetRoom(player.Bonuses) < 1)
                return Failed("he could never use it");
            const auto* held = player.Bonuses.GetBonus(type.Bonus); // without one a building costs what unlocks it
            if (command.ByCollection)
            {
                // What he holds goes into the price: nothing held counts as 0 pieces. If the price
                // is four pieces and he has three, the answer is TooDear and nothing is taken.
                const int pieces = type.GetCollectionCost(*buyer.TerraPlayer, held ? held->Count : 0);
                if (player.Collections.GetCollectionCount(type.Collection) < pieces)
                    return TooDear;
                player.Collections.AddCollection(type.Collection, -pieces, true);
                request.Send(EventCode::Collections, player.Collections);
            }
            else if (!player.TryBuy(type.Currency, type.GetGoldCost(buyer, held)))
                return TooDear;
            else
                CountBought(request, {{type.Bonus, 1}});
            // One piece is added whichever way it was paid for, and only this bonus is sent, not
            // the whole list. Only the way by money counts as a purchase for the achievement.
            request.Send(EventCode::Bonus, player.Bonuses.Add(command.Bonus, 1));
            SendCurrencies(request);
            return Done;
        }

        Outcome ReopenOffer(Request& request, int index)
        {
            auto& player = request.Player();
            // The erasing also tells whether there was a mark at all, so no accelerator is spent
            // on an offer that is still open.
            if (std::erase(player.BuildingsData->MarketUsed, index) == 0)
                return Failed("this offer is open");
            if (!SpendBonus(request, EBonus::D2RecruitmentAccelerator))
                return Failed("the player has none");
            request.Send(EventCode::BuildingsData, *player.BuildingsData);
            return Done;
        }

        // Those that strengthen the player for a while; the others do something on the map.
        Outcome UseBonus(Request& request, const UseBonusRequest& use)
        {
            constexpr int seconds = 3600; // before what the hero may add

            // The helpers are asked in turn. An empty answer means that the bonus is not their
            // concern; the first real one, even a failure, ends the search. A new kind of bonus
            // has to be caught before the general rule at the end, which refuses or activates
            // whatever is left.
            if (Craft::IsUsedOnABoard(use.Bonus))
                return Craft::UseBonus(request, use.Bonus);
            if (const auto used = UseBaseBonus(request, use.Bonus, use.Dop))
                return *used;
            if (const auto used = Quests::UseQuestBonus(request, use.Bonus, use.Dop))
                return *used;
            if (const auto used = UsePartyBonus(request, use))
                return *used;
            if (IsAbility(use.Bonus))
                return UseFieldBonus(request, use);
            if (use.Bonus == EBonus::PLootDelay)
                return ReserveBox(request);
            if (use.Bonus == EBonus::PArtefact)
                return TakeArtefact(request, use.Dop);
            // What Dop means depends on the bonus; here it is the index of the market offer to
            // reopen.
            if (use.Bonus == EBonus::D2RecruitmentAccelerator)
                return ReopenOffer(request, use.Dop);
            if (const auto opened = OpenPack(request, use.Bonus))
                return *opened;
            if (const auto used = UseGift(request, use.Bonus))
                return *used;
            const auto& type = BonusData::Type(use.Bonus);
            // These two are let through although their group is not Usil. The other conditions
            // still hold for them.
            const bool holdsDay = use.Bonus == EBonus::B16Daylight || use.Bonus == EBonus::B19CoverOfNight;
            if (type.Bonus != use.Bonus || (type.Group != EBonusGroup::Usil && !holdsDay) || !type.Real ||
                type.InShop != EShopShow::Button)
                return Failed("this can be used on a map only");
            // The bonus is spent only when it is certain that it can be activated here.
            if (!SpendBonus(request, use.Bonus))
                return Failed("the player has none");
            const auto& active = request.Player().Bonuses.Activate(use.Bonus, request.Me().CurrentHero(), seconds);
            // The lots are advertised after the activation, so that the params from which the end
            // is reckoned are taken when the bonus is already active.
            if (use.Bonus == EBonus::PAuctionAdvertising)
                request.In().Lots.Advertise(request.Me().Id(), Auction::GetAdvertisedUntil(request.Params()));
            request.Send(EventCode::ActiveBonus, active);
            return Done;
        }
    }

    // Hands goods over, whatever their source. Each is first passed through OpenAtOnce, then
    // loyalists beyond the limit become flares, then all are added, and only after that are deeds
    // counted and events sent. The later steps look at the converted list, not at what was
    // offered.
    Outcome Receive(Request& request, const std::vector<AnyItem>& offered, ECurrencySource source)
    {
        auto params = request.Me().Params();
        std::vector<AnyItem> items;
        std::ranges::transform(offered, std::back_inserter(items), &OpenAtOnce);
        LimitLoyalists(request.ReadPlayer(), items);
        for (const auto& item : items)
            if (!params.AddItem(item, source))
                return Failed("there is nowhere to put " + item.ToString());
        for (const auto& item : items)
            if (item.Type == EVictoryPrizeType::Equipment)
                AddHistory(request, EHistory::ItemAdd);
        // Only loot is an honour for the finder; equipment that was bought or given gets its line
        // in the history and no more.
        if (source == ECurrencySource::Loot)
            for (const auto& item : items)
                if (item.Type == EVictoryPrizeType::Equipment && item.Item)
                {
                    CountDeed(request, request.Me(), FindersHonour(*item.Item));
                    if (item.Item->Rarety == ERarety::Legend)
                        TellDeed(request, EChatReplica::LegendItem);
                }
        // Events go out once per kind, however many items of it there are, because each carries
        // the whole state and not the single item.
        const auto has = [&](EVictoryPrizeType type)
        { return std::ranges::find(items, type, &AnyItem::Type) != items.end(); };
        // Currencies are sent in every case, even if no money was among the goods. Buy relies on
        // this to show the price that was paid.
        SendCurrencies(request);
        if (has(EVictoryPrizeType::Bonus))
            request.Send(EventCode::Bonuses, request.Player().Bonuses);
        if (has(EVictoryPrizeType::Collection))
            request.Send(EventCode::Collections, request.Player().Collections);
        if (has(EVictoryPrizeType::Equipment) || has(EVictoryPrizeType::Element))
            SendInventory(request);
        // Unlocks, buildings and mobs all show in the same part of the player, so one event serves
        // the three.
        if (has(EVictoryPrizeType::Unlock) || has(EVictoryPrizeType::Building) || has(EVictoryPrizeType::Mob))
            request.Send(EventCode::Unlocks, request.Player().Unlock);
        if (has(EVictoryPrizeType::Mob) && params.TerraPlayer)
        {
            int allies = 0;
            // Only mobs that are found among the allies on this map count, and by their number: 3
            // of one that is there and 2 of one that is not give 3.
            for (const auto& item : items)
                if (item.Type == EVictoryPrizeType::Mob && params.TerraPlayer->Allies.GetAlly(item.GetMob()))
                    allies += item.Count;
            TellNewAllies(request, allies);
        }
        return Done;
    }

    void SendCurrencies(Request& request)
    {
        request.Send(EventCode::Currency, request.Player().Currencies);
    }

    Outcome SendMarket(Request& request)
    {
        // Opening comes before sending, so a player who meets a new market gets his cleared marks
        // first and then the offers.
        request.Send(EventCode::Market, OpenMarket(request));
        return Done;
    }

    Outcome SendDayOffer(Request& request)
    {
        auto& player = request.Player();
        if (!player.PremiumShop)
            player.PremiumShop = MakeRef<PremiumShop>();
        // Until Next has passed, the same offer is sent again, however often he asks.
        if (player.PremiumShop->Next < Times::Now)
        {
            const auto archetype = ArchetypeOf(player);
            player.PremiumShop->TryGenerateItems(player, &archetype);
            // The limit is applied to the offer too, so the player is not shown loyalists that
            // would turn into flares. Receive applies it again, since his room may have changed by
            // the time he buys.
            LimitLoyalists(player, player.PremiumShop->Items);
        }
        request.Send(EventCode::PremiumShop, *player.PremiumShop);
        return Done;
    }

    void AddShopRequests(RequestTable& table)
    {
        using Code = OperationCode;
        using Key = EParameterCode;
        table.Add<Key::Item>(Code::UseShop, EAsker::Player, &UseShop);
        table.Payload(Code::BuyCurrency, EAsker::Player, &BuyCurrency);
        // The keys stand in the order of the handler's parameters: first the value, then the
        // currency.
        table.Add<Key::CurrencyValue, Key::CurrencyType>(Code::ChangeCurrency, EAsker::Player, &ChangeCurrency);
        table.Add<Key::PlayerFeature>(Code::PlayerFeature, EAsker::Player, &BuyFeature);
        table.Id(Code::MarketBuy, EAsker::Player, &BuyAtMarket);
        table.Payload(Code::BuyBonus, EAsker::Player, &BuyBonus);
        table.Payload(Code::UseBonus, EAsker::Player, &UseBonus);
    }
}
