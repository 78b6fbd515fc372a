/*
 * Checks the holding of one player: how buildings enter and leave it, how much room a cell has,
 * how power is counted and how the tactic capsules share their work. The tests fill it with a row
 * of buildings at known places and then ask for totals. Some answers depend on the alternative or
 * the energy of single buildings, which the tests change through the references that the holding
 * gives out.
 */
#include "common/terra/buildings/PlayerBuildings.h"

#include "common/terra/Location.h"
#include "common/terra/TestMap.h"

namespace Trelvane::Common
{
    namespace
    {
        // Puts the kinds in a row for Ann, the first at x 2, the next at 4, 6 and so on. No two
        // share a place, even two of the same kind, so none replaces another by standing where it
        // stood.
        PlayerBuildings Holding(std::initializer_list<EBuilding> ids)
        {
            PlayerBuildings holding(Ann, {});
            int x = 0;
            for (const auto id : ids)
                holding.AddBuilding(MakeBuilding(id, Ann, x += 2));
            return holding;
        }
    }

    TEST(PlayerBuildingsTest, NewLandingCapsuleReplacesTheOldOne)
    {
        auto holding = Holding({EBuilding::Landing, EBuilding::DTurret, EBuilding::LandingAegis});
        EXPECT_EQ(holding.Landing->Id, EBuilding::LandingAegis);
        // Three were added, but the second capsule pushed out the first. The turret between them
        // is not touched.
        EXPECT_EQ(holding.CountAll(), 2);
        EXPECT_EQ(holding.GetCapsulesCount(), 1);
        EXPECT_TRUE(holding.GetAllBuildingsOfType(EBuilding::Landing).empty());
    }

    TEST(PlayerBuildingsTest, RemovalByPlaceTellsWhetherItStoodThere)
    {
        auto holding = Holding({EBuilding::DTurret});
        // With true the building is found by its kind and place, so a newly made one will do. A
        // laser at 2 has the wrong kind, a turret at 3 the wrong place, and a turret at 2 matches.
        EXPECT_FALSE(holding.RemoveBuilding(MakeBuilding(EBuilding::DLaser, Ann, 2), true));
        EXPECT_FALSE(holding.RemoveBuilding(MakeBuilding(EBuilding::DTurret, Ann, 3), true));
        EXPECT_TRUE(holding.RemoveBuilding(MakeBuilding(EBuilding::DTurret, Ann, 2), true));
        EXPECT_EQ(holding.CountAll(), 0);
    }

    TEST(PlayerBuildingsTest, CellHasALimit)
    {
        const auto holding =
            Holding({EBuilding::ZBox, EBuilding::ZBox, EBuilding::DTurret, EBuilding::DTurretB, EBuilding::SArmory});
        Location location;
        location.DopBuilds = 5;
        // The empty cell below gets 25 from the same location. The other 8 come from what stands
        // here, which fits four for each box.
        EXPECT_EQ(holding.GetLimitForTerra(location, MapPos()), 33);
        EXPECT_EQ(holding.GetUsedLimitForTerra(MapPos()), 4); // boxes and walls are free, the armory takes three
        // The same number as above, but from another sum: that one is 1 + 3 places, this one is
        // four buildings out of the five.
        EXPECT_EQ(holding.GetCount(MapPos()), 4);
        EXPECT_EQ(holding.GetLimitForTerra(location, MapPos(1, 0)), 25);
    }

    // The client has asked each for its profile with the force of the land, the server has asked for none.
    TEST(PlayerBuildingsTest, ClientAndServerCountTheSamePower)
    {
        const auto holding = Holding({EBuilding::Landing, EBuilding::Flag, EBuilding::DTurret});
        // This has to come before the loop, because asking for a profile can raise the level of a
        // building for good. The sum must stay the same after that.
        const int onTheServer = holding.CountCP();
        for (const auto& building : holding.BuildingsList)
            building->GetCombatProfile(6, true, true);
        EXPECT_EQ(holding.CountCP(), onTheServer);
    }

    TEST(PlayerBuildingsTest, TacticCapsulesWorkInOneOfTwoWays)
    {
        auto holding =
            Holding({EBuilding::TacticRadar, EBuilding::TacticRadar, EBuilding::TacticRadar, EBuilding::TacticHarvester,
                     EBuilding::Landing, EBuilding::TacticOutpost, EBuilding::TacticOutpost});
        EXPECT_EQ(holding.RadarSpellTime(false), 14400);
        EXPECT_EQ(holding.RadarSpellTime(true), 43200);
        EXPECT_EQ(holding.HarvesterSpellTime(), 2592000);
        // The second way takes half the time: 15 days instead of 30, in seconds.
        holding.GetAllBuildingsOfType(EBuilding::TacticHarvester)[0]->SetSynergyAlternative(2);
        EXPECT_EQ(holding.HarvesterSpellTime(), 1296000);

        const auto radars = holding.GetAllBuildingsOfType(EBuilding::TacticRadar);
        // While the radars are equal, the first is chosen. Then the one with energy 9 is
        // preferred, until alternative 1 takes it out of the choice.
        EXPECT_EQ(holding.GetRadarForDestroyCube(), radars[0]);
        radars[2]->SetEnergy(9);
        EXPECT_EQ(holding.GetRadarForDestroyCube(), radars[2]);
        radars[2]->SetSynergyAlternative(1);
        EXPECT_EQ(holding.GetRadarForDestroyCube(), radars[0]);

        // Of 25 allies 20 remain after the landing capsule, which makes 10 for each of the two
        // outposts. Of 5 allies nobody remains.
        EXPECT_EQ(holding.GetAlliesInOutpost(25, 0), 10); // five fit into the landing capsule
        EXPECT_EQ(holding.GetAlliesInOutpost(25, -2), 0);
        EXPECT_EQ(holding.GetAlliesInOutpost(5, 0), 0);
    }
}
