// From the land through the clouds to the map of the neighbours, and what a player does there.

#include "client/core/player/PlayerModel.h"
#include "client/socialmap/map/LocationSocialMapControl.h"
#include "client/socialmap/map/MapPlace.h"
#include "client/socialmap/map/SocMapBuildingController.h"
#include "client/socialmap/map/SocialMapLayout.h"
#include "client/socialmap/map/SocialMapMineOrLairController.h"
#include "client/socialmap/map/SocialMapMonster.h"
#include "client/socialmap/map/SocialMapPlayerController.h"
#include "client/socialmap/map/SocialMapUIController.h"
#include "client/socialmap/menus/BiomsInfoController.h"
#include "client/socialmap/menus/MenuBiomController.h"
#include "client/socialmap/menus/MenuPersonsController.h"
#include "client/socialmap/menus/MenuResourceController.h"
#include "client/socialmap/menus/PersonsInfoController.h"
#include "client/socialmap/titan/TitanRatingController.h"
#include "client/terrain/view/CameraSystem.h"
#include "common/player/Player.h"
#include "common/social/BiomInfo.h"
#include "common/social/PlayerSocialism.h"
#include "common/social/SocialMapBiomData.h"
#include "common/social/SocialMapBuildingBiom.h"
#include "common/social/SocialMapInfo.h"
#include "common/social/SocialMapPlayer.h"
#include "common/social/SocialMapPlayers.h"
#include "common/social/actions/SocialRound.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/util/TextResource.h"
#include "platform/interface/Interface.h"
#include "roads/WorldRoad.h"
#include "server/Profile.h"
#include "server/World.h"

namespace Trelvane::Roads
{
    using namespace Client;

    namespace
    {
        using Map = SocialMapUIController;

        class SocialRoadTest : public WorldRoad
        {
        protected:
            // What the server has stored; between two runs.
            void ChangeMap(const std::function<void(SocialMapInfo&, const std::string& player)>& change)
            {
                std::string map, player;
                Arrange(
                    [&](Trelvane::Server::Profile& profile)
                    {
                        map = profile.Player->SocialMap;
                        player = profile.Player->_id;
                    });
                Trelvane::Server::World world(Server.Folder(), {});
                change(world.SocialMaps.Get(map)->Edit(), player);
                world.Documents.Save();
            }

            void PassRounds(int count)
            {
                ChangeMap(
                    [count](SocialMapInfo& map, const std::string&)
                    {
                        for (int round = 1; round <= count; ++round)
                            SocialRound::Play(map, round);
                    });
            }
        };

        class SocialDeedsRoadTest : public SocialRoadTest
        {
        };

        bool IsMapShown()
        {
            return Map::I && Map::PlayerCurrent && Map::state && Map::stateOne;
        }

        void OpenMap(ScriptedPlayer& player)
        {
            player.Await("the map's first arrival", [] { return PlayerModel::I->SocialMap != nullptr; });
            CameraSystem::I->GotoSocial();
            player.Await("the clouds", [] { return Map::I.Get() != nullptr; });
            player.AwaitServer([] { return IsMapShown(); });
            player.Wait(3);
        }

        Vector2 MiddleOf(const Component& widget)
        {
            const auto corners = widget.GetComponent<Platform::Rectangle>()->Corners();
            return (corners[0] + corners[2]) / 2;
        }

        Vector2 PixelOf(const Component& view)
        {
            const auto pixel = Map::I->cam->ToPixels(MapPlace::Of(view));
            return {pixel.X, pixel.Y};
        }

        void TapThing(ScriptedPlayer& player, const Component& view)
        {
            player.Press(PixelOf(view));
            player.Await("the focus", [] { return !Map::state; });
            player.Wait(0.5F);
        }

        void LeaveFocus(ScriptedPlayer& player)
        {
            player.Tap("#Close");
            player.Await("the whole map", [] { return IsMapShown(); });
            player.Wait(1);
        }

        Ref<SocialPerson> Officer()
        {
            for (const auto& person : Map::PlayerCurrent->Persons)
                if (person->IsKind(ESocialPerson::Officers))
                    return person;
            throw std::runtime_error("there is no officer");
        }

        // From his row to a place, as a finger carries him.
        void Carry(ScriptedPlayer& player, const MenuPersonsController& from, const Component& to)
        {
            const auto row = std::ranges::find_if(
                from.Persons.Instances, [](const auto& shown)
                { return shown->IsActive() && shown->Name->Content == PersonsInfoController::ShownName(*Officer()); });
            ASSERT_NE(row, from.Persons.Instances.end());
            const auto start = MiddleOf(**row);
            player.Drag(start, MiddleOf(to) - start);
        }

        // Another player whose camp is seen.
        SocialMapPlayerController& Neighbour()
        {
            SocialMapPlayerController* found = nullptr;
            const auto middle = Platform::Interface::Current().Size() / 2;
            const auto distance = [&](const Component& camp) { return Vector2::Distance(PixelOf(camp), middle); };
            for (const auto* users : {&Map::I->Users1, &Map::I->Users2, &Map::I->Users3, &Map::I->Users4})
                for (const auto& view : users->Instances)
                    if (view->IsActive() && view->SocMapPl && view->SocMapPl->Id != PlayerModel::Id() &&
                        (!found || distance(*view) < distance(*found)))
                        found = view.Get();
            return *found;
        }

        LocationSocialMapControl& BiomAt(EBiom id)
        {
            for (const auto& view : Map::I->listBiom)
                if (view->BiomId == id)
                    return *view;
            throw std::logic_error("there is no such biome");
        }
    }

    TEST_P(SocialRoadTest, ThroughTheCloudsAndBack)
    {
        MakeHero(
            [](Trelvane::Server::Profile& profile)
            {
                profile.Player->Currencies.AddMoney(ECurrency::Gold, 50'000);
                profile.Player->Currencies.AddMoney(ECurrency::Trofey, 40);
                profile.Player->Collections.AddCollection(ECollection::T1Ether, 7);
            });
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                OpenMap(player);
                player.Look("Map");
                TapThing(player, *Map::I->FindPlayerController(Map::PlayerCurrent.get()));
                player.Look("Own");
                LeaveFocus(player);
                TapThing(player, Neighbour());
                player.Look("Neighbour");
                LeaveFocus(player);

                TapThing(player, BiomAt(Map::PlayerCurrent->PositionPlayer));
                player.Look("Biom");
                player.Tap("#ToBuilding");
                player.Wait(2);
                player.Look("Spaceport");
                const int gold = PlayerModel::I->GetMoney(ECurrency::Gold);
                player.Tap("#LevelUp");
                player.AwaitServer([&] { return PlayerModel::I->GetMoney(ECurrency::Gold) < gold; });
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
        MakeHero([](Trelvane::Server::Profile& profile)
                 { profile.Player->Currencies.AddMoney(ECurrency::DronBlue, 90); });
        const auto next = [](EBiom home)
        {
            for (const auto& link : BiomInfo::linkBioms())
                if (link.BiomFrom->Id == home)
                    return link.BiomTo->Id;
            throw std::logic_error("a biome without neighbours");
        };
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                OpenMap(player);
                TapThing(player, BiomAt(Map::PlayerCurrent->PositionPlayer));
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
            [&](SocialMapInfo& map, const std::string& id)
            {
                const auto own = map.GetSocmapPlayer(id);
                const auto biom = next(own->PositionPlayer);
                for (const auto& group : map.Players)
                    group->FindBiom(biom)->Explored = true;
                std::erase_if(map.MineOrLair, [&](const auto& place) { return place->IdBiom == biom; });
                map.MineOrLair.push_back(MakeRef<SocialMapBuilding>(biom, ESocMapBuilding::Mine, map.ModulesReward, 1));
            });
        ASSERT_TRUE(PlayInWorld(
            [&](ScriptedPlayer& player)
            {
                OpenMap(player);
                const auto home = Map::PlayerCurrent->PositionPlayer;
                TapThing(player, BiomAt(home));
                const auto& rows = Map::I->MenuBiom->Bioms.Instances;
                const auto row =
                    std::ranges::find(rows, NameOf(next(home)), [](const auto& shown) { return shown->NameBiom; });
                ASSERT_NE(row, rows.end());
                Carry(player, *Map::I->MenuPersonsToBiom, **row);
                player.Look("OnTheWay");
                player.AwaitServer([] { return !Officer()->IsInBiom(); });
            }));
        PassRounds(12);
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
                ASSERT_FALSE(places.empty());
                Carry(player, *Map::I->MenuPersonsToBiom, *places.back());
                player.AwaitServer([] { return !Officer()->Queue.empty(); });
                player.Look("Queue");
            }));
        PassRounds(5);
        ASSERT_TRUE(PlayInWorld(
            [&](ScriptedPlayer& player)
            {
                OpenMap(player);
                const auto view = mine();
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
                TapThing(player, *Map::I->FindPlayerController(Map::PlayerCurrent.get()));
                const auto& list = *Map::I->MenuResourceRight;
                player.Drag(MiddleOf(list) + Vector2{0, 40}, {0, 60}); // to another sort
                player.Wait(1);
                player.Tap("#Offer");
                player.AwaitServer([] { return !Map::PlayerCurrent->ListExchanges.empty(); });
                player.Look("Offered");
            }));
        Arrange([&](Trelvane::Server::Profile& profile) { first = profile.Player->_id; });

        TakeAnotherPlayer();
        MakeHero(supply);
        ASSERT_TRUE(PlayInWorld(
            [&](ScriptedPlayer& player)
            {
                OpenMap(player);
                const auto other = [&] { return Map::I->mapPlayer->GetSocmapPlayer(first); };
                ASSERT_TRUE(other());
                Map::I->MovePlayer(other());
                player.Wait(1);
                TapThing(player, *Map::I->FindPlayerController(other().get()));
                player.Look("Offer");
                player.Tap("#Take");
                player.AwaitServer([&] { return !other()->ListExchangesRemove.empty(); });
                player.Tap("#Gift(Clone)");
                player.AwaitServer([] { return PlayerModel::I->GetMoney(ECurrency::Trofey) < 40; });
                player.Look("Given");
            }));
    }

    TEST_P(SocialDeedsRoadTest, AMonsterIsStruck)
    {
        MakeHero([](Trelvane::Server::Profile& profile)
                 { profile.Player->Currencies.AddMoney(ECurrency::Trofey, 40); });
        ASSERT_TRUE(PlayInWorld([](ScriptedPlayer& player) { OpenMap(player); }));
        ChangeMap(
            [](SocialMapInfo& map, const std::string& id)
            {
                // It comes as near to the player as its way leads.
                const auto own = map.GetSocmapPlayer(id);
                const auto group =
                    std::ranges::find_if(map.Players, [&](const auto& known)
                                         { return std::ranges::find(known->Players, own) != known->Players.end(); });
                const auto camp = SocialMapLayout::Player(static_cast<int>(group - map.Players.begin()), own->Place);
                auto& monster = *map.Monsters.front();
                float least = 1e9F;
                for (int number = 0; const auto& way : map.WayOfMonsters)
                {
                    for (int left = static_cast<int>(way.Way.size()); const auto& point : way.Way)
                    {
                        // Not so near that its place is the camp's.
                        const float distance = std::abs(Vector3::Distance(camp, {point.x, point.y, point.z}) - 80);
                        if (left >= 2 && distance < least)
                        {
                            least = distance;
                            monster.Position = number;
                            monster.Coordinate = left;
                        }
                        --left;
                    }
                    ++number;
                }
                monster.Visible = true;
                map.Monsters.resize(1);
            });
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                OpenMap(player);
                player.Look("Monster");
                ASSERT_FALSE(Map::I->ListMonsters.empty());
                const auto strength = [] { return Map::I->mapPlayer->Monsters.front()->CountStrength; };
                const int before = strength();
                TapThing(player, *Map::I->ListMonsters.front());
                player.Look("Strike");
                player.Tap("#Units");
                player.Wait(2); // the shot flies
                player.AwaitServer([&] { return Map::I->mapPlayer->Monsters.empty() || strength() < before; });
                player.Look("Struck");
                LeaveFocus(player);
            }));
    }

    TEST_P(SocialRoadTest, ABrigadeBuildsItsTitan)
    {
        MakeHero(
            [](Trelvane::Server::Profile& profile)
            {
                for (const auto kind : ValuesOf<ECollection>())
                    profile.Player->Collections.AddCollection(kind, 60, true);
            });
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                OpenMap(player);
                player.Tap(TextResource::Бригада);
                const auto titan = [] { return Map::I->Canvas->GetComponentBelow<TitanRatingController>(); };
                player.Await("the titan", [&] { return titan() && titan()->_titan; });
                player.Look("Titan", 2);
                player.Tap("#Take");
                player.AwaitServer([] { return PlayerModel::I->TerraPlayer->Social->TitanPart != nullptr; });
                player.Look("Part");
                for (const auto* page : {"#Neighbours", "#Brigades", "#Edit", "#Help"})
                {
                    player.Tap(page);
                    player.Wait(1);
                    player.Look(page + 1);
                }
                player.Tap("#Close");
                player.Await("the whole map", [] { return IsMapShown(); });
                player.Look("Back");
            }));
    }

    WALK(SocialRoadTest, Twice)
    WALK(SocialDeedsRoadTest, Once)
}
