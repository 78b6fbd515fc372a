/*
 * Runs a server in the test process and plays on its shared social map through test clients:
 * trades, gifts, brigades, the titan, moves, rounds and restarts. A test puts its players on a
 * map, prepares profiles with Arrange or the stored map with Change, sends commands with AskWith,
 * and then compares the reply code, the events a client holds and the profile on the server. What
 * a round or another player causes arrives later, so it is awaited with Until after Pass has moved
 * the time. A client keeps the events it has got, so where only a new one proves something, Events
 * must be cleared before the wait.
 */
#include <gmock/gmock.h>

#include "common/equipment/BaseArmor.h"
#include "common/equipment/modules/BaseModule.h"
#include "common/equipment/modules/BaseModuleTypes.h"
#include "common/player/goods/AnyItem.h"
#include "common/player/goods/ECollection.h"
#include "common/player/rewards/LootboxInfo.h"
#include "common/protocol/people/ChatMessage.h"
#include "common/protocol/people/ERatingOrder.h"
#include "common/protocol/people/FriendList.h"
#include "common/protocol/people/News.h"
#include "common/protocol/requests/FriendCommand.h"
#include "common/protocol/requests/UserListQuery.h"
#include "common/protocol/results/ChatUserResult.h"
#include "common/protocol/results/FriendChangeResult.h"
#include "common/protocol/results/UserListResult.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/quests/dialogs/EReplica.h"
#include "common/social/PlayerSocialism.h"
#include "common/social/SocMapTest.h"
#include "common/social/SocialExchange.h"
#include "common/social/SocialMapPack.h"
#include "common/social/SocialMapPlayer.h"
#include "common/social/SocialMapPlayers.h"
#include "common/social/SocialPacks.h"
#include "common/social/SocialTests.h"
#include "common/social/Titan.h"
#include "common/social/TitanPart.h"
#include "common/social/map/BiomInfo.h"
#include "common/social/map/LinkBiom.h"
#include "common/social/map/SocialMapBiom.h"
#include "common/social/map/SocialMapBiomData.h"
#include "common/social/map/SocialMapBuildingBiom.h"
#include "common/social/map/SocialMapInfo.h"
#include "common/social/map/SocialMapSample.h"
#include "common/social/requests/ResourceExchangeCommand.h"
#include "common/social/requests/SocialGiftCommand.h"
#include "common/social/requests/SocialMapBuildingExchangeCommand.h"
#include "common/social/requests/SocialMapCommand.h"
#include "common/social/requests/SocialMapRequest.h"
#include "common/social/requests/TitanCommand.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/buildings/BuildingComand.h"
#include "common/terra/holding/TerraPlayer.h"
#include "server/ServerTest.h"

namespace Trelvane::Server
{
    namespace
    {
        using Code = OperationCode;

        // Adds to ServerTest the steps these tests share: reading the map as a client sees it,
        // editing it on the server, landing a ship and building a trade. It has no fields of its
        // own, so whatever a test changes lives in the server, its documents and the clients.
        class SocialMapTest : public ServerTest
        {
        protected:
            // As the client gets it when it opens the screen.
            Ref<SocialMapInfo> Open(TestClient& client)
            {
                // EXPECT and not ASSERT, since an ASSERT can only return from a void function.
                // After a refusal the caller therefore goes on with whatever map the client
                // already held.
                EXPECT_EQ(AskWith(client, Code::SocialMap, SocialMapRequest()), EErrorCode::Ok);
                return Shown(client);
            }

            // Asks the server nothing: the result is only as new as the last map event this client
            // has got. To see a later state, call Open, or clear Events and wait until this is no
            // longer null.
            static Ref<SocialMapInfo> Shown(const TestClient& client)
            {
                return client.Event<Ref<SocialMapInfo>>(EventCode::SocialMap);
            }

            // Edits the server's own map without any command, so none of the rules for players are
            // checked and a test can reach states that would take many rounds. The ids put in must
            // fit each other, as later commands and rounds work on the result.
            void Change(const std::string& id, auto change)
            {
                auto& world = Server->In();
                // change gets the stored map itself, not the copy a client was shown, so pointers
                // from Open or Shown do not lead into it. Look the player, group or place up again
                // inside the callback.
                change(world.SocialMaps.Get(id)->Edit());
                world.Documents.Save();
            }

            // With the quest to fill it for the titan.
            static void LandShip(Profile& profile, int load)
            {
                auto& buildings = profile.Map->EditBuildings();
                // A copy of the first building serves as the pattern, so that the fields not named
                // here hold usable values. It must be a copy: changing the original would turn the
                // player's first building into the ship. The shift in X keeps the two from
                // standing on one spot.
                auto ship = MakeRef<Building>(*buildings.Buildings.front());
                ship->Id = EBuilding::TransportShip;
                ship->State = EBuildingState::On;
                ship->X += 3;
                buildings.Add(ship);
                auto quest = MakeRef<Daylik>();
                quest->Id = ETask::Titan;
                quest->State = EDaylikState::Started;
                quest->End = Times::After(Times::Day);
                // The load is what the quest asks for, not what the player owns. The tests here
                // use 60 for a material and 20 for drones, and have to give the player the goods
                // themselves.
                quest->Tasks = {{.Count = load}};
                profile.Map->EditHolding().Dayliks->Add(quest);
            }

            // Builds an offer of 3 pieces of from against 2 of to, seen from the owner's side:
            // From is what the owner gives, To what the owner wants. The owner stays the same
            // whoever sends it, so a buyer names the seller here, not himself. Other amounts are
            // set afterwards through Exchange. Copies of the command share that one offer, because
            // it is held by a Ref.
            static ResourceExchangeCommand Trade(ESocialExchangeCommand command, const std::string& owner,
                                                 ECollection from, ECollection to)
            {
                auto offer = MakeRef<SocialExchange>();
                offer->From = MakeRef<AnyItem>(from, 3);
                offer->To = MakeRef<AnyItem>(to, 2);
                return {owner, offer, command, EBiom::None, "", nullptr};
            }
        };
    }

    // Follows one trade and one gift from end to end. Both players start with 5 ether and 5
    // poison. Ann offers 3 ether for 2 poison, so at the end she has 2 ether and 7 poison, and Bob
    // 8 ether and 3 poison.
    TEST_F(SocialMapTest, TwoPlayersLiveOnOneMapTradeAndGive)
    {
        auto &ann = PlayOnMap("Ann"), &bob = PlayOnMap("Bob");
        const auto annId = ProfileOf(ann)._id, bobId = ProfileOf(bob)._id;
        for (auto* client : {&ann, &bob})
            Arrange(*client,
                    [](Profile& profile)
                    {
                        profile.Player->Collections.AddCollection(ECollection::T1Ether, 5);
                        profile.Player->Collections.AddCollection(ECollection::T1Poison, 5);
                        profile.Player->Currencies.AddMoney(ECurrency::Trofey, 30);
                    });
        // Ann opens first, so the map that Bob gets afterwards can be checked for both of them.
        Open(ann);
        const auto map = Open(bob);
        ASSERT_TRUE(map->GetSocmapPlayer(annId) && map->GetSocmapPlayer(bobId));
        // The order of the groups on a map is not given, so the one with Ann is looked for among
        // the first two before Bob is expected in it.
        const auto group = map->Players[0]->GetSocmapPlayer(ProfileOf(ann)) ? map->Players[0] : map->Players[1];
        EXPECT_TRUE(group->GetSocmapPlayer(ProfileOf(bob))); // both come from the same location

        const auto ether = ECollection::T1Ether, poison = ECollection::T1Poison;
        using C = ESocialExchangeCommand;
        EXPECT_EQ(AskWith(ann, Code::ResourceExchange, Trade(C::Create, annId, ether, poison)), EErrorCode::Ok);
        // The offered goods leave her at Create and not at the exchange: 5 - 3 = 2. So she cannot
        // spend them twice while the offer stands.
        EXPECT_EQ(ProfileOf(ann).Collections.GetCollectionCount(ether), 2); // held back
        // Bob has asked for nothing here. The offer must reach him by itself, in a map event that
        // comes some time after Ann's command.
        EXPECT_TRUE(Until([&] { return !Shown(bob)->GetSocmapPlayer(annId)->ListExchanges.empty(); }));
        EXPECT_EQ(AskWith(bob, Code::ResourceExchange, Trade(C::Exchange, annId, ether, poison)), EErrorCode::Ok);
        // One offer can be taken once. Were the second try to pass, the sums below would be off by
        // another 3 ether and 2 poison.
        EXPECT_NE(AskWith(bob, Code::ResourceExchange, Trade(C::Exchange, annId, ether, poison)), EErrorCode::Ok);
        EXPECT_EQ(ProfileOf(bob).Collections.GetCollectionCount(ether), 8);
        EXPECT_EQ(ProfileOf(bob).Collections.GetCollectionCount(poison), 3);
        EXPECT_EQ(ProfileOf(ann).Collections.GetCollectionCount(poison), 7);

        const SocialGiftCommand gift{bobId, ESocialPacks::Gold, ESocialMapGiftCommand::CreateGift};
        EXPECT_EQ(AskWith(ann, Code::SocialGift, gift), EErrorCode::Ok);
        // 20 are left of the 30 trophies she was given, so the gift has cost her 10 when it is
        // made, before Bob has taken it.
        EXPECT_EQ(Money(ann, ECurrency::Trofey), 20);
        const int gold = Money(bob);
        // The id changes its meaning with the command: CreateGift names the one who receives,
        // AcceptGift the one who gave.
        const SocialGiftCommand accept{annId, ESocialPacks::Gold, ESocialMapGiftCommand::AcceptGift};
        EXPECT_EQ(AskWith(bob, Code::SocialGift, accept), EErrorCode::Ok);
        EXPECT_NE(AskWith(bob, Code::SocialGift, accept), EErrorCode::Ok);
        // The gold comes once, although he has asked twice: the second request was refused.
        EXPECT_EQ(Money(bob), gold + 500);
        EXPECT_EQ(bob.Event<Lootget>(EventCode::Lootget).Items.size(), 1) << "he sees what it was";

        // With no map of his own, Bob has nowhere to put fighters at this moment. The gift must
        // still be accepted from Ann instead of failing on the missing land.
        Arrange(bob, [](Profile& profile) { profile.Map->Replace(nullptr); });
        const SocialGiftCommand fighters{bobId, ESocialPacks::Mobs, ESocialMapGiftCommand::CreateGift};
        EXPECT_EQ(AskWith(ann, Code::SocialGift, fighters), EErrorCode::Ok) << "they wait until he has a land again";
    }

    // Their accounts may be made to bring him their first gold.
    TEST_F(SocialMapTest, NewcomersPayANeighbourOnlySoMuchGoldADay)
    {
        // dear is the count of poison asked for 3 ether, far above what they are worth.
        // aboutItsPrice is only a lower bound for the gold that this brings, so the test does not
        // depend on the exact rate.
        constexpr int dear = 200, aboutItsPrice = 5000, daysOfAnOldHand = 100;
        using C = ESocialExchangeCommand;

        auto &ann = PlayOnMap("Ann"), &bob = PlayOnMap("Bob");
        const auto annId = ProfileOf(ann)._id, bobId = ProfileOf(bob)._id;
        // 9 ether are enough for the three times sellDearly is called, as each Create takes 3,
        // also where the purchase is refused afterwards.
        Arrange(ann,
                [](Profile& profile) { profile.Player->Collections.AddCollection(ECollection::T1Ether, 9, true); });
        // Bob has gold and poison in plenty, so that a refusal below can only come from the limit
        // and not from an empty purse.
        Give(bob, ECurrency::Gold, 100'000);
        Arrange(bob, [](Profile& profile)
                { profile.Player->Collections.AddCollection(ECollection::T1Poison, 2 * dear, true); });
        Open(ann);
        Change(Open(bob)->_id, [&](SocialMapInfo& stored)
               { stored.GetSocmapPlayer(bobId)->Persons.front()->PositionInBiom = stored.MineOrLair.front()->_id; });
        // She offers it, and he takes it for gold.
        const auto sell = [&](ECollection goods, int count, ECollection wanted, int wantedCount)
        {
            // The same command serves both sides: Ann sends it as Create, then only Command
            // changes and Bob sends it as ExchangeGold. Ann's step is checked in here, so the code
            // returned is that of Bob's purchase alone.
            auto trade = Trade(C::Create, annId, goods, wanted);
            trade.Exchange->From->Count = count;
            trade.Exchange->To->Count = wantedCount;
            EXPECT_EQ(AskWith(ann, Code::ResourceExchange, trade), EErrorCode::Ok);
            trade.Command = C::ExchangeGold;
            return AskWith(bob, Code::ResourceExchange, trade);
        };
        // The two ways to pass on riches: in the first the buyer pays for 200 poison and gets 3
        // ether, in the second the seller parts with 200 poison for 2 ether. The loss is once
        // Bob's, once Ann's.
        const auto sellDearly = [&] { return sell(ECollection::T1Ether, 3, ECollection::T1Poison, dear); };
        const auto giveAway = [&] { return sell(ECollection::T1Poison, dear, ECollection::T1Ether, 2); };
        const int before = Money(ann);
        EXPECT_EQ(sellDearly(), EErrorCode::Ok);
        const int after = Money(ann);
        EXPECT_GT(after, before + aboutItsPrice);
        EXPECT_EQ(ProfileOf(bob).CurrenciesNds.AllGold, 0) << "they could pass it to and fro, and be rewarded for it";
        EXPECT_EQ(sellDearly(), EErrorCode::OperationDenied);
        // The refused purchase must not have moved any gold: a check after the payment would show
        // here.
        EXPECT_EQ(Money(ann), after);
        // Bob tries to pay the offer left from the refused sale with poison instead of gold. The
        // count is raised from 2 to 200 to agree with what Ann asked.
        auto barter = Trade(C::Exchange, annId, ECollection::T1Ether, ECollection::T1Poison);
        barter.Exchange->To->Count = dear;
        EXPECT_EQ(AskWith(bob, Code::ResourceExchange, barter), EErrorCode::OperationDenied) << "nor as much in goods";
        // No time has passed since the refusals and only Bob's days have changed, so it is his
        // standing as a newcomer that held him back, not the offer or the day.
        Arrange(bob, [](Profile& profile) { profile.Player->Results.TotalDays = daysOfAnOldHand; });
        EXPECT_EQ(sellDearly(), EErrorCode::Ok);

        // What a newcomer gives away for a trifle counts as well, also when the trifle is paid in gold.
        Arrange(ann, [](Profile& profile)
                { profile.Player->Collections.AddCollection(ECollection::T1Poison, 2 * dear, true); });
        // Now Ann is the newcomer who loses by the trade; Bob no longer counts as one. Her 400
        // poison cover both offers of 200, so the second refusal is not for lack of goods.
        EXPECT_EQ(giveAway(), EErrorCode::Ok);
        EXPECT_EQ(giveAway(), EErrorCode::OperationDenied);
    }

    // In the chat they find each other among the neighbours, without looking for a name.
    TEST_F(SocialMapTest, WhoLivesOnOneMapKnowsTheOthers)
    {
        auto &ann = PlayOnMap("Ann"), &bob = PlayOnMap("Bob");
        // True only if the list has exactly one entry, the other player. Neither the one who asks
        // nor the made-up neighbours of the map may be in it.
        const auto isKnown = [this](TestClient& to, TestClient& other)
        {
            UserListQuery query;
            query.Count = 20;
            query.Group = query.Order = ERatingOrder::Sosedy;
            EXPECT_EQ(AskWith(to, Code::UserList, query), EErrorCode::Ok);
            const auto list = to.Event<UserListResult>(EventCode::UserList);
            return list.Players.size() == 1 && list.Players[0]->Id == ProfileOf(other)._id;
        };
        EXPECT_TRUE(isKnown(bob, ann));
        EXPECT_TRUE(isKnown(ann, bob)) << "she was there first";
        // Ann was on the map before Bob came and has not asked for this list, so it has to be sent
        // to her. Hence the wait.
        EXPECT_TRUE(Until([&] { return ann.Event<FriendList>(EventCode::Friends).Sosedy.size() == 1; }));
    }

    // The capsule falls to 0.1, recovers to 0.5 and falls to 0.1 again. Bob must get the call for
    // help, and the brigade's channel must hold it once and not twice.
    TEST_F(SocialMapTest, TheBrigadeHearsWhenACapsuleIsInDanger)
    {
        auto &ann = PlayOnMap("Ann"), &bob = PlayOnMap("Bob");
        // A copy, as the client would send it: the health is set on this one only, and the server
        // learns of it through the command.
        auto capsule = MakeRef<Building>(*MapOf(ann)->Buildings.Buildings.front());
        // The test relies on the first building being the landing capsule. If that changes, it
        // stops here instead of failing later for a reason that is hard to see.
        ASSERT_EQ(capsule->Id, EBuilding::Landing);
        for (const float health : {0.1F, 0.5F, 0.1F})
        {
            capsule->HP = health;
            EXPECT_EQ(AskWith(ann, Code::BuildingAction, BuildingComand(capsule, EBuildingComand::HP)), EErrorCode::Ok);
        }
        const auto hasHeard = [&]
        {
            // The second condition makes sure that a translation is found for this news: a text
            // that InLanguage gives back unchanged would reach the player as a bare key.
            const auto text = bob.Event<ChatMessage>(EventCode::ChatMessage).Text;
            return text == News::Text("Ann", NameOf(EChatReplica::NeedHelp)) && News::InLanguage(text) != text;
        };
        EXPECT_TRUE(Until(hasHeard));
        // The count is taken from the messages kept for the channel, whose name is the brigade of
        // the profile. The event that Bob holds could not tell one message from two.
        const auto told = Server->In().Messages.OfChannel(ProfileOf(ann).Brigada);
        EXPECT_EQ(std::ranges::count(told, News::Text("Ann", NameOf(EChatReplica::NeedHelp)),
                                     [](const auto& message) { return message->Text; }),
                  1)
            << "once, however often it is hit";
    }

    // Made-up neighbours fill the places that no player has. They are recognised by their id and
    // must work with the same commands for trades and gifts as real players.
    TEST_F(SocialMapTest, AMadeUpNeighbourHasSomethingToTellAndTrades)
    {
        auto& ann = PlayOnMap("Ann");
        Ref<SocialMapPlayer> neighbour;
        for (const auto& player : Open(ann)->GetAllPlayers())
            if (SocialMapSample::IsNeighbour(player->Id))
            {
                // The loop goes on to check each neighbour, so the last one found is the one that
                // trades below.
                neighbour = player;
                EXPECT_TRUE(player->TargetProgress > 0 && !player->Medals.empty()) << player->Name;
            }
        ASSERT_TRUE(neighbour && !neighbour->ListExchanges.empty());
        const auto offer = neighbour->ListExchanges.front();
        // Seen from Ann the sides are turned round: she gives what the neighbour wants, which is
        // To, and gets From.
        const auto give = offer->To->GetCollection(), get = offer->From->GetCollection();
        Arrange(ann, [&](Profile& profile) { profile.Player->Collections.AddCollection(give, offer->To->Count); });

        const auto held = [&](ECollection kind) { return ProfileOf(ann).Collections.GetCollectionCount(kind); };
        // Counted after the goods were added, so that the differences below come from the trade
        // alone, whatever she owned before.
        const int paid = held(give), got = held(get);
        const ResourceExchangeCommand command{neighbour->Id, offer, ESocialExchangeCommand::Exchange,
                                              EBiom::None,   "",    nullptr};
        EXPECT_EQ(AskWith(ann, Code::ResourceExchange, command), EErrorCode::Ok);
        EXPECT_NE(AskWith(ann, Code::ResourceExchange, command), EErrorCode::Ok); // taken
        EXPECT_EQ(held(give), paid - offer->To->Count);
        EXPECT_EQ(held(get), got + offer->From->Count);

        Give(ann, ECurrency::Trofey, 30);
        const SocialGiftCommand gift{neighbour->Id, ESocialPacks::Gold, ESocialMapGiftCommand::CreateGift};
        EXPECT_EQ(AskWith(ann, Code::SocialGift, gift), EErrorCode::Ok);
        // A gift to a made-up neighbour has its price like any other: 30 trophies become 20.
        EXPECT_EQ(Money(ann, ECurrency::Trofey), 20);
    }

    // Two things that rounds do without any player: a made-up neighbour takes Ann's offer, and an
    // emptied group is filled up again to four.
    TEST_F(SocialMapTest, ANeighbourTakesAFairOfferAndOneComesForEachWhoHasGone)
    {
        constexpr int market = 36; // rounds

        auto& ann = PlayOnMap("Ann");
        const auto id = ProfileOf(ann)._id;
        // Just the 3 ether that the offer needs.
        Arrange(ann, [](Profile& profile) { profile.Player->Collections.AddCollection(ECollection::T1Ether, 3); });
        const auto map = Open(ann);
        const auto trade = Trade(ESocialExchangeCommand::Create, id, ECollection::T1Ether, ECollection::T1Poison);
        ASSERT_EQ(AskWith(ann, Code::ResourceExchange, trade), EErrorCode::Ok);
        // Empties the fourth group on the stored map, as if all its members had left. The check at
        // the end then finds four in every group.
        Change(map->_id, [](SocialMapInfo& stored) { stored.Players[3]->Players.clear(); });
        const int held = ProfileOf(ann).Collections.GetCollectionCount(ECollection::T1Poison);
        // All rounds pass in one step. Which of them brings the buyer is left open, and so the
        // test waits for the result.
        Pass(market * SocialMapInfo::RoundSeconds);
        // The 2 poison that Trade asks for must reach her profile although she sends nothing
        // herself.
        EXPECT_TRUE(
            Until([&] { return ProfileOf(ann).Collections.GetCollectionCount(ECollection::T1Poison) == held + 2; }));
        // The map from the start of the test is an old picture; only a new one shows the offer
        // gone and the groups filled.
        const auto now = Open(ann);
        EXPECT_TRUE(now->GetSocmapPlayer(id)->ListExchanges.empty());
        for (const auto& group : now->Players)
            EXPECT_EQ(group->Players.size(), 4u);
    }

    // Bob never accepts the gift. When he loses his place on the map, the gold must be paid out to
    // him, since the gift would otherwise vanish with that place.
    TEST_F(SocialMapTest, AGiftThatStillWaitsGoesToWhoLeavesTheMap)
    {
        auto &ann = PlayOnMap("Ann"), &bob = PlayOnMap("Bob");
        Give(ann, ECurrency::Trofey, 30);
        Open(ann);
        const auto map = Open(bob);
        const SocialGiftCommand gift{ProfileOf(bob)._id, ESocialPacks::Gold, ESocialMapGiftCommand::CreateGift};
        EXPECT_EQ(AskWith(ann, Code::SocialGift, gift), EErrorCode::Ok);
        const int gold = Money(bob);
        Change(map->_id, [](SocialMapInfo& stored) { stored.Location = ELocation::T0Start; }); // not his any more
        // Entering his own land again is the moment at which the server finds that the map no
        // longer fits him and gives him another place.
        EXPECT_EQ(AskWith(bob, Code::GetTerra, GetTerraCommand{ProfileOf(bob).CurrentTerra}), EErrorCode::Ok);
        EXPECT_EQ(Money(bob), gold + 500);
        // The gift must not come along to his new place as well, or he could take the 500 a second
        // time.
        EXPECT_TRUE(Open(bob)->GetSocmapPlayer(ProfileOf(bob)._id)->Gifts.empty());
    }

    // A gift lies at the camp of its giver and is taken by naming him. When Ann leaves, it has to
    // be given over to somebody who is still on the map, or Bob could not reach it.
    TEST_F(SocialMapTest, AGiftCanBeTakenWhenItsGiverHasGone)
    {
        auto &ann = PlayOnMap("Ann"), &bob = PlayOnMap("Bob");
        const auto bobId = ProfileOf(bob)._id;
        Arrange(ann,
                [](Profile& profile)
                {
                    // Trophies for the gift, lives and a level for the flight to L5Edem that takes
                    // her off the map.
                    profile.Player->Currencies.AddMoney(ECurrency::Trofey, 30);
                    profile.Player->Currencies.SetLifes(5);
                    profile.Player->Characters.front()->Level = 50;
                });
        const SocialGiftCommand gift{bobId, ESocialPacks::Gold, ESocialMapGiftCommand::CreateGift};
        ASSERT_EQ(AskWith(ann, Code::SocialGift, gift), EErrorCode::Ok);
        ASSERT_EQ(AskWith(ann, Code::GetTerra, GetTerraCommand{"", ELocation::L5Edem}), EErrorCode::Ok);
        PlayOnMap("Cid"); // the neighbour at whose camp it lies now may make room for him

        const auto map = Open(bob);
        // The giver is read from the map and not taken to be Ann: the entry now names whoever has
        // her gift. It may be neither Bob himself nor somebody without a camp on this map.
        const auto giver = map->GetSocmapPlayer(bobId)->Gifts.at(0)->UserFrom;
        EXPECT_NE(giver, bobId);
        EXPECT_TRUE(map->GetSocmapPlayer(giver)) << "no camp has it";
        const int gold = Money(bob);
        // Accepted under the new giver's name, and worth the same 500 as one taken from the real
        // giver.
        EXPECT_EQ(AskWith(bob, Code::SocialGift,
                          SocialGiftCommand{giver, ESocialPacks::Gold, ESocialMapGiftCommand::AcceptGift}),
                  EErrorCode::Ok);
        EXPECT_EQ(Money(bob), gold + 500);
    }

    // As maps are stored that were played on for long.
    TEST_F(SocialMapTest, ARoundFreesAStuckPartAndTheGiftsOfWhoHasGoneBefore)
    {
        auto& ann = PlayOnMap("Ann");
        // Used only to find her group and her id. The lambda below must not expect it to follow
        // later changes of the profile.
        const auto profile = ProfileOf(ann);
        Change(Open(ann)->_id,
               [&](SocialMapInfo& map)
               {
                   // Sets up two leftovers: a part with 187, which is no whole number of loads,
                   // and a gift from somebody who is not on the map. The next round has to put
                   // both right without a command.
                   auto& part = *map.GetSocPlayers(profile)->Titan->Parts[2];
                   part.PlayerId = profile._id;
                   part.Progress = 187;
                   // The gift is a copy, so that UserFrom is written to this one and not to the
                   // entry PacksList hands out.
                   auto gift = MakeRef<SocialPacks>(*PacksList::Get(ESocialPacks::Gold));
                   gift->UserFrom = "who has gone";
                   map.GetSocmapPlayer(profile._id)->Gifts.push_back(gift);
               });
        // From here on, map, titan and part can only come from the round. An event left from Open
        // would pass for a result.
        ann.Events.clear();
        Pass(SocialMapInfo::RoundSeconds);
        ASSERT_TRUE(Until([&] { return Shown(ann) != nullptr; }));
        // Loads are 50 here, so 187 goes down to 150, three whole ones. From 187 the steps would
        // never meet the end of the part.
        EXPECT_EQ(ann.Event<Titan>(EventCode::Titan).Parts.at(2)->Progress, 150) << "a ship takes whole loads only";
        EXPECT_EQ(ann.Event<PlayerSocialism>(EventCode::Socialism).TitanPart->Progress, 150);
        const auto map = Shown(ann);
        // The gift must now name somebody found on this very map, as the old name led to no camp.
        EXPECT_TRUE(map->GetSocmapPlayer(map->GetSocmapPlayer(profile._id)->Gifts.at(0)->UserFrom));
    }

    // Two kinds of news about a player: whether he is online is right as soon as anybody opens the
    // map, while his gold and buildings are taken over by a round.
    TEST_F(SocialMapTest, OthersSeeAPlayerAsHeIsWithTheNextRound)
    {
        auto &ann = PlayOnMap("Ann"), &bob = PlayOnMap("Bob");
        const auto annId = ProfileOf(ann)._id;
        Open(bob);
        Arrange(ann,
                [](Profile& profile)
                {
                    // An amount that is easily told from what she had before, so that the wait
                    // below ends with the right round.
                    profile.Player->Currencies.Gold = 12'345;
                    auto& buildings = profile.Map->EditBuildings();
                    auto radar = MakeRef<Building>(*buildings.Buildings.front());
                    radar->Id = EBuilding::TacticRadar;
                    radar->X += 3;
                    buildings.Add(radar);
                });
        EXPECT_TRUE(Open(bob)->GetSocmapPlayer(annId)->OnLine);
        ASSERT_EQ(Ask(ann, Code::Logout), EErrorCode::Ok);
        EXPECT_FALSE(Open(bob)->GetSocmapPlayer(annId)->OnLine) << "whoever opens the map sees who is there";
        Pass(SocialMapInfo::RoundSeconds);
        ASSERT_TRUE(Until([&] { return Shown(bob)->GetSocmapPlayer(annId)->Gold == 12'345; }));
        const auto seen = Shown(bob)->GetSocmapPlayer(annId);
        EXPECT_FALSE(seen->OnLine);
        // Her land has the radar and at least the building it was copied from, but only one is
        // shown to others.
        EXPECT_EQ(seen->Builds.size(), 1u);
    }

    // Else nobody could finish the titan of a brigade whose leader has lost interest.
    TEST_F(SocialMapTest, WhoNoLongerPlaysGivesUpHisPlace)
    {
        // Ann leads the brigade and holds part 2 of the titan. After her long absence her place,
        // her lead and the part must all become free, and on her return she gets a place but not
        // the lead.
        auto &ann = PlayOnMap("Ann"), &bob = PlayOnMap("Bob");
        const auto annId = ProfileOf(ann)._id;
        const auto mapId = Open(bob)->_id;
        EXPECT_EQ(mapId, "1") << "players read it in their list of chats";
        ASSERT_EQ(AskWith(ann, Code::TitanCommand, TitanCommand{ETitanCommand::SelectPart, 2}), EErrorCode::Ok);
        ASSERT_EQ(Ask(ann, Code::Logout), EErrorCode::Ok);
        Server->In().Database.Write("DELETE FROM visits"); // an earlier server has noted none

        constexpr int day = 86'400;
        const auto isThere = [&] { return Shown(bob)->GetSocmapPlayer(annId) != nullptr; };
        // Events are cleared after the time has moved, so the map that ends the wait was sent
        // later. The ASSERT leaves only this lambda: the test itself goes on.
        const auto passRounds = [&](int seconds)
        {
            Pass(seconds);
            bob.Events.clear();
            ASSERT_TRUE(Until([&] { return Shown(bob) != nullptr; }));
        };
        // The limit is enclosed from both sides: after 13 days she still has her place, after 13 +
        // 2 = 15 she has lost it.
        passRounds(13 * day);
        EXPECT_TRUE(isThere()) << "a holiday";
        passRounds(2 * day);
        // The map awaited in passRounds may have been sent before she was taken off, so this waits
        // once more.
        EXPECT_TRUE(Until([&] { return !isThere(); }));
        EXPECT_EQ(bob.Event<PlayerSocialism>(EventCode::Socialism).Role, EBrigadMember::Lider);
        // Only her name has to be gone from the part. It may be free or already belong to somebody
        // else.
        EXPECT_NE(Shown(bob)->GetSocPlayers(ProfileOf(bob))->Titan->Parts[2]->PlayerId, annId) << "others build it";
        // Their brigade keeps the place of its first landing, and they may have gone on since.
        Change(mapId, [him = ProfileOf(bob)](SocialMapInfo& map)
               { map.GetSocPlayers(him)->Location = ELocation::L5Kovcheg4; });

        // The group's location on the map now differs from the land she comes back to. She must be
        // brought to the old map all the same, and not to a new one.
        ASSERT_EQ(Login(ann, "Ann", "password"), EErrorCode::Ok);
        ASSERT_EQ(AskWith(ann, Code::GetTerra, GetTerraCommand{ProfileOf(ann).CurrentTerra}), EErrorCode::Ok);
        EXPECT_TRUE(Open(ann)->GetSocmapPlayer(annId));
        EXPECT_EQ(ProfileOf(ann).SocialMap, mapId);
        EXPECT_EQ(MapOf(ann)->Players.front()->Social->Role, EBrigadMember::Sublider) << "Bob leads now";
    }

    // Time in which no server runs must not count as absence. The 20 days are longer than the 15
    // after which a player loses his place in the test above.
    TEST_F(SocialMapTest, WhileTheServerRestsNobodyLosesHisPlace)
    {
        // Only the id is kept, since the clients are thrown away before the server starts again.
        const auto annId = ProfileOf(PlayOnMap("Ann"))._id;
        PlayOnMap("Bob");
        Pass(12 * Times::Minute); // until the time is kept
        // Chores and one more run let the old server write down what it knows, the time included,
        // before it is taken away.
        Server->DoChores();
        Server->Run(0);
        // Clients go first, then the server they are connected to. The time is moved only when
        // both are gone, so that no server sees it pass.
        Clients.clear();
        Server.reset();
        Pass(20 * Times::Day);
        Start();

        auto& bob = Connect(); // the first to be back
        ASSERT_EQ(Login(bob, "Bob", "password"), EErrorCode::Ok);
        ASSERT_EQ(AskWith(bob, Code::GetTerra, GetTerraCommand{ProfileOf(bob).CurrentTerra}), EErrorCode::Ok);
        Open(bob);
        Pass(SocialMapInfo::RoundSeconds);
        // The map from Open would still show Ann; the one that counts is that of the round.
        bob.Events.clear();
        ASSERT_TRUE(Until([&] { return Shown(bob) != nullptr; }));
        EXPECT_TRUE(Shown(bob)->GetSocmapPlayer(annId));
    }

    // She owns exactly the 3 ether of one offer. So the second Create fails for lack of goods,
    // Cancel brings back all 3, and the same offer can be made again.
    TEST_F(SocialMapTest, AnOfferComesBackAndNobodyOffersWhatHeLacks)
    {
        auto& ann = PlayOnMap("Ann");
        const auto id = ProfileOf(ann)._id;
        Arrange(ann, [](Profile& profile) { profile.Player->Collections.AddCollection(ECollection::T1Ether, 3); });
        Open(ann);
        using C = ESocialExchangeCommand;
        const auto trade = Trade(C::Create, id, ECollection::T1Ether, ECollection::T1Poison);
        EXPECT_EQ(AskWith(ann, Code::ResourceExchange, trade), EErrorCode::Ok);
        EXPECT_NE(AskWith(ann, Code::ResourceExchange, trade), EErrorCode::Ok);
        EXPECT_EQ(
            AskWith(ann, Code::ResourceExchange, Trade(C::Cancel, id, ECollection::T1Ether, ECollection::T1Poison)),
            EErrorCode::Ok);
        EXPECT_EQ(ProfileOf(ann).Collections.GetCollectionCount(ECollection::T1Ether), 3);

        // Where nobody could take it, it comes back by itself.
        ASSERT_EQ(AskWith(ann, Code::ResourceExchange, trade), EErrorCode::Ok);
        Arrange(ann,
                [](Profile& profile)
                {
                    profile.Player->Currencies.SetLifes(5);
                    profile.Player->Characters.front()->Level = 50;
                });
        // By leaving for another land she loses the place where the offer stood. The ether must be
        // back and the list in her profile empty, as an entry kept there could pay out again.
        ASSERT_EQ(AskWith(ann, Code::GetTerra, GetTerraCommand{"", ELocation::L5Shahty}), EErrorCode::Ok);
        EXPECT_EQ(ProfileOf(ann).Collections.GetCollectionCount(ECollection::T1Ether), 3);
        EXPECT_TRUE(ProfileOf(ann).ListExchanges.empty());
    }

    // The client has moved its person before it asks, so it needs the map back.
    TEST_F(SocialMapTest, ARefusedMovePutsThePersonBack)
    {
        // The person is moved only in a copy, as the client does it before asking. The server's
        // own person must not be touched by the test.
        auto& ann = PlayOnMap("Ann");
        const auto id = ProfileOf(ann)._id;
        const auto map = Open(ann);
        auto person = MakeRef<SocialPerson>(*map->GetSocmapPlayer(id)->Persons.front());
        const auto home = person->Position;
        person->PersonMoveBiom(EBiom::Thirteen, 0);
        // Without this, the map from Open would satisfy the check below even if the server sent
        // nothing.
        ann.Events.clear();
        // The reply is Ok although the move is not carried out. The refusal shows only in the map
        // sent back, where the person's next position is still its old one.
        EXPECT_EQ(AskWith(ann, Code::SocialMapExchange, SocialMapCommand{person, nullptr, ESocialCommand::MoveTo}),
                  EErrorCode::Ok);
        EXPECT_EQ(Shown(ann)->GetSocmapPlayer(id)->Persons.front()->Next, home);
    }

    // The map knows the count of the last round only.
    TEST_F(SocialMapTest, AMoveKeepsWhatWasEarnedInATest)
    {
        // The count of a test is held twice: on the map, and in the player's profile, which is
        // ahead between two rounds. A move works on the map, and must not carry its older count
        // back to the profile.
        auto& ann = PlayOnMap("Ann");
        const auto id = ProfileOf(ann)._id;
        const auto map = Open(ann);
        auto scout = MakeRef<SocialPerson>(*map->GetSocmapPlayer(id)->Persons.front());
        scout->Name = "Scout";
        scout->TypePerson = ToNumber(ESocialPerson::Soldiers);
        // One pattern for both copies. The map gets its copy now, the profile gets one only after
        // Progress has become 30 below: this order makes the two differ.
        const auto test = MakeRef<SocMapTest>(ESocMapBuildingType::Lair, scout->Type, 2);
        const auto profile = ProfileOf(ann);
        Change(map->_id,
               [&](SocialMapInfo& stored)
               {
                   auto& persons = stored.GetSocmapPlayer(id)->Persons;
                   persons.front()->Test = MakeRef<SocMapTest>(*test);
                   // A second person, who makes the move, while the first one holds the test on
                   // the map.
                   persons.push_back(MakeRef<SocialPerson>(*scout));
                   // Everything is explored, so that the move cannot be refused for the state of
                   // the biom.
                   for (const auto& biom : stored.GetSocPlayers(profile)->BiomsData)
                       biom->Explored = true;
               });
        test->Progress = 30;
        Arrange(ann,
                [&](Profile& profile)
                {
                    profile.Map->EditHolding().Social->SocTests =
                        MakeRef<SocialTests>(std::vector{MakeRef<SocMapTest>(*test)});
                });
        // Any way out of the scout's biom will do, so the first is taken from the list of links
        // instead of naming a neighbouring biom.
        const auto& ways = BiomInfo::linkBioms();
        const auto way = std::ranges::find(ways, scout->Position, [](const auto& link) { return link.BiomFrom->Id; });
        // Must stay before way is followed: at the end of the list there is nothing to read.
        ASSERT_NE(way, ways.end());
        scout->PersonMoveBiom(way->BiomTo->Id, 0);
        EXPECT_EQ(AskWith(ann, Code::SocialMapExchange, SocialMapCommand{scout, nullptr, ESocialCommand::MoveTo}),
                  EErrorCode::Ok);
        EXPECT_EQ(ann.Event<SocialTests>(EventCode::SocialTests).ListSocialTest.front()->Progress, 30);
    }

    // Two persons of the same kind have earned 30 and 5. After a flight to another land both
    // counts must still be there, in the same order, so matching by kind alone is not enough.
    TEST_F(SocialMapTest, WhatHisPersonsHaveEarnedInTestsOutlivesTheLand)
    {
        auto& ann = PlayOnMap("Ann");
        const auto id = ProfileOf(ann)._id;
        std::vector<Ref<SocMapTest>> tests;
        Change(Open(ann)->_id,
               [&](SocialMapInfo& stored)
               {
                   auto& persons = stored.GetSocmapPlayer(id)->Persons;
                   persons = {persons.front(), MakeRef<SocialPerson>(*persons.front())}; // of one kind
                   for (const int progress : {30, 5})
                   {
                       // The size of tests serves as the index: 0 for the first pass with 30, 1
                       // for the second with 5, as each pass adds one.
                       const auto& person = persons.at(tests.size());
                       person->Test = MakeRef<SocMapTest>(ESocMapBuildingType::Lair, person->Type, 2);
                       // The profile's test is a copy, and only that copy gets the progress. The
                       // person on the map stays without it.
                       tests.push_back(MakeRef<SocMapTest>(*person->Test));
                       tests.back()->Progress = progress;
                   }
               });
        Arrange(ann,
                [&](Profile& profile) { profile.Map->EditHolding().Social->SocTests = MakeRef<SocialTests>(tests); });
        Give(ann, ECurrency::Power, 11);
        ASSERT_EQ(AskWith(ann, Code::GetTerra, GetTerraCommand{"", ELocation::L5Kovcheg1}), EErrorCode::Ok);
        // The new land sends its tests when the game starts, so they are read only after this.
        ASSERT_EQ(Command(ann, EServerCommand::GameStart), EErrorCode::Ok);
        const auto shown = ann.Event<SocialTests>(EventCode::SocialTests).ListSocialTest;
        ASSERT_EQ(shown.size(), 2u);
        EXPECT_EQ(shown[0]->Progress, 30);
        EXPECT_EQ(shown[1]->Progress, 5);
    }

    // The armour is given away to the army, but a module built into it belongs to the player. It
    // must turn up in the inventory by its own id, while the armour is gone.
    TEST_F(SocialMapTest, AnArmourForTheArmyLeavesItsModules)
    {
        auto& ann = PlayOnMap("Ann");
        const auto armor =
            MakeRef<BaseArmor>(EArmorType::Medium, ERarety::Regular, 0, EArmorStructure::Metall, EHeroRace::Admar);
        const auto part = armor->GetPart(EArmorPart::Chest);
        // Room for one module, set before it is put in, so that the armour is not fuller than it
        // allows.
        part->MaxModulesCount = 1;
        const auto module = BaseModuleTypes::ModulesList().front()->ToModule(ERarety::Epic, 100);
        part->Modules = {module};
        Give(ann, armor);
        Arrange(ann,
                [](Profile& profile)
                {
                    profile.Map->EditHolding().Social->SocTests = MakeRef<SocialTests>(
                        std::vector{MakeRef<SocMapTest>(ESocMapBuildingType::Biom, EMob::AllyDroidX1, 2)});
                });
        ASSERT_EQ(Ask(ann, Code::EquipmentToSocial, {{EParameterCode::Id, armor->_id}}), EErrorCode::Ok);
        const auto shown = ann.Event<PlayerInventory>(EventCode::UpdateInventory, EParameterCode::InventoryData);
        EXPECT_FALSE(shown.TryGetItem(armor->_id));
        EXPECT_TRUE(shown.TryGetItem(module->_id));
    }

    // Only the leader may name the brigade, the members hear the new name, and when he leaves the
    // next one gets both the role and the right to edit.
    TEST_F(SocialMapTest, TheBrigadeFollowsItsLeaderAndHearsWhoSucceedsHim)
    {
        auto &ann = PlayOnMap("Ann"), &bob = PlayOnMap("Bob");
        const auto bobId = ProfileOf(bob)._id;
        Open(bob);
        SocialMapBrigada named;
        named.Ico = ESocialMapIco::Brigad00;
        named.Name = "Night Owls";
        bob.Events.clear();
        EXPECT_EQ(AskWith(ann, Code::BrigadaEdit, named), EErrorCode::Ok);
        // Ann made the change, so Bob gets it unasked. It has to arrive before his own try, which
        // is refused because of his role and not because of the name.
        ASSERT_TRUE(Until([&] { return bob.Event<PlayerSocialism>(EventCode::Socialism).BrigadName == "Night Owls"; }));

        EXPECT_EQ(AskWith(bob, Code::BrigadaEdit, named), EErrorCode::OperationDenied);
        Arrange(ann,
                [](Profile& profile)
                {
                    profile.Player->Currencies.SetLifes(5);
                    profile.Player->Characters.front()->Level = 50;
                });
        EXPECT_EQ(AskWith(ann, Code::GetTerra, GetTerraCommand{"", ELocation::L5Edem}), EErrorCode::Ok);
        // When Ann has left, Bob is told his new role; without waiting for it the edit below could
        // come too early.
        ASSERT_TRUE(
            Until([&] { return bob.Event<PlayerSocialism>(EventCode::Socialism).Role == EBrigadMember::Lider; }));
        // Cyrillic letters take two bytes each in UTF-8, so this name is far longer than 40 bytes.
        // It passes only if letters are counted.
        named.Name = "Совы—разведчики—и—кузнецы—северной—ночи№"; // 40 letters
        EXPECT_EQ(AskWith(bob, Code::BrigadaEdit, named), EErrorCode::Ok);
        EXPECT_EQ(Shown(bob)->GetSocPlayers(ProfileOf(bob))->Titan->LiderId, bobId);
        // The 41st letter is one too many.
        named.Name += "1";
        EXPECT_NE(AskWith(bob, Code::BrigadaEdit, named), EErrorCode::Ok);
        // Puts the name that was just refused directly on the map. Sending it again unchanged is
        // accepted, so a leader with an old long name can still save his other changes.
        Change(ProfileOf(bob).SocialMap,
               [&, him = ProfileOf(bob)](SocialMapInfo& map) { map.GetSocPlayers(him)->Brigada.Name = named.Name; });
        EXPECT_EQ(AskWith(bob, Code::BrigadaEdit, named), EErrorCode::Ok) << "it has had the name for long";
    }

    // There his place shows a badge: the first one's that of the leader.
    TEST_F(SocialMapTest, TheLeaderHeadsTheListOfHisBrigade)
    {
        auto &ann = PlayOnMap("Ann"), &bob = PlayOnMap("Bob");
        const auto annId = ProfileOf(ann)._id, bobId = ProfileOf(bob)._id;
        Change(ProfileOf(ann).SocialMap,
               [&](SocialMapInfo& map)
               {
                   // By strength Bob would come first and Ann last. If she still heads the list,
                   // it is because she leads.
                   map.GetSocmapPlayer(annId)->Cp = 0;
                   map.GetSocmapPlayer(bobId)->Cp = 1'000'000;
               });
        UserListQuery query;
        query.Group = query.Order = ERatingOrder::TitanSosedy;
        ASSERT_EQ(AskWith(bob, Code::UserList, query), EErrorCode::Ok);
        const auto members = bob.Event<UserListResult>(EventCode::UserList).Players;
        // Checked before the entries are read: the places 2 and 3 below exist only if the whole
        // group is listed.
        ASSERT_EQ(std::ssize(members), SocialMapSample::PlayersOfGroup);
        EXPECT_EQ(members[0]->Id, annId);
        EXPECT_EQ(members[1]->Id, bobId);
        EXPECT_GE(members[2]->Result, members[3]->Result) << "made-up neighbours by their strength";
    }

    TEST_F(SocialMapTest, ANeighbourWhoseLandIsDamagedKeepsNobodyOnHisOwn)
    {
        auto& ann = PlayOnMap("Ann");
        const auto bobId = ProfileOf(PlayOnMap("Bob"))._id;
        const auto mapId = Open(ann)->_id;
        Arrange(ann,
                [](Profile& profile)
                {
                    profile.Player->Currencies.SetLifes(5);
                    profile.Player->Characters.front()->Level = 50;
                });
        // The old server has to go first: it could still hold Bob's land in memory and never read
        // the damaged bytes, or write over them.
        Server.reset();
        Start();
        Server->In().Database.Write("UPDATE documents SET bytes = x'00' WHERE owner = ? AND name = 'holding'", bobId);
        Reconnect(ann);
        ASSERT_EQ(Login(ann, "Ann", "password"), EErrorCode::Ok);

        // A round writes a new TimeClick for each player, so a changed value for Bob shows that it
        // got past his unreadable land.
        const int before = Server->In().SocialMaps.Get(mapId)->Peek()->GetSocmapPlayer(bobId)->TimeClick;
        Pass(SocialMapInfo::RoundSeconds);
        EXPECT_TRUE(Until(
            [&] { return Server->In().SocialMaps.Get(mapId)->Peek()->GetSocmapPlayer(bobId)->TimeClick != before; }))
            << "the map lives on";
        // Leaving the map must also work for Ann while he is her neighbour.
        EXPECT_EQ(AskWith(ann, Code::GetTerra, GetTerraCommand{"", ELocation::L5Edem}), EErrorCode::Ok);
    }

    // Ann's list names Bob twice, as a friend and as one who invites her. His profile cannot be
    // read, so logging in has to do without what it would tell.
    TEST_F(SocialMapTest, AnInvitationOfADamagedFriendKeepsNobodyFromLoggingIn)
    {
        auto& ann = Play("Ann");
        const auto bobId = ProfileOf(PlayOnMap("Bob"))._id;
        Arrange(ann,
                [&](Profile& profile)
                {
                    auto& known = *profile.Friends->Friends.emplace_back(MakeRef<Friend>());
                    auto& invite = *profile.Friends->Invites.emplace_back(MakeRef<SocialInvite>());
                    known.Id = invite.Id = bobId;
                    known.State = EFriendState::Friend;
                    invite.State = EFriendState::NeedApprove;
                });
        // As with the damaged land above: a new server, so that the bytes written below are what
        // it finds when it looks for Bob.
        Server.reset();
        Start();
        Server->In().Database.Write("UPDATE documents SET bytes = x'00' WHERE owner = ? AND name = 'player'", bobId);
        Reconnect(ann);
        EXPECT_EQ(Login(ann, "Ann", "password"), EErrorCode::Ok);
    }

    TEST_F(SocialMapTest, ASpaceportRisesAndAMonsterFalls)
    {
        auto& ann = PlayOnMap("Ann");
        const auto id = ProfileOf(ann)._id;
        Give(ann, ECurrency::Gold, 20'000);
        const auto map = Open(ann);
        // The spaceport is found through the place where Ann's camp stands, not by its order in a
        // list.
        const auto port = map->GetBuilding(map->GetSocmapPlayer(id)->PositionPlayer);
        using C = ESocialMapsBuildingCommand;
        const int gold = Money(ann);
        EXPECT_EQ(AskWith(ann, Code::SocialMapBuildingExchange,
                          SocialMapBuildingExchangeCommand{port->building, C::SpacePortLevelUp}),
                  EErrorCode::Ok);
        // One step costs CountGold and raises the level by the same amount.
        EXPECT_EQ(Money(ann), gold - port->CountGold);
        EXPECT_EQ(Shown(ann)->GetBuilding(port->building->_id)->CountLevel, port->CountGold);

        const auto monster = map->Monsters.front();
        const SocialMapBuildingExchangeCommand strike{monster, C::MonsterStrengthDownByPlayer, 0, nullptr, 1'000'000};
        EXPECT_EQ(AskWith(ann, Code::SocialMapBuildingExchange, strike), EErrorCode::Ok); // 10 points, whatever it says
        EXPECT_EQ(Shown(ann)->GetMonster(monster->_id)->CountStrength, 10);
        const int before = Money(ann);
        // Each strike counts 10, so two are enough for this monster. With the second it
        // disappears, and she gets 100 gold and is named in the news.
        EXPECT_EQ(AskWith(ann, Code::SocialMapBuildingExchange, strike), EErrorCode::Ok);
        EXPECT_FALSE(Shown(ann)->GetMonster(monster->_id));
        EXPECT_EQ(Money(ann), before + 100);
        const auto news = ann.Event<ChatMessage>(EventCode::ChatMessage);
        EXPECT_TRUE(news.IsFromGame());
        EXPECT_THAT(news.Text, testing::HasSubstr(News::Named("Ann")));
    }

    TEST_F(SocialMapTest, AnInvitedFriendComesToThatBrigade)
    {
        auto &ann = PlayOnMap("Ann"), &bob = PlayOnMap("Bob");
        const auto annId = ProfileOf(ann)._id, bobId = ProfileOf(bob)._id;
        // The list decides what Add means: with Friends it is a request for friendship, with
        // TitanBrigady an invitation to the brigade.
        const auto tell = [&](TestClient& client, const std::string& other, ERatingOrder list)
        { return AskWith(client, Code::FriendCommand, FriendCommand(other, EFriendCommand::Add, list)); };
        // Two refusals with different codes: OperationDenied while he is no friend, and
        // OperationFailed later, when he is a friend but already a member.
        EXPECT_EQ(tell(ann, bobId, ERatingOrder::TitanBrigady), EErrorCode::OperationDenied) << "he is no friend";
        EXPECT_EQ(tell(ann, bobId, ERatingOrder::Friends), EErrorCode::Ok);
        EXPECT_EQ(tell(bob, annId, ERatingOrder::Friends), EErrorCode::Ok);
        EXPECT_EQ(tell(ann, bobId, ERatingOrder::TitanBrigady), EErrorCode::OperationFailed) << "he is in it";

        const auto anns = ProfileOf(ann);
        Change(anns.SocialMap,
               [&](SocialMapInfo& map)
               {
                   // Holding the player here keeps him alive while he is erased from the groups.
                   // He is then put into the last one, so that he has another brigade and can be
                   // invited.
                   const auto bobs = map.GetSocmapPlayer(bobId);
                   for (const auto& group : map.Players)
                       std::erase(group->Players, bobs);
                   map.Players.back()->Players.push_back(bobs);
                   map.GetSocPlayers(anns)->Location = ELocation::L5Kovcheg3; // she has gone on since
               });
        // The location of her own land, which is not the L5Kovcheg3 just written to her group. The
        // invitation must lead to the land.
        const auto location = MapOf(ann)->Location;
        EXPECT_EQ(tell(ann, bobId, ERatingOrder::TitanBrigady), EErrorCode::Ok);
        ASSERT_TRUE(
            Until([&] { return bob.Event<FriendChangeResult>(EventCode::Friend).Group == EFriendGroup::Invite; }));
        // The event carries a Friend; only if it really is an invitation does it have a location,
        // so the cast is checked before use.
        const auto invite =
            std::dynamic_pointer_cast<SocialInvite>(bob.Event<FriendChangeResult>(EventCode::Friend).Friend);
        ASSERT_TRUE(invite);
        EXPECT_EQ(invite->Location, location);
        const auto decline = [&]
        {
            return AskWith(bob, Code::FriendCommand,
                           FriendCommand(annId, EFriendCommand::Remove, ERatingOrder::TitanBrigady));
        };
        EXPECT_EQ(decline(), EErrorCode::Ok);
        EXPECT_TRUE(bob.Event<FriendList>(EventCode::Friends).Invites.empty());
        // The first refusal has removed the invitation, so there is nothing left for the second.
        // After that Ann can invite him anew.
        EXPECT_EQ(decline(), EErrorCode::OperationFailed) << "nobody invites him any more";
        EXPECT_EQ(tell(ann, bobId, ERatingOrder::TitanBrigady), EErrorCode::Ok);
        // It waits for him, also when his friend is away.
        EXPECT_EQ(Ask(ann, Code::Logout), EErrorCode::Ok);
        EXPECT_EQ(Ask(bob, Code::Logout), EErrorCode::Ok);
        EXPECT_EQ(Login(bob, "Bob", "password"), EErrorCode::Ok);
        EXPECT_EQ(bob.Event<FriendList>(EventCode::Friends).Invites.size(), 1u);
        Give(bob, ECurrency::Power, 100);
        Arrange(bob, [](Profile& profile) { profile.Player->Currencies.SetLifes(5); });
        GetTerraCommand landing{"", location};
        // The location alone would only bring him to some brigade there. Naming the inviter is
        // what leads him to hers.
        landing.Inviter = annId;
        EXPECT_EQ(AskWith(bob, Code::GetTerra, landing), EErrorCode::Ok);
        EXPECT_EQ(Login(ann, "Ann", "password"), EErrorCode::Ok);
        EXPECT_EQ(ProfileOf(bob).Brigada, ProfileOf(ann).Brigada);
    }

    // A great location has no brigade, so the profile shows an empty one there. It must still be
    // remembered, so that the player gets his old place back on his next ordinary location.
    TEST_F(SocialMapTest, AVisitToAGreatLocationCostsNobodyHisBrigade)
    {
        auto &boss = PlayOnMap("boss"), &bob = PlayOnMap("Bob");
        const auto brigade = ProfileOf(bob).Brigada;
        ASSERT_EQ(ProfileOf(boss).Brigada, brigade);
        const auto enter = [&](const GetTerraCommand& where)
        {
            EXPECT_EQ(AskWith(boss, Code::GetTerra, where), EErrorCode::Ok);
            return ProfileOf(boss);
        };
        EXPECT_EQ(enter({"", ELocation::L5Edem}).Brigada, "");
        // Coming back to the same land must not count as a new arrival that ends the memory of his
        // brigade.
        EXPECT_EQ(enter({ProfileOf(boss).CurrentTerra}).Brigada, "") << "another evening";
        const auto back = enter({"", ELocation::L5Kovcheg4}); // which is not where the brigade has begun
        EXPECT_EQ(back.Brigada, brigade);
        EXPECT_TRUE(Open(bob)->GetSocmapPlayer(back._id));
    }

    TEST_F(SocialMapTest, RoundsGoOnAfterARestart)
    {
        auto& ann = PlayOnMap("Ann");
        const auto id = ProfileOf(ann)._id;
        const auto map = Open(ann);
        const auto mine = *std::ranges::find(map->MineOrLair, ESocMapBuilding::Mine,
                                             [](const auto& place) { return place->TypeBuilding; });
        // The person is set down in the biom of the mine with Position and Next equal, so it is on
        // no way, and then sent to the mine. That leaves the start of the test to the next round.
        Change(map->_id,
               [&](SocialMapInfo& stored)
               {
                   auto& person = *stored.GetSocmapPlayer(id)->Persons.front();
                   person.Position = person.Next = mine->IdBiom;
                   person.PersonMoveEncounter(mine->_id);
               });
        Pass(SocialMapInfo::RoundSeconds);
        EXPECT_TRUE(Until([&] { return Shown(ann)->GetMineOrLair(mine->_id)->TestGo; }));

        // What happened up to here must come from the documents. After the restart the rounds have
        // to carry on with the person still at the mine.
        Clients.clear();
        Server.reset();
        Start();
        auto& again = Connect();
        EXPECT_EQ(Login(again, "Ann", "password"), EErrorCode::Ok);
        EXPECT_EQ(AskWith(again, Code::GetTerra, GetTerraCommand{ProfileOf(again).CurrentTerra}), EErrorCode::Ok);
        Open(again);
        // One round at a time, each confirmed by a new map, so that no round is skipped or seen
        // twice.
        for (int round = 0; round < 4; ++round)
        {
            Pass(SocialMapInfo::RoundSeconds);
            again.Events.clear();
            EXPECT_TRUE(Until([&] { return Shown(again) != nullptr; }));
        }
        EXPECT_EQ(Shown(again)->GetSocmapPlayer(id)->Persons.front()->PositionInBiom, mine->_id);

        const SocialMapBuildingExchangeCommand clear{mine, ESocialMapsBuildingCommand::ClearMineOrLair};
        const auto pieces = InventoryOf(again).Equipments.size();
        // Clearing needs the person at the mine, which the line above has confirmed. It gives one
        // piece of equipment and takes the mine off the map, so it cannot be cleared again.
        EXPECT_EQ(AskWith(again, Code::SocialMapBuildingExchange, clear), EErrorCode::Ok);
        EXPECT_EQ(InventoryOf(again).Equipments.size(), pieces + 1);
        EXPECT_FALSE(Shown(again)->GetMineOrLair(mine->_id));
        EXPECT_FALSE(again.Event<Lootget>(EventCode::Lootget).Items.empty());
    }

    // Bob has put 2 seals into the pack of a mine that Ann then clears. They must come back to
    // him, though he is not the one who clears it and does nothing himself.
    TEST_F(SocialMapTest, WhatWasAddedToTheOtherRewardComesBack)
    {
        auto &ann = PlayOnMap("Ann"), &bob = PlayOnMap("Bob");
        const auto annId = ProfileOf(ann)._id, bobId = ProfileOf(bob)._id;
        const auto map = Open(ann);
        const auto mine = *std::ranges::find(map->MineOrLair, ESocMapBuilding::Mine,
                                             [](const auto& place) { return place->TypeBuilding; });
        Change(map->_id,
               [&](SocialMapInfo& stored)
               {
                   auto& person = *stored.GetSocmapPlayer(annId)->Persons.front();
                   person.Position = person.Next = mine->IdBiom;
                   // The person stands in the mine at once, so no round has to pass here, unlike
                   // in the test before.
                   person.PositionInBiom = mine->_id;
                   const auto place = stored.GetMineOrLair(mine->_id);
                   place->ModuleReward = nullptr;
                   place->PackForIgnore->AddItems(bobId, {EBonus::UniSeal, 2});
               });
        const SocialMapBuildingExchangeCommand clear{mine, ESocialMapsBuildingCommand::ClearMineOrLair};
        const int before = ProfileOf(bob).Bonuses.Count(EBonus::UniSeal);
        EXPECT_EQ(AskWith(ann, Code::SocialMapBuildingExchange, clear), EErrorCode::Ok);
        EXPECT_EQ(ProfileOf(bob).Bonuses.Count(EBonus::UniSeal), before + 2);
    }

    // The commander asks for it on the great locations, too.
    TEST_F(SocialMapTest, WhoHasNoNeighboursSendsDronesForTheTitan)
    {
        auto& ann = PlayOnMap("Ann");
        Arrange(ann,
                [&](Profile& profile)
                {
                    // Takes her off any social map and puts her on a great location, so the titan
                    // command has to work without neighbours.
                    profile.Player->SocialMap.clear();
                    profile.Map->Edit().Location = ELocation::L5Edem;
                    profile.Player->Currencies.AddMoney(ECurrency::Drons, 20);
                    auto& buildings = profile.Map->EditBuildings();
                    auto ship = MakeRef<Building>(*buildings.Buildings.front());
                    ship->Id = EBuilding::TransportShip;
                    ship->State = EBuildingState::Normal; // the news of its landing is lost
                    // The ship set out three hours ago and should long be there, though its state
                    // does not say so. The server has to judge by the time, or the load below
                    // would be refused.
                    ship->T = Times::Now - 3 * Times::Hour;
                    ship->X += 3;
                    buildings.Add(ship);
                    auto quest = MakeRef<Daylik>();
                    quest->Id = ETask::Titan;
                    quest->State = EDaylikState::Started;
                    quest->End = Times::After(Times::Day);
                    quest->Tasks = {{.Count = 60}};
                    profile.Map->EditHolding().Dayliks->Add(quest);
                });
        // The titan itself cannot be shown without a map. Only the sending of the load is allowed.
        ASSERT_NE(AskWith(ann, Code::TitanCommand, TitanCommand{ETitanCommand::Get, 0}), EErrorCode::Ok);
        const int drones = Money(ann, ECurrency::Drons);
        const TitanCommand load{ETitanCommand::SendResources, 0};
        EXPECT_EQ(AskWith(ann, Code::TitanCommand, load), EErrorCode::Ok);
        // The load is paid with 20 drones, all she was given, although the quest's count is 60:
        // that count is for a material.
        EXPECT_EQ(Money(ann, ECurrency::Drons), drones - 20);
        EXPECT_EQ(MapOf(ann)->Players.front()->Dayliks->GetDaylik(ETask::Titan)->State, EDaylikState::Completed);
        EXPECT_NE(AskWith(ann, Code::TitanCommand, load), EErrorCode::Ok) << "it has flown off";
    }

    // Choose a part, land a ship, send a load: the order matters, and the test tries each step
    // once where it must be refused.
    TEST_F(SocialMapTest, APartOfTheTitanIsTakenAndFilled)
    {
        auto& ann = PlayOnMap("Ann");
        const auto profile = ProfileOf(ann);
        const auto id = profile._id;
        Change(Open(ann)->_id,
               [&](SocialMapInfo& map)
               {
                   auto& part = *map.GetSocPlayers(profile)->Titan->Parts[2]; // somebody has begun it
                   // The part has to be free, as somebody else's could not be chosen.
                   part.PlayerId = "";
                   part.Progress = 37;
               });
        EXPECT_EQ(AskWith(ann, Code::TitanCommand, TitanCommand{ETitanCommand::Get, 0}), EErrorCode::Ok);
        auto titan = ann.Event<Titan>(EventCode::Titan);
        ASSERT_EQ(titan.Parts.size(), size_t{Titan::PartsCount});
        EXPECT_EQ(ann.Event<PlayerSocialism>(EventCode::Socialism).TitanBilets, 1);
        EXPECT_EQ(AskWith(ann, Code::TitanCommand, TitanCommand{ETitanCommand::SelectPart, 2}), EErrorCode::Ok);
        // One part at a time: the first must not be swapped for another.
        EXPECT_NE(AskWith(ann, Code::TitanCommand, TitanCommand{ETitanCommand::SelectPart, 3}), EErrorCode::Ok);
        const auto need = *titan.Parts[2]->Need;
        // 160 is more than one load needs, so the second send is refused for the missing ship and
        // not for missing material.
        Arrange(ann,
                [&](Profile& profile) { profile.Player->Collections.AddCollection(need.GetCollection(), 160, true); });
        const auto send = [&]
        { return AskWith(ann, Code::TitanCommand, TitanCommand{ETitanCommand::SendResources, 0}); };
        EXPECT_NE(send(), EErrorCode::Ok) << "no ship is there";
        Arrange(ann, [](Profile& profile) { LandShip(profile, 60); }); // a load of some other part
        EXPECT_EQ(send(), EErrorCode::Ok);
        EXPECT_EQ(MapOf(ann)->Players.front()->Dayliks->GetDaylik(ETask::Titan)->State, EDaylikState::Completed);
        EXPECT_NE(send(), EErrorCode::Ok) << "it has flown off";
        titan = ann.Event<Titan>(EventCode::Titan);
        EXPECT_EQ(titan.Parts[2]->PlayerId, id);
        // The 37 left by somebody is first cut to whole loads, which makes 0, and then 50 is
        // added. Simple adding would give 87, and the quest's own count of 60 would give 97.
        EXPECT_EQ(titan.Parts[2]->Progress, 50) << "a ship takes whole loads only: so it can be finished";
        EXPECT_EQ(ann.Event<PlayerSocialism>(EventCode::Socialism).TitanPart->Progress, 50);

        UserListQuery query;
        query.Group = query.Order = ERatingOrder::TitanBuild;
        EXPECT_EQ(AskWith(ann, Code::UserList, query), EErrorCode::Ok);
        const auto builders = ann.Event<UserListResult>(EventCode::UserList).Players;
        // The group has made-up members too, but only who has taken a part is listed as a builder.
        ASSERT_EQ(builders.size(), 1u);
        EXPECT_EQ(builders[0]->Id, id);
    }

    // His first quest asks for drones, and the ship takes one material at a time.
    TEST_F(SocialMapTest, APartTakenBeforeTheFirstLoadWaitsForTheDrones)
    {
        auto& ann = PlayOnMap("Ann");
        const auto profile = ProfileOf(ann);
        Change(Open(ann)->_id, [&](SocialMapInfo& map) { map.GetSocPlayers(profile)->Titan->Parts[2]->PlayerId = ""; });
        Arrange(ann,
                [&](Profile& profile)
                {
                    profile.Player->Currencies.AddMoney(ECurrency::Drons, 20);
                    LandShip(profile, 20);
                });
        // The choice is accepted but not shown yet: the part stays empty in the event and no
        // ticket is counted until the drones have flown.
        EXPECT_EQ(AskWith(ann, Code::TitanCommand, TitanCommand{ETitanCommand::SelectPart, 2}), EErrorCode::Ok);
        auto social = ann.Event<PlayerSocialism>(EventCode::Socialism);
        EXPECT_FALSE(social.TitanPart);
        EXPECT_EQ(social.TitanBilets, 0);

        const int drones = Money(ann, ECurrency::Drons);
        EXPECT_EQ(AskWith(ann, Code::TitanCommand, TitanCommand{ETitanCommand::SendResources, 0}), EErrorCode::Ok);
        // The load goes out as drones, although a part with its own material has been chosen.
        EXPECT_EQ(Money(ann, ECurrency::Drons), drones - 20);
        EXPECT_EQ(MapOf(ann)->Players.front()->Dayliks->GetDaylik(ETask::Titan)->State, EDaylikState::Completed);
        // With the first quest done, the part chosen before appears by itself, with no second
        // SelectPart.
        EXPECT_TRUE(ann.Event<PlayerSocialism>(EventCode::Socialism).TitanPart);
    }
}
