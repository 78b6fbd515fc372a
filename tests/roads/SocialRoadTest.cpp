// From the land through the clouds to the map of the neighbours, and what a player does there.

#include "roads/SocialRoad.h"
#include "client/core/player/PlayerModel.h"
#include "client/socialmap/map/LocationSocialMapControl.h"
#include "client/socialmap/map/SocialMapMineOrLairController.h"
#include "client/socialmap/map/SocialMapPlayerController.h"
#include "client/socialmap/menus/BiomsInfoController.h"
#include "client/socialmap/menus/MenuBiomController.h"
#include "client/socialmap/menus/MenuPersonsController.h"
#include "client/socialmap/menus/MenuResourceController.h"
#include "client/socialmap/menus/PersonsInfoController.h"
#include "common/player/Player.h"
#include "common/player/goods/AnyItem.h"
#include "common/social/SocialExchange.h"
#include "common/social/SocialMapPlayer.h"
#include "common/social/SocialMapPlayers.h"
#include "common/social/SocialPacks.h"
#include "common/social/map/BiomInfo.h"
#include "common/social/map/SocialMapBiomData.h"
#include "common/social/map/SocialMapInfo.h"
#include "common/terra/EMob.h"
#include "common/terra/holding/TerraPlayer.h"
#include "server/Profile.h"

namespace Trelvane::Roads
{
    using namespace Client;

    namespace
    {
        using Map = SocialMapUIController;

        // Adds nothing to SocialRoad. A suite of its own lets WALK at the end register it with
        // Twice, while the longer deeds are registered with Once.
        class SocialRoadTest : public SocialRoad
        {
        };

        class SocialDeedsRoadTest : public SocialRoad
        {
        };

        // Looks the officer up anew at each call, so a condition that calls it sees what the
        // latest answer of the server has made of him. PlayerCurrent is dereferenced, so the map
        // has to be open.
        Ref<SocialPerson> Officer()
        {
            return OfficerOf(*Map::PlayerCurrent);
        }

        // He looks from above and turns the wheel, beyond what the land allows.
        void RiseThroughClouds(ScriptedPlayer& player)
        {
            // The wheel may only be turned once the client knows its social map; before that there
            // is nothing above the clouds to rise to.
            player.Await("the map's first arrival", [] { return PlayerModel::I->SocialMap != nullptr; });
            player.Tap("#View");
            player.Wait(1);
            player.TurnWheel(-15); // in one go, to see the whole land
            player.Wait(1);
            EXPECT_FALSE(Map::I);
            // The condition is read before each turn, so the wheel rests as soon as the map
            // exists. At most 20 turns of -4 are made, -80 in all; if they don't suffice, the
            // Await below is what reports it.
            for (int turns = 0; turns < 20 && !Map::I; ++turns)
            {
                player.TurnWheel(-4);
                player.Wait(0.1F);
            }
            player.Await("the clouds", [] { return Map::I.Get() != nullptr; });
            player.AwaitServer([] { return IsMapShown(); });
            player.Wait(3);
        }

        // Takes the first link that starts at the given biome, so the answer depends only on the
        // order of linkBioms and is the same at each call. That lets a ChangeMap and a later walk
        // speak of the same neighbour without passing it on. Links that merely end at this biome
        // don't count.
        EBiom NextTo(EBiom home)
        {
            for (const auto& link : BiomInfo::linkBioms())
                if (link.BiomFrom->Id == home)
                    return link.BiomTo->Id;
            throw std::logic_error("a biome without neighbours");
        }

        // Reads the rows of the biome menu, so a biome must have been tapped before and the wanted
        // one must be listed for it. Rows are told apart by the name they show, and a missing one
        // ends the walk with an exception instead of a null.
        BiomsInfoController& RowOf(EBiom biom)
        {
            for (const auto& row : Map::I->MenuBiom->Bioms.Instances)
                if (row->NameBiom == NameOf(biom))
                    return *row;
            throw std::runtime_error("this biome is no neighbour");
        }

        Platform::Vector2 PlaceOfOfficer(const MenuPersonsController& list)
        {
            // Instances can hold rows that are switched off, and those have no place to be
            // pressed. The comparison goes through ShownName, because the row shows that form of
            // the name and not necessarily the one stored in the person.
            for (const auto& row : list.Persons.Instances)
                if (row->IsActive() && row->Name->Content == PersonsInfoController::ShownName(*Officer()))
                    return MiddleOf(*row);
            throw std::runtime_error("the officer is not in the list");
        }

        // From his row to a place, as a finger carries him.
        void Carry(ScriptedPlayer& player, const MenuPersonsController& from, const Component& to)
        {
            // Drag wants a way and not an end point, hence the subtraction. From a row at (100,
            // 300) to a place at (400, 250) the way is (300, -50).
            const auto start = PlaceOfOfficer(from);
            player.Drag(start, MiddleOf(to) - start);
        }

        // By a tap on him and one on the place.
        void Send(ScriptedPlayer& player, const MenuPersonsController& from, const Component& to)
        {
            // His place is looked up at the moment of the press, as the list may have moved since
            // the last step. The first press picks him, the second names the goal, so their order
            // can't be changed.
            player.Press(PlaceOfOfficer(from));
            player.Wait(1);
            player.Press(MiddleOf(to));
        }
    }

    // Goes up by the wheel or by the button, tries each kind of thing that can be tapped on the
    // map, and comes down again. LeaveFocus stands between the things, since the next one can only
    // be tapped from the whole map.
    TEST_P(SocialRoadTest, ThroughTheCloudsAndBack)
    {
        MakeHero(
            [](Trelvane::Server::Profile& profile)
            {
                // The step to the next level of the spaceport is paid in gold, and the walk knows
                // of its success only by the gold that is missing afterwards.
                profile.Player->Currencies.AddMoney(ECurrency::Gold, 50'000);
                profile.Player->Currencies.AddMoney(ECurrency::Trofey, 40);
                profile.Player->Collections.AddCollection(ECollection::T1Ether, 7);
            });
        ASSERT_TRUE(PlayInWorld(
            [isWide = GetParam().Width > GetParam().Height](ScriptedPlayer& player)
            {
                isWide ? RiseThroughClouds(player) : OpenMap(player); // upright there is no view from above
                player.Look("Map");
                TapThing(player, OwnCamp());
                player.Look("Own");
                LeaveFocus(player);
                // The drag begins on the camp itself. If its first touch were taken for a tap, the
                // view would go to the camp and IsMapShown would no longer hold.
                player.Drag(PixelOf(OwnCamp()), {0, 60});
                player.Wait(1);
                EXPECT_TRUE(IsMapShown()) << "he has only moved the map";
                TapThing(player, Neighbour());
                player.Look("Neighbour");
                LeaveFocus(player);

                TapThing(player, BiomAt(Map::PlayerCurrent->PositionPlayer));
                player.Look("Biom");
                player.Tap("#ToBuilding");
                player.Wait(2);
                player.Look("Spaceport");
                // Remembered before the tap and compared with less-than, so the walk needn't know
                // the price and holds for whatever a level costs.
                const int gold = PlayerModel::I->GetMoney(ECurrency::Gold);
                player.Tap("#LevelUp");
                player.AwaitServer([&] { return PlayerModel::I->GetMoney(ECurrency::Gold) < gold; });
                LeaveFocus(player);
                TapThing(player, OwnCamp());
                player.Tap("#Panels/History");
                player.Look("Deeds"); // that of the spaceport
                player.Tap("#CloseHistory");
                LeaveFocus(player);

                player.Tap("#Awards");
                player.Look("Awards");
                player.Tap("#HowToGet");
                player.Tap("#Crystals");
                player.Look("Likes");
                player.Tap("#HowToGet");
                player.Tap("#Close");
                player.Tap("#Close");
                player.Await("the land", [] { return !Map::I; });
                player.Wait(3);
                player.Look("Land");
            }));
    }

    // He travels to a neighbour biome, waits in the queue of its mine, gets in and clears it.
    TEST_P(SocialDeedsRoadTest, AnOfficerFindsAMine)
    {
        MakeHero(
            [](Trelvane::Server::Profile& profile)
            {
                profile.Player->Currencies.AddMoney(ECurrency::DronBlue, 90);
                for (const auto kind : {EMob::AllyDroidX1, EMob::AllyDroidX2, EMob::AllyStalker})
                    profile.Map->EditHolding().Allies.Add(kind, 1); // all that a biome may ask for
            });
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                OpenMap(player);
                TapThing(player, BiomAt(Map::PlayerCurrent->PositionPlayer));
                // Adds up the exploration of all biomes, so it doesn't matter which of them the
                // research adds to. It is a lambda because the sum is needed twice: once before
                // the tap and again at each look for the answer.
                const auto explored = []
                {
                    int points = 0;
                    for (const auto& biom : Map::I->socialMapBiomDatas)
                        points += biom->Explore;
                    return points;
                };
                const int before = explored();
                player.Tap("#Research");
                player.AwaitServer([&] { return explored() > before; });
                player.Look("Research");
            }));
        ChangeMap(
            [&](SocialMapInfo& map, const SocialMapPlayer& own)
            {
                // Taken from his home with NextTo, just as the walk below does it, so the mine is
                // placed exactly where the officer will be sent.
                const auto biom = NextTo(own.PositionPlayer);
                // An officer is let only into an explored biome. It is marked for all groups,
                // which spares the search for his own.
                for (const auto& group : map.Players)
                    group->FindBiom(biom)->Explored = true;
                // Whatever stood in this biome goes first. The new mine is then the only place
                // there, and the search by type further down can't end at another one.
                std::erase_if(map.MineOrLair, [&](const auto& place) { return place->IdBiom == biom; });
                map.MineOrLair.push_back(MakeRef<SocialMapBuilding>(biom, ESocMapBuilding::Mine, map.ModulesReward, 1));
            });
        ASSERT_TRUE(PlayInWorld(
            [&](ScriptedPlayer& player)
            {
                OpenMap(player);
                const auto home = Map::PlayerCurrent->PositionPlayer;
                TapThing(player, BiomAt(home));
                Carry(player, *Map::I->MenuPersonsToBiom, RowOf(NextTo(home)));
                player.Look("OnTheWay");
                // Setting out counts only once the server has agreed; the second drag has to meet
                // a person who is really on his way.
                player.AwaitServer([] { return !Officer()->IsInBiom(); });
                player.Wait(2);
                Carry(player, *Map::I->MenuPersonsToBiom, *Map::I->MenuBiom->Bioms.Instances.back());
                EXPECT_EQ(Officer()->Next, NextTo(home)) << "he is on his way already";
            }));
        PassRounds(12);
        // Goes from the officer to the view: the biome he stands in, then the place in it that
        // holds a mine. A place without a building has a null MineOrLair, so that is asked first.
        // Both later walks call it after OpenMap, because views belong to the map that is open.
        const auto mine = []
        {
            const auto& bioms = Map::I->listBiom;
            for (const auto& view : bioms)
                if (view->BiomId == Officer()->Position)
                    for (const auto& place : view->PlaceMineOrLair.Instances)
                        if (place->MineOrLair && place->MineOrLair->TypeBuilding == ESocMapBuilding::Mine)
                            return place;
            throw std::runtime_error("the officer has not arrived");
        };
        ASSERT_TRUE(PlayInWorld(
            [&](ScriptedPlayer& player)
            {
                OpenMap(player);
                TapThing(player, *mine());
                player.Look("Mine");
                const auto& places = Map::I->PersonsInQueue->PersonsQueue.Instances;
                // The next step uses back(), which an empty list doesn't allow. A failed assertion
                // leaves only this lambda, not the whole test.
                ASSERT_FALSE(places.empty());
                Send(player, *Map::I->MenuPersonsToBiom, *places.back());
                player.AwaitServer([] { return !Officer()->Queue.empty(); });
                player.Look("Queue");
            }));
        LetRoundBeDue(); // his test begins
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                // The map is not opened here: the window of the test comes to him on his land by
                // itself.
                player.Await("#AwayTest(Clone)");
                player.Look("Tested");
            }));
        PassRounds(5);
        ASSERT_TRUE(PlayInWorld(
            [&](ScriptedPlayer& player)
            {
                OpenMap(player);
                const auto view = mine();
                // A copy, because the clearing takes the mine off the map. Afterwards the id is
                // all that is left to ask for it, and a null answer means that it is cleared.
                const auto id = view->MineOrLair->_id;
                TapThing(player, *view);
                player.Look("Reward");
                player.Tap("#Clear");
                player.AwaitServer([&] { return !Map::I->mapPlayer->GetMineOrLair(id); });
                player.Await("the whole map", [] { return IsMapShown(); });
                player.Look("Cleared");
            }));
    }

    // One after the other: what the first one leaves on the map the second one finds, and the other way round.
    TEST_P(SocialDeedsRoadTest, TwoPlayersTradeAndGive)
    {
        // Both players get the same, so each has what the other may ask for. The 40 trophies are
        // also the mark against which the price of the gift is measured at the end.
        const auto supply = [](Trelvane::Server::Profile& profile)
        {
            profile.Player->Currencies.AddMoney(ECurrency::Trofey, 40);
            for (const auto kind : ValuesOf<ECollection>())
                profile.Player->Collections.AddCollection(kind, 9, true);
        };
        std::string first;
        MakeHero(supply);
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                OpenMap(player);
                TapThing(player, OwnCamp());
                const auto& list = *Map::I->MenuResourceRight;
                player.Drag(MiddleOf(list) + Vector2{0, 40}, {0, 60}); // to another sort
                player.Wait(1);
                // The amount starts at 1 and one tap makes it 2. Of the 9 that were given 7 are
                // left, so the next offer reads 2/7.
                player.Tap("#Give/Plus");
                player.Tap("#Offer");
                player.AwaitServer([] { return !Map::PlayerCurrent->ListExchanges.empty(); });
                EXPECT_EQ(Map::PlayerCurrent->ListExchanges.front()->From->Count, 2);
                player.Await("2/7"); // what the next offer would take of those that are left
                player.Look("Offered");
            }));
        // Has to come before TakeAnotherPlayer, after which the profile is that of the second one.
        // The id is how he finds the first one on the map.
        Arrange([&](Trelvane::Server::Profile& profile) { first = profile.Player->_id; });

        TakeAnotherPlayer();
        MakeHero(supply);
        ASSERT_TRUE(PlayInWorld(
            [&](ScriptedPlayer& player)
            {
                OpenMap(player);
                // Asks the map again at each call instead of keeping the player, so the condition
                // after the tap reads him as the server's answer has left him.
                const auto other = [&] { return Map::I->mapPlayer->GetSocmapPlayer(first); };
                ASSERT_TRUE(other());
                Map::I->MovePlayer(other());
                player.Wait(1);
                TapThing(player, *Map::I->FindPlayerController(other().get()));
                player.Look("Offer");
                player.Tap("#Take");
                // The deal is looked for at the one who made the offer, since it is his list that
                // has to note it.
                player.AwaitServer([&] { return !other()->ListExchangesRemove.empty(); });
                player.Tap("#Gift(Clone)");
                player.AwaitServer([] { return PlayerModel::I->GetMoney(ECurrency::Trofey) < 40; });
                player.Look("Given");
            }));
    }

    // The gift waits at its sender's camp. A person whom the client has sent where the server doesn't let him is at
    // home again at once.
    TEST_P(SocialDeedsRoadTest, AGiftIsTakenAndARefusedPersonComesBack)
    {
        MakeHero();
        JoinMap();
        StopRounds();
        std::string sender;
        ChangeMap(
            [&](const SocialMapInfo& map, SocialMapPlayer& own)
            {
                // Takes the last one of his own group, or the first if he himself is the last. In
                // a group of A, B and him that is A; in a group of him, B and C it is C. The group
                // needs a second member, or he would be his own sender.
                for (const auto& group : map.Players)
                    if (std::ranges::any_of(group->Players, [&](const auto& one) { return one->Id == own.Id; }))
                        sender = group->Players.back()->Id == own.Id ? group->Players.front()->Id
                                                                     : group->Players.back()->Id;
                // A copy of the pack from the list, because the next line writes the sender into
                // it and the list is shared by everyone who asks for this pack.
                own.Gifts.push_back(MakeRef<SocialPacks>(*PacksList::Get(ESocialPacks::Gold)));
                own.Gifts.back()->UserFrom = sender;
            });
        ASSERT_TRUE(PlayInWorld(
            [&](ScriptedPlayer& player)
            {
                OpenMap(player);
                Map::I->MovePlayer(Map::I->mapPlayer->GetSocmapPlayer(sender));
                player.Look("Gift");
                const int gold = PlayerModel::I->GetMoney(ECurrency::Gold);
                player.Press(PixelOf(*Map::I->FindPlayerController(Map::I->mapPlayer->GetSocmapPlayer(sender).get())));
                player.AwaitServer([=] { return PlayerModel::I->GetMoney(ECurrency::Gold) > gold; });
                player.Await("#Box"); // it is unpacked before his eyes
                // The box wants three taps, each after its own rest, as its show has to come to
                // the next point before a tap counts.
                for (const float rest : {1.0F, 2.5F, 1.5F})
                {
                    player.Wait(rest);
                    player.Tap("#Box");
                }
                player.AwaitGone("#Box");
                player.Await("the whole map", [] { return IsMapShown(); });
                // The view still rests on the sender's camp; his own biome has to be brought back
                // before it can be tapped.
                Map::I->MoveToMy();
                player.Wait(1);

                const auto home = Map::PlayerCurrent->PositionPlayer;
                TapThing(player, BiomAt(home));
                auto& next = RowOf(NextTo(home));
                // Changes the client's copy alone. The client therefore lets the officer go, while
                // the server still holds the biome to be unexplored and refuses.
                next.BiomData->Explored = true; // the server knows better
                Carry(player, *Map::I->MenuPersonsToBiom, next);
                // Asked without waiting for the server: the client sends him off at once and only
                // the answer brings him back. Both halves are needed, or an officer who never left
                // would pass as well.
                EXPECT_FALSE(Officer()->IsInBiom());
                player.AwaitServer([] { return Officer()->IsInBiom(); });
                player.Look("Refused");
            }));
    }

    WALK(SocialRoadTest, Twice)
    WALK(SocialDeedsRoadTest, Once)
}
