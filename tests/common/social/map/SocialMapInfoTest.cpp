/*
 * Plays rounds on a small map made by hand and checks how persons, monsters, places and modules
 * act together. The fixture adds two groups and then calls Load, which readies buildings, ways and
 * modules. Tests put monsters, mines and persons straight into the lists of the map, and each call
 * of Raund moves all of them on by one round. Ways and lookups share the same buildings, so a
 * level set through GetBuilding is what the monsters see in the next round.
 */
#include "common/social/map/SocialMapInfo.h"

#include "common/equipment/combat/EParamType.h"
#include "common/equipment/modules/BaseModule.h"
#include "common/player/Player.h"
#include "common/protocol/Serialization.h"
#include "common/social/SocMapTest.h"
#include "common/social/SocialMapPlayer.h"
#include "common/social/SocialMapPlayers.h"
#include "common/social/map/SocialMapBiomData.h"
#include "common/social/map/SocialMapBuildingBiom.h"
#include "common/social/map/SocialMapSample.h"
#include "common/util/CLog.h"
#include "common/util/MathExtensions.h"

namespace Trelvane::Common
{
    namespace
    {
        // Two groups of one player: "a" landed in Nine, "b" in Seven. Each has a person at home.
        struct SocialMapInfoTest : testing::Test
        {
            SocialMapInfo Map;
            Player A;
            Ref<SocialPerson> PersonA;
            Ref<SocialPerson> PersonB;

            SocialMapInfoTest()
            {
                // The same id as the player of the first group, by which the map finds the group
                // that A belongs to.
                A._id = "a";
                PersonA = AddGroup("a", EBiom::Nine);
                PersonB = AddGroup("b", EBiom::Seven);
                Map.Load();
            }

            Ref<SocialPerson> AddGroup(const std::string& id, EBiom landing)
            {
                auto player = MakeRef<SocialMapPlayer>();
                player->Id = id;
                player->PositionPlayer = landing;
                auto group = MakeRef<SocialMapPlayers>();
                group->Players.push_back(player);
                Map.Players.push_back(group);
                return AddPerson(*player, landing);
            }

            // Everybody gets the same name, and persons of one player with the same name join when
            // they meet in a biome. A test that needs them apart must rename them.
            static Ref<SocialPerson> AddPerson(SocialMapPlayer& player, EBiom biom, int count = 1)
            {
                auto person = MakeRef<SocialPerson>();
                person->Name = "hero";
                person->Position = person->Next = biom;
                person->Count = count;
                player.Persons.push_back(person);
                return person;
            }

            // For a monster, Position is the index of its way in WayOfMonsters, and Coordinate
            // tells how far it still has to go on it, so 1 is the last point. Strength 20 and a
            // common IdIco let those that meet merge.
            Ref<SocialMapBuilding> AddMonster(int way, int ahead, int strength = 20)
            {
                auto monster = MakeRef<SocialMapBuilding>(EBiom::Four);
                monster->Position = way;
                monster->Coordinate = ahead;
                monster->IdIco = 1;
                monster->StrengthMax = monster->CountStrength = strength;
                Map.Monsters.push_back(monster);
                return monster;
            }

            void Rounds(int count)
            {
                for (int i = 0; i < count; ++i)
                    Map.Raund();
            }

            std::vector<EBiom> Held(bool our) const
            {
                std::vector<EBiom> bioms;
                for (const auto& held : Map.GetSocialMapBiom(A, our))
                    bioms.push_back(held->building->IdBiom);
                return bioms;
            }
        };
    }

    TEST_F(SocialMapInfoTest, SetUpGivesEveryBiomItsOwnStat)
    {
        Map.Load(); // a second time: nothing is doubled
        EXPECT_EQ(Map.WayOfMonsters.size(), 53u);
        EXPECT_EQ(Map.WayOfMonsters[2].TargetStart, Map.GetBuilding(EBiom::None)); // a ring around a spaceport
        // Equal stats are kept once, so a stat that two biomes share would leave fewer than 20.
        std::set<EParamType> stats;
        for (const auto& [biom, modules] : Map.ModulesReward)
        {
            EXPECT_EQ(modules.size(), 6u);
            stats.insert(Map.GetBuilding(biom)->typeModule);
        }
        EXPECT_EQ(stats.size(), 20u);
        ASSERT_EQ(Map.Players[1]->BiomsData.size(), 20u);
        EXPECT_TRUE(Map.Players[1]->GetBiom(EBiom::Nine).Explored);
    }

    TEST_F(SocialMapInfoTest, AGroupHoldsATowerWhereNobodyElseStands)
    {
        EXPECT_EQ(Held(true), std::vector{EBiom::Nine});
        EXPECT_EQ(Held(false).size(), 13u); // with all empty towers

        const auto tower = Map.GetBuilding(EBiom::Ten)->building->_id;
        PersonA->PersonMoveInEncounter(tower);
        EXPECT_EQ(Held(true), (std::vector{EBiom::Nine, EBiom::Ten}));
        // With persons of both groups inside, neither of them holds the tower.
        PersonB->PersonMoveInEncounter(tower);
        EXPECT_EQ(Held(true), std::vector{EBiom::Nine});

        Player stranger;
        stranger._id = "c";
        // A player who is in no group gets an empty list.
        EXPECT_TRUE(Map.GetSocialMapBiomOpen(stranger, false).empty());
    }

    TEST_F(SocialMapInfoTest, PersonsTravelAndJoinTheirLikes)
    {
        auto& player = *Map.Players[0]->Players[0];
        const auto away = AddPerson(player, EBiom::Nine, 4);
        away->PersonMoveBiom(EBiom::Ten, 3);
        const auto later = AddPerson(player, EBiom::Ten, 6);
        // Two of the three rounds of the journey: he still counts as being in Nine, with one round
        // to go.
        Rounds(2);
        EXPECT_EQ(away->Position, EBiom::Nine);
        EXPECT_EQ(away->Time, 1);
        Rounds(1);
        ASSERT_EQ(player.Persons.size(), 2u);
        // The newcomer goes into the one who was there first: 6 and 4 make 10, and the traveller
        // leaves the list.
        EXPECT_EQ(player.Persons[1], later);
        EXPECT_EQ(later->Count, 10);

        PersonA->PersonMoveBiom(EBiom::Seventeen, 1);
        Rounds(1);
        // The flag is set by the round of arrival and is gone after the next one.
        EXPECT_TRUE(PersonA->IsInBiom() && PersonA->Exchange);
        Rounds(1);
        EXPECT_FALSE(PersonA->Exchange);
    }

    TEST_F(SocialMapInfoTest, ATestAdmitsTheBestOfTheQueue)
    {
        const auto mine = MakeRef<SocialMapBuilding>(EBiom::Nine, ESocMapBuilding::Mine);
        // The test runs for two rounds after the one that starts it.
        mine->TimeTest = 2;
        Map.MineOrLair.push_back(mine);
        auto& player = *Map.Players[0]->Players[0];
        std::vector<Ref<SocialPerson>> queue;
        for (int i = 0; i < 3; ++i)
        {
            queue.push_back(AddPerson(player, EBiom::Nine));
            // Different names keep the three from joining into one person.
            queue.back()->Name += std::to_string(i);
            queue.back()->PersonMoveEncounter(mine->_id);
        }
        Rounds(1);
        ASSERT_TRUE(mine->TestGo);
        // Possible only now, since the round above has started the test and given each of them his
        // part in it.
        queue[1]->Test->Progress = 5;
        Rounds(1);
        EXPECT_EQ(queue[1]->Test->Place, 1);
        // The other two have made equal progress, and the one who came later is placed last.
        EXPECT_EQ(queue[2]->Test->Place, 3);
        Rounds(1);
        EXPECT_FALSE(mine->TestGo);
        EXPECT_EQ(queue[1]->PositionInBiom, mine->_id);
        // Those who were not admitted are listed in the order in which they queued.
        EXPECT_EQ(Map.PersonDontExecuteTask, (std::vector{queue[0], queue[2]}));
        Rounds(3);
        EXPECT_FALSE(mine->TestGo); // there is room for one
    }

    // ---- monsters ----

    TEST_F(SocialMapInfoTest, MonstersStrikeByTheirStrength)
    {
        const auto port = Map.GetBuilding(EBiom::Nine);
        // The strengths stand on both sides of each limit: 20 still strikes for 5, 21 already for
        // 10, and from 71 on it is 35.
        for (const auto& [strength, blow] : std::map<int, int>{{20, 5},
                                                               {21, 10},
                                                               {30, 10},
                                                               {31, 15},
                                                               {38, 15},
                                                               {39, 20},
                                                               {45, 20},
                                                               {46, 25},
                                                               {49, 25},
                                                               {50, 30},
                                                               {70, 30},
                                                               {71, 35}})
        {
            // Set anew for each case, because the blow of the case before has weakened the port.
            port->LevelBuilding = 3;
            port->building->CountStrength = 200;
            const auto monster = AddMonster(11, 1, strength); // at the last point of the ring around it
            const auto lair = MakeRef<SocialMapBuilding>(EBiom::Four, ESocMapBuilding::Lair);
            // The lair keeps its own list of the monsters it has sent out. A monster is spent by
            // its blow and must vanish from this list as well as from the map.
            lair->CountOfLivesMonster = {monster};
            Map.MineOrLair = {lair};
            Rounds(1);
            EXPECT_EQ(port->building->CountStrength, 200 - blow) << strength;
            EXPECT_TRUE(Map.Monsters.empty());
            EXPECT_TRUE(lair->CountOfLivesMonster.empty());
        }
    }

    TEST_F(SocialMapInfoTest, MonstersChooseTheNearestAndStrongest)
    {
        // Along the ring of Nine, 26 steps long: a raised spaceport is as near as the shorter way round.
        Map.GetBuilding(EBiom::Nine)->LevelBuilding = 1;
        // Going on would take 20 steps, while turning back takes about 6 of the 26, so it turns.
        // Its Coordinate then grows, as the end of the way is further off.
        const auto monster = AddMonster(11, 20);
        Rounds(1);
        EXPECT_EQ(monster->direction, ESocialMapWay::Back);
        EXPECT_EQ(monster->Coordinate, 21);

        // At a crossing it turns onto the way that leads to its target, and goes on at once.
        const auto& way = Map.WayOfMonsters[4]; // ends at the crossing with the ring
        const auto other = AddMonster(4, static_cast<int>(way.Way.size()) - 39);
        Rounds(1);
        EXPECT_EQ(other->Position, 11);
        EXPECT_NE(other->Coordinate, 27 - 7);
    }

    TEST_F(SocialMapInfoTest, MonstersThatMeetMergeWithTheirKind)
    {
        // Gives the monsters a target to walk to.
        Map.GetBuilding(EBiom::Nine)->LevelBuilding = 1;
        AddMonster(11, 10);
        AddMonster(11, 10);
        // Stands at the same point as the other two but is of another kind, so it must not join
        // them.
        AddMonster(11, 10)->IdIco = 2;
        Rounds(1);
        ASSERT_EQ(Map.Monsters.size(), 2u);
        // Three quarters of 20 and 20.
        EXPECT_EQ(Map.Monsters[0]->StrengthMax, 30);
        // The one without a partner goes through the same reckoning, so its 20 become 15.
        EXPECT_EQ(Map.Monsters[1]->StrengthMax, 15);
    }

    TEST_F(SocialMapInfoTest, ABrokenMonsterDoesNotStopTheRound)
    {
        // There are 53 ways, so neither 99 nor -1 is the index of one.
        AddMonster(99, 5);
        AddMonster(-1, 5);
        PersonA->PersonMoveBiom(EBiom::Ten, 1);
        Rounds(1);
        // He has arrived, so the round went on past both monsters.
        EXPECT_EQ(PersonA->Position, EBiom::Ten);
    }

    // With a single raised building, from every point of every way: none walks to and fro for ever.
    TEST_F(SocialMapInfoTest, MonstersArriveWithinTwoHundredRounds)
    {
        const auto target = Map.GetBuilding(EBiom::Seven);
        target->LevelBuilding = 3;
        // So strong that no blow costs a level, which would change the target during the test.
        target->building->CountStrength = 1'000'000;
        for (int way = 0; way < static_cast<int>(Map.WayOfMonsters.size()); ++way)
            for (int ahead = 1; ahead <= static_cast<int>(Map.WayOfMonsters[way].Way.size()); ++ahead)
                AddMonster(way, ahead)->IdIco = 1000 * way + ahead; // each of its own kind: none merge
        Rounds(200);
        EXPECT_TRUE(Map.Monsters.empty());
        // More than 1'000 points are lost, so over 200 monsters have struck. An empty list alone
        // could also mean that they were merely dropped.
        EXPECT_LT(target->building->CountStrength, 999'000); // 5 points each
    }

    // ---- modules ----

    TEST_F(SocialMapInfoTest, ModulesAreOfferedFromTheBiomsAround)
    {
        // Nine has the neighbours One, Six, Ten and Seventeen.
        for (const auto& biom : Map.Players[0]->BiomsData)
            biom->Explored = biom->Id == EBiom::Nine || biom->Id == EBiom::Ten;
        // The lair in Ten draws its reward from the modules of its own biome.
        Map.MineOrLair.push_back(MakeRef<SocialMapBuilding>(EBiom::Ten, ESocMapBuilding::Lair, Map.ModulesReward, 1));
        // This takes One out of the offer: its modules are missing from the expected ones, though
        // it is an unexplored neighbour too.
        Map.GetBuilding(EBiom::One)->CountMineOrLair = 1;

        // Two modules each from the unexplored Six and Seventeen, and from the explored Ten only
        // what its lair holds.
        std::vector<Ref<BaseModule>> expected;
        for (const auto biom : {EBiom::Six, EBiom::Seventeen})
            for (int i = 0; i < 2; ++i)
                expected.push_back(Map.ModulesReward.at(biom)[i]);
        const auto reward = Map.MineOrLair[0]->ModuleReward;
        expected.push_back(reward);
        EXPECT_THAT(Map.GetModulesFromSocialMap(A), testing::UnorderedElementsAreArray(expected));
        // The reward of the lair stays in the list of its biome, where the lookup by id below can
        // find it.
        EXPECT_EQ(Map.ModulesReward.at(EBiom::Ten).size(), 6u);
        EXPECT_EQ(Map.GetBiomNameByModule(reward->_id), BiomInfo::Name(EBiom::Ten));
        EXPECT_EQ(Map.GetBiomNameByModule(expected[0]->_id), BiomInfo::Name(EBiom::Six));
    }

    TEST_F(SocialMapInfoTest, MinesAndLairsComeUpWhereSomebodyCanGetIn)
    {
        SocialMapSample::AddMinesAndLairs(Map, 60);
        // Makes sure that the loop below has enough places to look at.
        EXPECT_GT(Map.MineOrLair.size(), 30u);
        for (const auto& place : Map.MineOrLair)
            EXPECT_TRUE(IsTower(Map.GetBuilding(place->IdBiom)->building->TypeBuilding));
        // A biome with a count above zero is left out of the offered modules, so a spaceport,
        // where no mine or lair comes up, must have one from the start.
        for (const auto& biom : Map.BuildingBiomsData)
            EXPECT_TRUE(IsTower(biom->building->TypeBuilding) || biom->CountMineOrLair > 0) << "it promises none";
    }

    TEST_F(SocialMapInfoTest, PlaysOnAfterItWasStored)
    {
        const auto port = Map.GetBuilding(EBiom::Nine);
        port->LevelBuilding = 2;
        port->building->CountStrength = 60;
        const auto stored = Serialization::FromBsonA<SocialMapInfo>(Serialization::ToBsonA(Map));
        ASSERT_TRUE(stored) << stored.Error();
        auto map = *stored;
        // The ways point to buildings, and reading has made new ones. They have to be linked again
        // before the map can be played.
        map.LoadWayOfMonster();
        const auto copy = map.GetBuilding(EBiom::Nine);
        copy->LevelDownSpaceport(10);
        // Of the 60 points 50 are left, half of the 100 that a spaceport has at level 2.
        EXPECT_EQ(copy->building->Strength, 0.5f);
        // Compares pointers: the way must lead to the building of the new map, not to an equal
        // copy.
        EXPECT_EQ(map.WayOfMonsters[11].TargetEnd, copy);
    }
}
