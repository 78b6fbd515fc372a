/*
 * Checks the shop from the side of the client: money, packs, gifts, exchanges, the market, the
 * offer of the day, boxes and worn equipment. A purchase has to take the exact price, deliver what
 * was offered and be refused when it is repeated too soon or cannot be paid. The tests put the
 * profile into a known state with Arrange or Give, send the request, and compare the profile or
 * the last event with the amounts from before. Ann stands for an ordinary player and boss for a
 * developer, who may simply claim money.
 */
#include "common/equipment/CharacterEquipment.h"
#include "common/equipment/EEquipmentPlace.h"
#include "common/equipment/combat/CombatProfile.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/player/bonuses/BonusData.h"
#include "common/player/bonuses/BonusType.h"
#include "common/player/bonuses/EBonus.h"
#include "common/player/bonuses/PlayerBonusBuildingsData.h"
#include "common/player/craft/PlayerCraft.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/player/rewards/Lootbox.h"
#include "common/player/shop/EShopItem.h"
#include "common/player/shop/Market.h"
#include "common/player/shop/PremiumShop.h"
#include "common/player/shop/StarterPack.h"
#include "common/protocol/EServerCommand.h"
#include "common/protocol/requests/BuyBonusCommand.h"
#include "common/protocol/requests/UseBonusRequest.h"
#include "common/protocol/results/ListContainer.h"
#include "common/protocol/results/PlayerContainer.h"
#include "common/terra/TerraTrigger.h"
#include "common/terra/holding/TerraPlayer.h"
#include "server/ServerTest.h"

namespace Trelvane::Server
{
    class ShopTest : public ServerTest
    {
    protected:
        // The sign decides what is asked for: a negative change spends money the player has, a
        // positive one claims money, which only some accounts may do.
        EErrorCode Change(TestClient& client, int change, ECurrency currency)
        {
            return Ask(client, OperationCode::ChangeCurrency,
                       {{Key::CurrencyValue, change}, {Key::CurrencyType, ToNumber(currency)}});
        }

        EErrorCode Buy(TestClient& client, EShopItem item)
        {
            return Ask(client, OperationCode::UseShop, {{Key::Item, ToNumber(item)}});
        }
    };

    TEST_F(ShopTest, MoneyComesOnlyForWhatWasPaid)
    {
        auto& boss = Play("boss"); // a developer, who gets what he asks for
        EXPECT_EQ(Change(boss, 500, ECurrency::Crystal), EErrorCode::Ok);

        auto& ann = Play("Ann");
        const int crystals = Money(ann, ECurrency::Crystal), gold = Money(ann, ECurrency::Gold);
        EXPECT_EQ(Change(ann, 5000, ECurrency::Gold), EErrorCode::OperationDenied);
        // One crystal more than she owns: with 10 of them this asks to spend 11, and the balance
        // would fall below zero.
        EXPECT_EQ(Change(ann, -crystals - 1, ECurrency::Crystal), EErrorCode::OperationFailed);
        EXPECT_EQ(Command(ann, EServerCommand::ClearInventory), EErrorCode::OperationDenied);
        // A negative amount must not turn the exchange around and pay her for selling gold.
        EXPECT_EQ(AskWith(ann, OperationCode::BuyCurrency, CurrencyAmmout{ECurrency::Gold, -5}),
                  EErrorCode::OperationFailed);
        EXPECT_EQ(Money(ann, ECurrency::Gold), gold);

        // Spending earns nothing.
        Give(ann, ECurrency::Crystal, 99);
        // Brings the crystals back to the amount at the start. Having just paid does not entitle
        // her to claim gold in the next request.
        EXPECT_EQ(Change(ann, -99, ECurrency::Crystal), EErrorCode::Ok);
        EXPECT_EQ(Change(ann, 5000, ECurrency::Gold), EErrorCode::OperationDenied);
        EXPECT_EQ(Money(ann, ECurrency::Crystal), crystals);
    }

    TEST_F(ShopTest, TheStarterPackWidensTheLimitsForItsDays)
    {
        auto& ann = PlayOnMap("Ann");
        // Looks the player up again on each call, so that the limits are read as they stand after
        // the latest request.
        const auto holding = [&] { return MapOf(ann)->GetPlayer(ProfileOf(ann)._id); };
        const int drones = holding()->Drons.Limit, lives = ProfileOf(ann).Currencies.MaxLifes;
        Give(ann, ECurrency::Crystal, 100);
        EXPECT_EQ(Buy(ann, EShopItem::StarterPack), EErrorCode::Ok);
        EXPECT_EQ(holding()->Drons.Limit, drones + 15);
        EXPECT_EQ(ProfileOf(ann).Currencies.MaxLifes, lives + 2);
        EXPECT_EQ(Buy(ann, EShopItem::StarterPack), EErrorCode::OperationFailed);
        // The term of the pack is measured by this count of days, so the test moves the count on
        // and leaves the clock alone.
        Arrange(ann, [](Profile& profile) { profile.Player->Rating.Days.Value += StarterPack::Days; });
        EXPECT_EQ(Buy(ann, EShopItem::StarterPack), EErrorCode::Ok);
        // The first pack has run out, so its 15 drones are gone and the new pack brings them
        // again. The total is the old limit plus 15, not plus 30.
        EXPECT_EQ(holding()->Drons.Limit, drones + 15) << "not twice";
    }

    TEST_F(ShopTest, EachKitTakesMorePiecesOfItsCollection)
    {
        auto& ann = PlayOnMap("Ann");
        const auto& type = BonusData::Type(EBonus::SFabrika);
        const auto buy = [&](EBonus bonus)
        { return AskWith(ann, OperationCode::BuyBonus, BuyBonusCommand{bonus, true}); };
        // Four pieces pay for two kits: the first takes 1, the second 2, and the 1 left over is
        // too little for a third.
        Arrange(ann, [&](Profile& profile) { profile.Player->Collections.AddCollection(type.Collection, 4, true); });
        EXPECT_EQ(buy(EBonus::HealBox), EErrorCode::OperationInvalid) << "it has no collection";
        EXPECT_EQ(buy(type.Bonus), EErrorCode::Ok);
        EXPECT_EQ(buy(type.Bonus), EErrorCode::Ok);
        EXPECT_EQ(buy(type.Bonus), EErrorCode::OperationFailed);
        EXPECT_EQ(ProfileOf(ann).Bonuses.Count(type.Bonus), 2);
        EXPECT_EQ(ProfileOf(ann).Collections.GetCollectionCount(type.Collection), 1);
    }

    TEST_F(ShopTest, EveryPackIsOpenedOnceAndLeavesSomething)
    {
        using enum EBonus;
        auto& ann = Play("Ann");
        // Adds up whatever a pack may leave behind: pieces, elements, bonuses and the room for
        // items. The units are mixed, but only growth matters, so one measure serves all the
        // packs.
        const auto belongings = [&]
        {
            const auto inventory = InventoryOf(ann);
            int count = inventory.CountItems() + inventory.Params.MaxInventoryItems + inventory.Params.MaxAuctionItems +
                        static_cast<int>(inventory.Elements.size());
            // The profile is held in a variable of the loop, so the list of bonuses stays valid
            // while it is walked through.
            for (const auto player = ProfileOf(ann); const auto& bonus : player.Bonuses.Bonuses)
                count += bonus.Count;
            return count;
        };
        Arrange(ann, [](Profile& profile) { profile.Inventory->Clear(); });
        for (const auto pack : {PackD1, PackD2, PackD3, PackD4, PackElement, PackWeapon, PackArmor, PInventoryExpansion,
                                PAuctionExpansion})
        {
            SCOPED_TRACE(NameOf(pack));
            // Measured before the pack is added. The pack is itself a bonus and would otherwise be
            // counted here, hiding part of what it brings.
            const int before = belongings();
            Arrange(ann, [&](Profile& profile) { profile.Player->Bonuses.Add(pack, 1); });
            EXPECT_EQ(AskWith(ann, OperationCode::UseBonus, UseBonusRequest{pack, 0}), EErrorCode::Ok);
            // The second use fails because the pack is used up, so the sum below no longer
            // contains it.
            EXPECT_EQ(AskWith(ann, OperationCode::UseBonus, UseBonusRequest{pack, 0}), EErrorCode::OperationFailed);
            EXPECT_GT(belongings(), before);
        }
    }

    TEST_F(ShopTest, EveryGiftDoesItsWorkAndIsGone)
    {
        using enum EBonus;
        auto& ann = PlayOnMap("Ann");
        const auto hero = [&] { return ProfileOf(ann).GetCurrentCharacter(); };
        const auto use = [&](EBonus gift) { return AskWith(ann, OperationCode::UseBonus, UseBonusRequest{gift, 0}); };
        const TerraPos looted(1, 0, 1);
        // Two of the gifts need something to work on: a craft timer that is still running, and a
        // trigger on her land that is switched off.
        Arrange(ann,
                [&](Profile& profile)
                {
                    profile.Player->Craft->ArmorTimer = Times::After(1000);
                    auto& cells = profile.Map->EditCells();
                    const auto home = cells.Map.GetTerras(profile.Id()).front();
                    // With the old triggers gone, a trigger in the Danger stage can only come from
                    // the gift.
                    home->Triggers.clear();
                    home->CreateTrigger(ETerraTrigger::Tank, looted)->Stage = ETriggerStage::Off;
                });
        // Pairs a gift with a number that has to be greater after its use.
        struct Row
        {
            EBonus Gift;
            std::function<int()> Measure;
        };
        // The craft timer is negated because opening the craft lowers it: from -(now + 1000) the
        // value rises, and the same comparison fits every row.
        const Row rows[] = {
            {PSecretKnowledge, [&] { return hero()->GetTotalExperience(); }},
            {PAddNavik, [&] { return hero()->Levelup.LevelPoints; }},
            {POpenCraft, [&] { return -ProfileOf(ann).Craft->ArmorTimer; }},
            {B04LandUpdateSphere,
             [&]
             {
                 // The gift may wake the old trigger or put a new one in its place; it is enough
                 // that one is in the Danger stage.
                 const auto triggers = MapOf(ann)->Map.GetTerras(ProfileOf(ann)._id).front()->Triggers;
                 return std::ranges::count(triggers, ETriggerStage::Danger, &TerraTrigger::Stage) > 0 ? 1 : 0;
             }},
            {Crystals3, [&] { return static_cast<int>(ProfileOf(ann).Bonuses.BonusDop.size()); }},
        };
        for (const auto& [gift, measure] : rows)
        {
            SCOPED_TRACE(NameOf(gift));
            const int before = measure();
            // Tried without owning the gift first, so the success that follows is known to depend
            // on the one added.
            EXPECT_EQ(use(gift), EErrorCode::OperationFailed) << "she has none";
            Arrange(ann, [&](Profile& profile) { profile.Player->Bonuses.Add(gift, 1); });
            EXPECT_EQ(use(gift), EErrorCode::Ok);
            EXPECT_GT(measure(), before);
            EXPECT_EQ(ProfileOf(ann).Bonuses.Count(gift), 0);
        }
        Arrange(ann, [](Profile& profile) { profile.Player->Bonuses.Add(POpenCraft, 1); });
        EXPECT_EQ(use(POpenCraft), EErrorCode::OperationFailed) << "nobody rests";
        // A gift with nothing to do is refused and must stay with the player.
        EXPECT_EQ(ProfileOf(ann).Bonuses.Count(POpenCraft), 1);
    }

    TEST_F(ShopTest, ADoubleStartIsSpentOnTheNextLanding)
    {
        const auto citizens = [&](TestClient& client)
        { return MapOf(client)->GetPlayer(ProfileOf(client)._id)->Counters.Citizens; };
        auto& ann = Play("Ann");
        // Ann enters with Play and not PlayOnMap, because the bonus has to be in her profile
        // before she lands.
        Arrange(ann,
                [](Profile& profile)
                {
                    profile.Player->Bonuses.Add(EBonus::PStartrPackX2, 1);
                    profile.Player->Bonuses.Add(EBonus::B06Jetpack, 30);
                });
        EXPECT_EQ(AskWith(ann, OperationCode::GetTerra, GetTerraCommand{ProfileOf(ann).CurrentTerra}), EErrorCode::Ok);
        auto& orm = PlayOnMap("Orm");
        // Orm lands without the bonus and gives the plain amounts to compare with, so no starting
        // numbers have to be written down here.
        EXPECT_EQ(citizens(ann), 2 * citizens(orm));
        EXPECT_EQ(ProfileOf(ann).Bonuses.Count(EBonus::HealBox), 2 * ProfileOf(orm).Bonuses.Count(EBonus::HealBox));
        EXPECT_EQ(ProfileOf(ann).Bonuses.Count(EBonus::B06Jetpack), 30) << "only what the landing brings is doubled";
        EXPECT_EQ(ProfileOf(ann).Bonuses.Count(EBonus::PStartrPackX2), 0);
    }

    TEST_F(ShopTest, AGiftOfThePyramidStaysAndRests)
    {
        auto& ann = PlayOnMap("Ann");
        const auto call = [&] { return AskWith(ann, OperationCode::UseBonus, UseBonusRequest{EBonus::DroneKing, 0}); };
        EXPECT_EQ(call(), EErrorCode::OperationFailed);
        Arrange(ann, [](Profile& profile) { profile.Player->Bonuses.Add(EBonus::DroneKing, 1); });
        // The pass of 3601 seconds after each round lies just beyond the hour of rest. DroneKing
        // was added only once, so the success in the second round shows that use does not consume
        // it.
        for (int day = 0; day < 2; ++day, Pass(3601))
        {
            EXPECT_EQ(call(), EErrorCode::Ok);
            EXPECT_EQ(call(), EErrorCode::OperationFailed) << "it rests for an hour";
        }
    }

    TEST_F(ShopTest, AnAcceleratorOpensAUsedOfferOfTheMarketAgain)
    {
        constexpr auto Accelerator = EBonus::D2RecruitmentAccelerator;
        auto& ann = Play("Ann");
        const auto reopen = [&](int index)
        { return AskWith(ann, OperationCode::UseBonus, UseBonusRequest{Accelerator, index}); };
        // The numbers in MarketUsed are the indexes of offers already taken; a single accelerator
        // is there to open one of them.
        Arrange(ann,
                [](Profile& profile)
                {
                    profile.Player->BuildingsData->MarketUsed = {1, 2};
                    profile.Player->Bonuses.Add(Accelerator, 1);
                });
        // Offer 0 has not been used, so there is nothing to open. The accelerator is not lost by
        // this, as the next request needs it.
        EXPECT_EQ(reopen(0), EErrorCode::OperationFailed);
        EXPECT_EQ(reopen(2), EErrorCode::Ok);
        // Offer 1 is still used, but the only accelerator went to offer 2.
        EXPECT_EQ(reopen(1), EErrorCode::OperationFailed);
        EXPECT_EQ(ProfileOf(ann).BuildingsData->MarketUsed, std::vector{1});
    }

    TEST_F(ShopTest, AnExchangeIsOneRequestAtTheServersPrice)
    {
        using enum ECurrency;
        struct Row
        {
            CurrencyAmmout Wanted, Cost;
        };
        // Crystals buy 40 gold each, so 120 cost 3. A single life costs 1000, yet the pack gives 4
        // for 3000. A pack can even be cheaper than a smaller amount: 18 blue drones cost 5
        // crystals each, 90 in all, while 17 are no pack and cost 6 each, 102.
        const Row rows[] = {
            {{Gold, 120}, {Crystal, 3}},      {{Life, 4}, {Gold, 3000}}, // the pack: three and one on top
            {{Life, 2}, {Gold, 2000}},        {{Keys, 10}, {Gold, 5000}},
            {{DronYellow, 6}, {Crystal, 10}}, // each of the packs that a card may show
            {{DronRed, 12}, {Crystal, 40}},   {{DronBlue, 18}, {Crystal, 90}},
            {{DronBlue, 17}, {Crystal, 102}},
        };
        auto& ann = Play("Ann");
        for (const auto& [wanted, cost] : rows)
        {
            SCOPED_TRACE(wanted.ToString());
            // An empty purse makes the price exact: one coin less than the cost must fail, and the
            // last coin must make the same request succeed and leave nothing.
            Arrange(ann, [](Profile& profile) { profile.Player->Currencies = {}; });
            Give(ann, cost.Currency, cost.Ammount - 1);
            EXPECT_EQ(AskWith(ann, OperationCode::BuyCurrency, wanted), EErrorCode::OperationFailed);
            Give(ann, cost.Currency, 1);
            EXPECT_EQ(AskWith(ann, OperationCode::BuyCurrency, wanted), EErrorCode::Ok);
            const auto told = ann.Event<PlayerCurrencies>(EventCode::Currency);
            EXPECT_EQ(told.GetMoney(cost.Currency), 0);
            EXPECT_EQ(told.GetMoney(wanted.Currency), wanted.Ammount);
        }
    }

    TEST_F(ShopTest, EveryOfferDeliversWhatItsCardShows)
    {
        auto& ann = Play("Ann");
        // The sums are the prices of the offers bought below, so the gold ends at 0. The last 150
        // crystals are left over on purpose.
        Give(ann, ECurrency::Gold, 5000 + 15'000 + 3500);
        Give(ann, ECurrency::Crystal, 20 + 40 + 150 + 150);
        EXPECT_EQ(Buy(ann, EShopItem::AllyPack1), EErrorCode::OperationFailed) << "there is no map for them";
        for (const auto item : {EShopItem::KeysPack1, EShopItem::RC2, EShopItem::DronPack1, EShopItem::InventorySpace,
                                EShopItem::AuctionSpace, EShopItem::Lootbox1})
            EXPECT_EQ(Buy(ann, item), EErrorCode::Ok) << NameOf(item);
        // She still has 150 crystals, enough for another box, so the refusal is not for want of
        // money.
        EXPECT_EQ(Buy(ann, EShopItem::Lootbox1), EErrorCode::OperationFailed) << "sold out";

        const auto player = ProfileOf(ann);
        EXPECT_EQ(player.Currencies.Gold, 0);
        EXPECT_EQ(player.Currencies.Crystals, 150);
        EXPECT_EQ(player.Currencies.Keys(), 10);
        EXPECT_EQ(player.Bonuses.Count(EBonus::HealBox), 40);
        EXPECT_EQ(player.Bonuses.Count(EBonus::POpenCraft), 3);
        const auto room = ann.Event<InventoryParams>(EventCode::InventoryParams);
        EXPECT_EQ(room.MaxInventoryItems, 180);
        EXPECT_EQ(room.MaxAuctionItems, 9);

        // An odd day is reached after 26 hours and an even one after 22. A portion must be there
        // after the short step too, so it cannot depend on 24 full hours having passed.
        const auto toNextDay = [](int day) { return Times::Day + (day % 2 == 0 ? -2 : 2) * Times::Hour; };
        // The pack was paid for above, and the same request now fetches its portions: on days 0 to
        // 6 it succeeds once, on days 7 and 8 not at all. Seven portions of 5 make the 35 drones
        // counted at the end.
        for (int day = 0; day < 9; Pass(toNextDay(++day))) // now earlier, now later
        {
            EXPECT_EQ(Buy(ann, EShopItem::DronPack1), day < 7 ? EErrorCode::Ok : EErrorCode::OperationFailed) << day;
            EXPECT_EQ(Buy(ann, EShopItem::DronPack1), EErrorCode::OperationFailed) << "one portion a day";
        }
        EXPECT_EQ(Money(ann, ECurrency::DronRed), 35);
    }

    TEST_F(ShopTest, WhatIsBoughtIsPaidAndStored)
    {
        auto& boss = Play("boss");
        EXPECT_EQ(Ask(boss, OperationCode::UseShop, {{Key::Item, ToNumber(EShopItem::GoldPack5)}}),
                  EErrorCode::OperationFailed)
            << "too dear";
        EXPECT_EQ(Change(boss, 50'000, ECurrency::Crystal), EErrorCode::Ok);
        EXPECT_EQ(Ask(boss, OperationCode::UseShop, {{Key::Item, ToNumber(EShopItem::GoldPack5)}}), EErrorCode::Ok);
        // Taken after the pack of gold was paid for, so that the purchase on the market can be
        // measured alone.
        const auto rich = ProfileOf(boss).Currencies;
        EXPECT_GE(rich.Gold, 150'000);

        EXPECT_EQ(Command(boss, EServerCommand::GetMarket), EErrorCode::Ok);
        const auto market = boss.Event<Market>(EventCode::Market);
        ASSERT_EQ(market.Items.size(), 4u);
        // An offer may be priced in one currency or another, so the balance is compared in the one
        // that this offer names.
        const auto cost = market.Items[0].GetMarketCost();
        EXPECT_EQ(Ask(boss, OperationCode::MarketBuy, {{Key::Id, 0}}), EErrorCode::Ok);
        EXPECT_EQ(Ask(boss, OperationCode::MarketBuy, {{Key::Id, 0}}), EErrorCode::OperationFailed) << "one each";
        EXPECT_EQ(Money(boss, cost.Currency), rich.GetMoney(cost.Currency) - cost.Ammount);
        EXPECT_EQ(Ask(boss, OperationCode::GetInventory), EErrorCode::Ok);
        EXPECT_EQ(
            boss.Event<PlayerInventory>(EventCode::UpdateInventory, EParameterCode::InventoryData).Equipments.size(),
            1u);

        EXPECT_EQ(AskWith(boss, OperationCode::BuyBonus, BuyBonusCommand(EBonus::ProgressExp, false)), EErrorCode::Ok);
        // The extension has to be in the hero's combat profile before the bonus is used, because
        // it lengthens the time the bonus runs.
        Arrange(boss,
                [](Profile& profile)
                {
                    auto& extension = profile.Player->Characters[0]->CombatProfile->Common.Extension;
                    extension.V = 50;
                    extension.P = 100;
                });
        EXPECT_EQ(AskWith(boss, OperationCode::UseBonus, UseBonusRequest{EBonus::ProgressExp}), EErrorCode::Ok);
        // The bonus should end 5400 seconds, an hour and a half, from now. The 60 seconds of
        // tolerance absorb what passes between the request and this check.
        EXPECT_NEAR(ProfileOf(boss).Bonuses.GetActiveBonus(EBonus::ProgressExp)->Stop, Times::Now + 5400, 60);
        Arrange(boss, [](Profile& profile) { profile.Player->Bonuses.Add(EBonus::B16Daylight, 1); });
        EXPECT_EQ(AskWith(boss, OperationCode::UseBonus, UseBonusRequest{EBonus::B16Daylight}), EErrorCode::Ok);
        EXPECT_TRUE(ProfileOf(boss).Bonuses.IsActive(EBonus::B16Daylight));

        EXPECT_EQ(Command(boss, EServerCommand::GetPremiumShop), EErrorCode::Ok);
        const auto offer = Network::Table{{100, ToNumber(EShopItem::ArchiPack)}};
        EXPECT_EQ(Ask(boss, OperationCode::UseShop, offer), EErrorCode::Ok);
        // The shop is asked for again to show that a new look at it does not bring back an offer
        // bought the same day.
        EXPECT_EQ(Command(boss, EServerCommand::GetPremiumShop), EErrorCode::Ok);
        EXPECT_EQ(Ask(boss, OperationCode::UseShop, offer), EErrorCode::OperationFailed) << "once a day";
    }

    TEST_F(ShopTest, TheOfferOfTheDayFollowsWhatThePlayerDoesMost)
    {
        auto& ann = Play("Ann");
        // One achievement far ahead of the others makes it plain what this player does most.
        Arrange(ann, [](Profile& profile)
                { profile.Player->Achivements.ChangeAchivement({100, EAchivement::AidToFriend}); });
        EXPECT_EQ(Command(ann, EServerCommand::GetPremiumShop), EErrorCode::Ok);
        const auto offer = ann.Event<PremiumShop>(EventCode::PremiumShop).Items;
        EXPECT_EQ(offer.size(), 2u);
        for (const auto& item : offer)
            EXPECT_TRUE(item.GetBonus() == EBonus::UskorTask || item.GetBonus() == EBonus::PLoyalistsForce);
    }

    TEST_F(ShopTest, NobodyGetsMoreLoyalistsThanHeCanUse)
    {
        // Twelve is the most she can use. With 9 active, the single purchase makes 10 and the pack
        // of 10 adds only 2, which leaves 3 in store. The other 8 are replaced by 5 flares each,
        // 40 in all.
        constexpr int used = 9, offered = 10;

        auto& ann = PlayOnMap("Ann");
        Arrange(ann,
                [](Profile& profile)
                {
                    auto& player = *profile.Player;
                    player.Bonuses.ActiveBonuses.push_back({EBonus::PLoyalistsForce, used});
                    player.PremiumShop = MakeRef<PremiumShop>();
                    player.PremiumShop->Items = {{EBonus::PLoyalistsForce, offered}};
                    // The next change of the offer lies a day ahead, so the server keeps the offer
                    // prepared here and does not draw another.
                    player.PremiumShop->Next = Times::After(Times::Day);
                    player.PremiumShop->Cost = 30;
                });
        Give(ann, ECurrency::Crystal, 100);
        const auto count = [&](EBonus bonus) { return ProfileOf(ann).Bonuses.Count(bonus); };
        const int flares = count(EBonus::UskorCitizen);
        const BuyBonusCommand one(EBonus::PLoyalistsForce, false);
        EXPECT_EQ(AskWith(ann, OperationCode::BuyBonus, one), EErrorCode::Ok);
        EXPECT_EQ(Buy(ann, EShopItem::ArchiPack), EErrorCode::Ok);
        EXPECT_EQ(count(EBonus::PLoyalistsForce), 3);
        EXPECT_EQ(count(EBonus::UskorCitizen), flares + 8 * 5);
        // 9 active and 3 in store already make 12, so even one more is refused.
        EXPECT_NE(AskWith(ann, OperationCode::BuyBonus, one), EErrorCode::Ok);
    }

    TEST_F(ShopTest, PrizesOfABoxAreChosenWithinItsPoints)
    {
        auto& boss = Play("boss");
        EXPECT_EQ(Command(boss, EServerCommand::AddBigPrize), EErrorCode::Ok);
        EXPECT_EQ(Ask(boss, OperationCode::SelectLootbox, {{Key::VictoryIds, std::vector<int>{}}, {Key::Money, 0}}),
                  EErrorCode::OperationFailed)
            << "none is open";
        // The request is sent without the usual helper because the boxes come in the reply itself
        // and not in an event; the test has to wait for that reply and unpack it.
        boss.Ask(OperationCode::GetLootboxes);
        ASSERT_TRUE(Until([&] { return boss.Reply(OperationCode::GetLootboxes); }));
        const auto* payload = Network::Find<Network::Bytes>(boss.Reply(OperationCode::GetLootboxes)->Parameters, 123);
        ASSERT_TRUE(payload);
        const auto boxes = Serialization::FromBsonA<ListContainer<Ref<Lootbox>>>(*payload);
        ASSERT_TRUE(boxes) << boxes.Error();
        ASSERT_EQ(boxes->List.size(), 1u);
        const auto& box = *boxes->List[0];

        EXPECT_EQ(Ask(boss, OperationCode::OpenLootbox, {{Key::Id, box._id}}), EErrorCode::Ok);
        // Always claims a million in money, whatever the choice. The server has to work out the
        // sum itself.
        const auto choose = [&](std::vector<int> ids)
        {
            return Ask(boss, OperationCode::SelectLootbox,
                       {{Key::VictoryIds, std::move(ids)}, {Key::Money, 1'000'000}});
        };
        const int prize = box.Items.front().PrizeId;
        // A refused choice must leave the box open, as the valid one below is made from the same
        // box.
        EXPECT_EQ(choose({prize, prize}), EErrorCode::OperationDenied) << "twice";
        EXPECT_EQ(choose({12345}), EErrorCode::OperationDenied) << "not in the box";
        Give(boss, ECurrency::Crystal, 1);
        EXPECT_EQ(Buy(boss, EShopItem::AwardPoints), EErrorCode::Ok);
        EXPECT_EQ(Buy(boss, EShopItem::AwardPoints), EErrorCode::OperationFailed);
        const int gold = Money(boss, ECurrency::Gold);
        EXPECT_EQ(choose({}), EErrorCode::Ok);
        // Nothing was chosen, so the box pays out in gold. The expected sum comes from the box's
        // own calculation, with -50 for the points bought once before.
        EXPECT_EQ(Money(boss, ECurrency::Gold), gold + box.GetPrizeMoney(-50)) << "not what the client says";
        EXPECT_EQ(choose({}), EErrorCode::OperationFailed) << "it is gone";
    }

    TEST_F(ShopTest, WhatIsWornLeavesTheInventoryAndComesBack)
    {
        auto& boss = Play("boss");
        const auto gear = [&] { return boss.Event<PlayerContainer>(EventCode::EquipmentAndInventory); };
        const auto first = ProfileOf(boss).Characters[0]->Equipment->RightWeapon->_id;
        const int hand = ToNumber(EEquipmentPlace::RightHand);
        // The piece named must be the one worn in that place; another id is refused and changes
        // nothing.
        EXPECT_EQ(
            Ask(boss, OperationCode::TryUnwearEquipment, {{Key::EquipmentId, "another"}, {Key::EquipmentPlace, hand}}),
            EErrorCode::OperationInvalid);
        EXPECT_EQ(
            Ask(boss, OperationCode::TryUnwearEquipment, {{Key::EquipmentId, first}, {Key::EquipmentPlace, hand}}),
            EErrorCode::Ok);
        EXPECT_TRUE(gear().Equipments->RightWeapon->IsKulak()) << "he has his bare hand";
        EXPECT_TRUE(gear().Inventory->HasItem(first));
        EXPECT_EQ(Ask(boss, OperationCode::TryWearEquipment, {{Key::EquipmentId, first}, {Key::EquipmentPlace, hand}}),
                  EErrorCode::Ok);
        EXPECT_EQ(gear().Equipments->RightWeapon->_id, first);
        EXPECT_FALSE(gear().Inventory->HasItem(first));
        EXPECT_EQ(Command(boss, EServerCommand::WeaponSwitch), EErrorCode::Ok);
        EXPECT_TRUE(gear().Equipments->RightWeapon->IsKulak()) << "the second pair is empty yet";
        const auto spare = Give(boss, Weapon());
        const int pieces = InventoryOf(boss).CountItems();
        // The spare weapon goes into the second pair, which is the active one after the switch.
        EXPECT_EQ(Ask(boss, OperationCode::TryWearEquipment, {{Key::EquipmentId, spare}, {Key::EquipmentPlace, hand}}),
                  EErrorCode::Ok);
        // The weapon leaves the inventory and the bare hand it replaces does not enter it. Were
        // the hand stored as a piece, the count would stay the same.
        EXPECT_EQ(gear().Inventory->CountItems(), pieces - 1) << "a bare hand is no piece";
        EXPECT_EQ(Command(boss, EServerCommand::WeaponSwitch), EErrorCode::Ok);
        // Switching back shows that arming the second pair left the first one as it was.
        EXPECT_EQ(gear().Equipments->RightWeapon->_id, first);
    }
}
