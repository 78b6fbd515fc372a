// What a leader, his subleaders and the keepers of towers do on the map of the neighbours.

#include "client/battle/allies/QuestPersonControlSystem.h"
#include "client/battle/allies/QuestPersonProfile.h"
#include "client/core/player/PlayerModel.h"
#include "client/socialmap/SocialCloudController.h"
#include "client/socialmap/brigade/BrigadaEditController.h"
#include "client/socialmap/map/LocationSocialMapControl.h"
#include "client/socialmap/map/SocialMapLayout.h"
#include "client/socialmap/map/SocialMapMineOrLairController.h"
#include "client/socialmap/map/SocialMapMonster.h"
#include "client/socialmap/map/SocialMapPlayerController.h"
#include "client/socialmap/menus/BiomsInfoController.h"
#include "client/socialmap/menus/MenuBiomController.h"
#include "client/socialmap/menus/MenuPersonsController.h"
#include "client/socialmap/menus/SocMapSpaceportController.h"
#include "client/socialmap/menus/SocialMapInfoPlayerController.h"
#include "client/socialmap/titan/TitanRatingController.h"
#include "client/terrain/view/CameraSystem.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/ui/LocalText.h"
#include "client/ui/UIController.h"
#include "client/ui/UIObjects.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/Player.h"
#include "common/player/bonuses/BonusList.h"
#include "common/player/goods/AnyItem.h"
#include "common/protocol/EScreen.h"
#include "common/protocol/ESubScreen.h"
#include "common/social/PlayerSocialism.h"
#include "common/social/SocialMapPack.h"
#include "common/social/SocialMapPlayer.h"
#include "common/social/SocialMapPlayers.h"
#include "common/social/SocialMapTask.h"
#include "common/social/Titan.h"
#include "common/social/TitanPart.h"
#include "common/social/map/BiomInfo.h"
#include "common/social/map/SocialMapBiomData.h"
#include "common/social/map/SocialMapBuildingBiom.h"
#include "common/social/map/SocialMapInfo.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/TextResource.h"
#include "platform/interface/Interface.h"
#include "roads/SocialRoad.h"
#include "server/Profile.h"

namespace Trelvane::Roads
{
    using namespace Client;

    namespace
    {
        using Map = SocialMapUIController;

        // Empty like its two neighbours below; the three differ only in how WALK registers them at
        // the end, the flights with Once and the others with Twice.
        class SocialWaysRoadTest : public SocialRoad
        {
        };

        class SocialFlightRoadTest : public SocialRoad
        {
        };

        class BrigadeRoadTest : public SocialRoad
        {
        };

        // What the blows, tasks, repairs and rewards of the walks below are paid with. The goods
        // are added to what a hero already has, while the number of officers is set outright to
        // 30.
        void GiveGoods(Trelvane::Server::Profile& profile)
        {
            auto& player = *profile.Player;
            for (const auto money : {ECurrency::Trofey, ECurrency::DronBlue, ECurrency::DronRed})
                player.Currencies.AddMoney(money, 40);
            for (const auto kind : ValuesOf<ECollection>())
                player.Collections.AddCollection(kind, 60, true);
            for (const auto bonus : BonusList::UniBonuses())
                player.Bonuses.Add(bonus, 5);
            profile.Map->EditHolding().Counters.Officers = 30;
            profile.Map->EditHolding().Allies.Add(EMob::AllyStalker, 40);
        }

        // One monster comes as near to a point as its way leads, but not nearer than that, and within reach of a tower;
        // the others are gone.
        SocialMapBuilding& BringMonster(SocialMapInfo& map, Vector3 to, float near, Vector3 tower)
        {
            // Measured in the units of SocialMapLayout. A point of the way that lies farther from
            // the tower than this is passed over, however well it fits otherwise.
            constexpr float reach = 330;
            auto& monster = *map.Monsters.front();
            // Larger than any distance on the map, so the first point that meets the other
            // conditions is taken in any case.
            float least = 1e9F;
            for (int number = 0; const auto& way : map.WayOfMonsters)
            {
                // Counts the points that are left, with the present one included: on a way of five
                // the first point has 5 and the last has 1. This is the form in which the monster
                // keeps its Coordinate, so the count runs down and not up.
                for (int left = static_cast<int>(way.Way.size()); const auto& point : way.Way)
                {
                    // How far the point misses the wanted distance, in either direction. With near
                    // at 80 a point at 100 misses by 20 and one at 70 by 10, so the second is
                    // taken.
                    const float distance = std::abs(Vector3::Distance(to, {point.x, point.y, point.z}) - near);
                    // The last point of a way is left out, so the monster still has a step before
                    // it. Of equally good points the first one stays. If none fits, the monster
                    // remains where it was, so the caller has to name a point that some way
                    // passes.
                    if (left >= 2 && distance < least && Vector3::Distance(tower, {point.x, point.y, point.z}) < reach)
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
            monster.StrengthMax = monster.CountStrength = 200; // it outlives some blows
            // Keeps the first monster, the one set up above. The reference stays good, since it
            // leads to the monster itself and not to its slot in the list.
            map.Monsters.resize(1);
            return monster;
        }

        // A camp is placed by the number of its group and the player's place in it. The number is
        // the distance from the start of the list, so the player must already be in one of the
        // groups; hence JoinMap comes before each ChangeMap that asks for this.
        Vector3 CampOf(const SocialMapInfo& map, const SocialMapPlayer& player)
        {
            const auto group = std::ranges::find_if(
                map.Players, [&](const auto& known)
                { return std::ranges::any_of(known->Players, [&](const auto& one) { return one->Id == player.Id; }); });
            return SocialMapLayout::Player(static_cast<int>(group - map.Players.begin()), player.Place);
        }

        SocialMapBuildingBiom& NearestTower(const SocialMapInfo& map, Vector3 to)
        {
            // A copy of the list, so the map keeps its other buildings when they are struck out
            // here. The entries still lead to the map's own objects, and a change to the returned
            // tower is a change to the map. At least one tower has to exist.
            auto towers = map.BuildingBiomsData;
            std::erase_if(towers, [](const auto& biom) { return !IsTower(biom->building->TypeBuilding); });
            return **std::ranges::min_element(
                towers, {}, [&](const auto& biom)
                { return Vector3::Distance(to, SocialMapLayout::Building(biom->building->IdBiom)); });
        }

        // The map is const, but the biome data behind its references is not, so this does change
        // it. All groups are marked, not only that of the player.
        void ExploreAll(const SocialMapInfo& map)
        {
            for (const auto& group : map.Players)
                for (const auto& biom : group->BiomsData)
                    biom->Explored = true;
        }

        // One of the player's officers.
        void PutInside(SocialMapPlayer& owner, const SocialMapBuilding& building)
        {
            // He is split off from the stack: a stack of 30 becomes one of 29 and a single person,
            // and the sum stays the same. The copy takes over his type and everything else that
            // isn't set below.
            const auto officers = OfficerOf(owner);
            auto inside = MakeRef<SocialPerson>(*officers);
            --officers->Count;
            inside->Count = 1;
            // With Position and Next alike he has arrived and isn't travelling. The id of the
            // building in the next line is what puts him inside it and not merely in the biome.
            inside->Position = inside->Next = building.IdBiom;
            inside->PositionInBiom = building._id;
            owner.Persons.push_back(inside);
        }

        // A killed monster is taken from the list, and then this is 0. So the last blow too shows
        // as a fall of strength, and Strike needs no case of its own for it.
        int Strength()
        {
            const auto& monsters = Map::I->mapPlayer->Monsters;
            return monsters.empty() ? 0 : monsters.front()->CountStrength;
        }

        void Strike(ScriptedPlayer& player, const char* by)
        {
            // Read before the tap, as the client could show the loss at once. The monster must
            // have some strength left here, for nothing falls below 0.
            const int before = Strength();
            player.Tap(by);
            player.Wait(2); // the shot flies
            player.AwaitServer([&] { return Strength() < before; });
        }

        // Searches by id through all biomes, so it also tells apart two places in the same biome.
        // The view belongs to the open map and is to be used at once, not kept for another walk.
        SocialMapMineOrLairController& PlaceOf(const std::string& id)
        {
            for (const auto& view : Map::I->listBiom)
                for (const auto& place : view->PlaceMineOrLair.Instances)
                    if (place->MineOrLair && place->MineOrLair->_id == id)
                        return *place;
            throw std::runtime_error("this place is not on the map");
        }

        // Ends only when the words have appeared. Whoever calls it twice in one walk should use
        // different words, or the first message could answer for the second.
        void Say(ScriptedPlayer& player, const std::string& words)
        {
            player.Tap("#Panels/Chat");
            player.Write("#Written", words);
            player.Tap("#Send");
            player.Await(words);
        }
    }

    // The first player strikes with all he has and leaves the monster alive; a second one then
    // gets a nearly dead one and kills it. So both the return by hand and the return by itself are
    // walked.
    TEST_P(SocialWaysRoadTest, AMonsterIsStruckFromAllSides)
    {
        MakeHero(&GiveGoods);
        // He has to be on the map before ChangeMap can hand over his own player, and the rounds
        // are stopped so that the monster stays where it is put until he looks.
        JoinMap();
        StopRounds();
        ChangeMap(
            [](SocialMapInfo& map, SocialMapPlayer& own)
            {
                const auto camp = CampOf(map, own);
                // The monster has to be near his camp and within reach of a tower at the same
                // time. The tower nearest to the camp gives the best chance that some point of a
                // way is both.
                auto& tower = NearestTower(map, camp);
                tower.LevelBuilding = 3;
                // The blow of the tower is for those who keep it, so one of his officers is put
                // there.
                PutInside(own, *tower.building);
                BringMonster(map, camp, 80, SocialMapLayout::Building(tower.building->IdBiom));
            });
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                OpenMap(player);
                player.Look("Monster");
                TapThing(player, *Map::I->ListMonsters.front());
                player.Look("Blows");
                // None of the three may kill it. If it died of the second, the third would start
                // from a strength of 0 and wait in vain for a fall; the 200 from BringMonster
                // prevent that.
                for (const auto* by : {"#Blows/Units", "#Blows/Titan", "#Blows/Tower"})
                    Strike(player, by);
                player.Look("Struck");
                LeaveFocus(player);
            }));

        // The next one who comes is his subleader, and has the guns of the spaceport.
        TakeAnotherPlayer();
        MakeHero(&GiveGoods);
        JoinMap();
        StopRounds();
        ChangeMap(
            [](SocialMapInfo& map, const SocialMapPlayer& own)
            {
                const auto port = SocialMapLayout::Building(own.PositionPlayer);
                // The spaceport is both the point to come near to and the tower in whose reach it
                // must be. The strength is lowered from 200 to 5 afterwards, so that a single shot
                // is enough.
                BringMonster(map, port, 120, port).CountStrength = 5;
            });
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                OpenMap(player);
                TapThing(player, *Map::I->ListMonsters.front());
                player.Look("Guns");
                Strike(player, "#Blows/Port");
                // No LeaveFocus here: with the monster gone there is nothing to look at, and the
                // view goes back by itself.
                player.Await("the whole map", [] { return IsMapShown(); });
                player.Look("Killed");
            }));
    }

    // Whoever has nobody inside adds to the reward; who has, may leave the lair in peace.
    TEST_P(SocialWaysRoadTest, ALairIsLeftInPeace)
    {
        MakeHero(&GiveGoods);
        JoinMap();
        StopRounds();
        // Filled by ChangeMap and read by the walk, so they have to live outside both.
        std::string lair, mine;
        ChangeMap(
            [&](SocialMapInfo& map, SocialMapPlayer& own)
            {
                const auto home = own.PositionPlayer;
                // Clears his home biome, so that places 1 and 2 are free for the lair and the
                // mine.
                std::erase_if(map.MineOrLair, [&](const auto& place) { return place->IdBiom == home; });
                // Gives back the id of the place just added, as a copy that outlives later changes
                // to the list.
                const auto add = [&](ESocMapBuilding kind, int place)
                {
                    map.MineOrLair.push_back(MakeRef<SocialMapBuilding>(home, kind, map.ModulesReward, place));
                    return map.MineOrLair.back()->_id;
                };
                lair = add(ESocMapBuilding::Lair, 1);
                mine = add(ESocMapBuilding::Mine, 2);
                // Only the lair gets an officer, the mine gets none. That is the whole difference
                // between the two panels: one offers to add to the reward, the other to go in
                // peace.
                PutInside(own, *map.GetMineOrLair(lair));
                // Six officers as entries of their own and not as one stack, so the list of
                // persons has many rows. Only a full list can show below whether rows slip under
                // the panel beside it.
                for (int more = 0; more < 6; ++more)
                {
                    const auto officers = OfficerOf(own);
                    --officers->Count;
                    own.Persons.push_back(MakeRef<SocialPerson>(*officers));
                    own.Persons.back()->Count = 1;
                }
            });
        ASSERT_TRUE(PlayInWorld(
            [&](ScriptedPlayer& player)
            {
                const auto place = [](const std::string& id) { return Map::I->mapPlayer->GetMineOrLair(id); };
                OpenMap(player);
                TapThing(player, PlaceOf(mine));
                player.Tap("#Panels/Encounter/Chests");
                player.Look("Ruins");
                // The cost of the pack is the measure: whatever is added, the reward must be worth
                // more than before.
                const int worth = place(mine)->PackForClean->GetCost();
                player.Tap("#Chests/Clear");
                player.Tap("#Adding/Plus");
                player.Look("Adding");
                player.Tap("#Adding/Add");
                player.AwaitServer([&] { return place(mine)->PackForClean->GetCost() > worth; });
                player.Tap("#Port/Help");
                player.Look("Help");
                player.Tap("#Info/Close");
                LeaveFocus(player);

                TapThing(player, PlaceOf(lair));
                player.Look("Lair");
                // Corner 0 gives the left edge of the panel and corner 2 the right edge of a row.
                // With the panel beginning at 900 a row may end at 880 but not at 900; under the
                // panel a finger would never reach it.
                const float panel = Map::I->MenuSpaceport->GetComponent<Rectangle>()->Corners()[0].X;
                for (const auto& row : Map::I->MenuPersonsToBiom->Persons.Instances)
                    if (row->IsActive())
                        EXPECT_LT(row->GetComponent<Rectangle>()->Corners()[2].X, panel) << "he can't be picked up";
                player.Tap("#Chests/Ignore");
                player.AwaitServer([&] { return !Map::PlayerCurrent->GetPersonByPositionInBiom(lair); });
                player.Look("Left");
                // Only the person goes. The lair itself must stay on the map, unlike a place that
                // has been cleared.
                EXPECT_TRUE(place(lair));
            }));
    }

    // He does the tower's task, repairs it, talks with who is there, and looks who else keeps it.
    TEST_P(SocialWaysRoadTest, AKeeperWorksInHisTower)
    {
        MakeHero(&GiveGoods);
        JoinMap();
        StopRounds();
        // Chosen by ChangeMap and needed again by the walk, which has to go to the same tower.
        auto site = EBiom::None;
        ChangeMap(
            [&](SocialMapInfo& map, SocialMapPlayer& own)
            {
                ExploreAll(map);
                // The search doesn't stop at the first hit, so of several neighbours with a tower
                // the last one counts. There must be at least one, or the site stays None and no
                // building is found for it.
                for (const auto& link : BiomInfo::linkBioms())
                    if (link.BiomFrom->Id == own.PositionPlayer && IsTower(link.BiomTo->IdBuilding))
                        site = link.BiomTo->Id;
                const auto tower = map.GetBuilding(site);
                // Level and strength are set before Check, so that it works with the new values.
                // The strength has to be below the full one, as the walk repairs the tower and
                // waits for it to rise.
                tower->LevelBuilding = 1;
                tower->building->CountStrength = 60;
                tower->Check(map);
                map.Pull = 0; // others have taken all levels
                PutInside(own, *tower->building);
                // A player of another group gets an officer in the same tower, so there is
                // somebody else to be looked up. The return ends the search after the first such
                // group; a second stranger would give a second row to press.
                for (const auto& group : map.Players)
                    if (std::ranges::none_of(group->Players, [&](const auto& one) { return one->Id == own.Id; }))
                        return PutInside(*group->Players.front(), *tower->building);
            });
        ASSERT_TRUE(PlayInWorld(
            [&](ScriptedPlayer& player)
            {
                OpenMap(player);
                Say(player, "2 + 2");
                player.Look("Neighbours");
                player.Tap("#CloseChat");
                TapThing(player, BiomAt(Map::PlayerCurrent->PositionPlayer));
                player.Tap("#Bioms/Help");
                player.Look("AboutBiomes");
                player.Tap("#Info/Close");
                // Goes on from the menu of his home biome, which is why the view isn't led back to
                // the whole map before.
                GoTo(player, site);
                player.Look("NextBiome");
                player.Tap("#ToBuilding");
                player.Wait(2);
                player.Look("Tower");

                // Asked anew at each call, so the conditions below see the tower after the
                // server's answer.
                const auto tower = [site] { return Map::I->BuildingOf(site); };
                // Both are noted before anything is done, so that each later step is compared with
                // the tower as he found it.
                const int bricks = tower()->Brick, strength = tower()->building->CountStrength;
                player.Tap("#Task(Clone)");
                player.AwaitServer([] { return !Map::PlayerCurrent->Tasks.empty(); });
                player.Look("Task");
                player.Tap("#Task(Clone)/Plus");
                player.AwaitServer([&] { return tower()->Brick > bricks; });
                // With the pull at 0 there is no level to be had, and the same button repairs
                // instead. So the walk waits for the strength to rise and not for the level.
                player.Tap("#Port/LevelUp");
                player.AwaitServer([&] { return tower()->building->CountStrength > strength; });
                player.Look("Repaired");

                Say(player, "3 + 3");
                player.Look("Keepers");
                player.Tap("#CloseChat");
                const auto& inside = Map::I->PersonsInEncounter->PersonsQueue;
                // The row of his own officer is passed over. Just one stranger was put inside, so
                // exactly one press is expected, and his card opens.
                for (const auto& row : inside.Instances)
                    if (row->IsActive() && !row->PersonOfCurrentPlayer)
                        player.Press(MiddleOf(*row));
                player.Await("the other keeper", [] { return Map::I->InfoPlayer->IsActive(); });
                player.Look("Card");
                player.Tap("#Info/Target");
                player.Await("the whole map", [] { return IsMapShown(); });
                player.Look("HisCamp");
                TapThing(player, Neighbour());
                player.Tap("#Panels/History");
                player.Look("History");
                player.Tap("#CloseHistory");
                LeaveFocus(player);
            }));
    }

    // On a flight nothing can be tapped; who has left is forgotten; nobody looks at it from a land that is attacked.
    TEST_P(SocialFlightRoadTest, TheCameraKeepsToItsWay)
    {
        MakeHero(&GiveGoods);
        JoinMap();
        StopRounds();
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                // Who travels there is not on the land.
                auto& land = QuestPersonControlSystem::I();
                const auto captain = EMob::Capitan;
                // A Link doesn't keep the person alive. It is true while he stands on the land and
                // turns false by itself once he is taken away, which is what the check below
                // relies on.
                const Link view = land.SpawnQuestPerson(captain);
                ASSERT_TRUE(view);
                auto& persons = PlayerModel::I->SocialMapPlayer->Persons;
                // Only the client is told of this journey. The entry has to be complete before
                // SendAway, which compares those on the land with this list.
                persons.push_back(MakeRef<SocialPerson>());
                persons.back()->Type = captain;
                persons.back()->TypePerson = ToNumber(ESocialPerson::Quest);
                persons.back()->Next = EBiom::One;
                land.SendAway();
                player.Wait(1);
                EXPECT_FALSE(view);

                OpenMap(player);
                TapThing(player, BiomAt(Map::PlayerCurrent->PositionPlayer));
                const auto& rows = Map::I->MenuBiom->Bioms.Instances;
                // Name and places are taken before the first press, for the rows move or change as
                // soon as the flight begins. Two rows are needed.
                const auto next = rows[0]->NameBiom;
                const auto first = MiddleOf(*rows[0]), second = MiddleOf(*rows[1]);
                // Three presses without a rest between them. The first starts the flight, and the
                // other two fall into it and must do nothing; otherwise the biome chosen at the
                // end would not be that of the first row.
                player.Press(first);
                player.Press(second);
                player.Press(Platform::Interface::Current().Size() / 2);
                player.Wait(4);
                ASSERT_TRUE(Map::I->BiomSelect);
                EXPECT_EQ(NameOf(Map::I->BiomSelect->BiomId), next);
                EXPECT_TRUE(Map::I->MenuBiomRoot->IsActive());
                LeaveFocus(player);

                // The wheel turns the chat that lies over the map, and doesn't lead down to the land.
                player.Tap("#Panels/Chat");
                // The opposite direction to the one that leads up from the land, so without the
                // chat it would lead down.
                player.TurnWheel(12);
                player.Wait(3);
                ASSERT_TRUE(Map::I);
                player.Tap("#CloseChat");

                TapThing(player, Neighbour());
                // Holds the player himself, so he still exists after he has been struck from all
                // groups, and his address can be asked for further down.
                const auto gone = Map::I->SelectedPlayer->SocMapPl;
                for (const auto& group : Map::I->mapPlayer->Players)
                    std::erase(group->Players, gone);
                // The same map shown once more, as after news from the server. His camp was in
                // focus, so the view must let go of it and return to the whole map.
                Map::I->Show(Map::I->mapPlayer);
                player.Await("the whole map", [] { return IsMapShown(); });
                EXPECT_FALSE(Map::I->FindPlayerController(gone.get()));

                player.Tap("#Location/Close");
                player.Await("the land", [] { return !Map::I && UIController::IsInGame(); });
                player.Wait(3);
                player.Tap("#Mail"); // open or not: the land rests below the map
                OpenMap(player);
                EXPECT_FALSE(UIController::IsInGame());
                EXPECT_EQ(UIController::I->SubScreen(), ESubScreen::SocialMap);
                player.Tap("#Location/Close");
                player.Await("the land", [] { return !Map::I && UIController::IsInGame(); });
                player.Wait(3);

                PlayerLinks::BattleStart();
                CameraSystem::I->GotoSocial();
                // Nothing can be awaited here, since the thing to be shown is that nothing
                // happens. The rest is long enough for a flight that did start to have arrived.
                player.Wait(5);
                EXPECT_FALSE(Map::I) << "he is needed here";

                // The next fight begins while the clouds close.
                PlayerLinks::BattleFinish();
                CameraSystem::I->GotoSocial();
                // The fight must begin after the flight has started and before the map is there,
                // so the clouds are the sign to go on. Beginning it earlier would only repeat the
                // case above.
                player.Await("the clouds", [] { return UIObjects::IsActive<SocialCloudController>(); });
                PlayerLinks::BattleStart();
                player.Wait(5);
                EXPECT_FALSE(Map::I);
                // The map alone would not be enough: clouds that stay closed would hide the land
                // he is needed on.
                EXPECT_FALSE(UIObjects::IsActive<SocialCloudController>());

                // So does his menu, whose printer holds the view until it has opened.
                PlayerLinks::BattleFinish();
                player.Wait(3);
                CameraSystem::I->GotoSocial();
                player.Await("the clouds", [] { return UIObjects::IsActive<SocialCloudController>(); });
                // Lets the clouds close for a while, so that the menu opens in the middle of the
                // flight and not at its start.
                player.Wait(0.7F);
                UIPlayController::I->ShowInnerUI();
                player.Wait(5);
                EXPECT_FALSE(Map::I);
                // The menu wins over the flight: it must be the one that is open when everything
                // has come to rest.
                EXPECT_EQ(UIController::I->ActiveUI(), EScreen::InnerUI);
            }));
    }

    TEST_P(BrigadeRoadTest, ABrigadeBuildsItsTitan)
    {
        // Null as long as the window isn't open, so a condition has to ask for it first. It is
        // looked up again each time, because each walk opens a new map with a new window.
        const auto window = [] { return Map::I->Canvas->GetComponentBelow<TitanRatingController>(); };
        const auto open = [window](ScriptedPlayer& player)
        {
            OpenMap(player);
            player.Tap(TextResource::Бригада);
            // The window opens before its titan has come from the server, and the steps after it
            // need both.
            player.Await("the titan", [&] { return window() && window()->_titan; });
        };
        MakeHero(&GiveGoods);
        ASSERT_TRUE(PlayInWorld(
            [&](ScriptedPlayer& player)
            {
                open(player);
                player.Look("Titan", 2);
                player.Tap("#Take");
                player.AwaitServer([] { return PlayerModel::I->TerraPlayer->Social->TitanPart != nullptr; });
                player.Look("Part");
                // Skipping the first character of the page turns #Help into Help, the name of the
                // picture. The settings come last, because the steps below go on from there.
                for (const auto* page : {"#Neighbours", "#Brigades", "#Help", "#Edit"})
                {
                    player.Tap(page);
                    player.Wait(1);
                    player.Look(page + 1);
                }
                player.Write("#Settings/Name", "2 + 2");
                player.Strike(EKey::Escape); // he has thought better of it
                EXPECT_NE(player.Written("#Settings/Name"), "2 + 2");
                // Other words than those given up before, so a name that was kept by mistake
                // couldn't be taken for the new one.
                player.Write("#Settings/Name", "1 + 1");
                player.Tap("#Emblem1");
                player.AwaitServer(
                    []
                    {
                        const auto& brigade = Map::I->socialMapPlayers->Brigada;
                        return brigade.Name == "1 + 1" && brigade.Ico == ESocialMapIco::Brigad01;
                    });
                player.Look("Named");
                player.Tap("#Close");
                player.Await("the whole map", [] { return IsMapShown(); });
                player.Look("Back");
            }));
        ChangeMap(
            [](const SocialMapInfo& map, const SocialMapPlayer& own)
            {
                // Each group gets eight parts finished, counted anew for each. His own is passed
                // over without being counted, since the comparison of ids comes first: of ten
                // parts with one of his, eight are finished and one is left open.
                for (const auto& group : map.Players)
                    for (int left = 8; const auto& part : group->Titan->Parts)
                        if (part->PlayerId != own.Id && left-- > 0)
                        {
                            part->PlayerId = group->Players.front()->Id;
                            // A part is done when its progress has reached the needed count, so
                            // this is a full one, credited to the first player of the group.
                            part->Progress = part->Need->Count;
                        }
            });
        ASSERT_TRUE(PlayInWorld(
            [&](ScriptedPlayer& player)
            {
                open(player);
                player.Look("Ready", 2);
                player.Tap("#Finish");
                // The finished titan makes room for the next one, which has hardly begun. So a
                // progress below one half tells the new titan from the old.
                player.AwaitServer([&] { return window()->_titan->GetProgress() < 0.5F; });
                EXPECT_GT(Map::I->socialMapPlayers->Brigada.Titans, 0);
                player.Look("NextTitan", 2);

                // He has left the land on another device: the map goes with it, and so does the window over it.
                Server.Stop();
                // The profile is changed while the server rests, so the client can't hear of it on
                // the way. It learns only when it connects again that the land is gone.
                Arrange(
                    [](Trelvane::Server::Profile& profile)
                    {
                        profile.Player->CurrentTerra.clear();
                        profile.Map->Replace(nullptr);
                    });
                // The loss of the connection has to be noticed before the server starts again;
                // otherwise there would be no button to connect with.
                player.Await(LocalText::Get("NoConnection"));
                Server.Start();
                player.Tap(LocalText::Get("ConnectAgain"));
                player.Await("the lobby", [] { return UIController::I->SubScreen() == ESubScreen::LobbyLobby; });
                EXPECT_FALSE(Map::I);
                player.Look("Lobby", 3);
            }));
    }

    TEST_P(SocialFlightRoadTest, WhoTurnsBackWhileTheCloudsPartIsOnHisLand)
    {
        MakeHero();
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                // The two taps follow each other without waiting for the map, so he turns back
                // while the clouds are still parting.
                player.Tap("#Buttons/World");
                player.Tap("#Location/Close");
                player.AwaitGone("#Location/Close");
                // Being able to tap the menu button shows that neither clouds nor map still lie
                // over the land.
                player.Await("the land", [&] { return player.CanTap("#OpenMenu"); });
            }));
    }

    WALK(SocialWaysRoadTest, Twice)
    WALK(SocialFlightRoadTest, Once)
    WALK(BrigadeRoadTest, Twice)
}
