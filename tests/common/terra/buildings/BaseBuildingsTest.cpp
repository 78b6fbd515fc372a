/*
 * Checks that the list of all buildings on a map, the memory of old places and the holdings of the
 * players stay in step. Each test fills its own BaseBuildings through Add and then reads the
 * result from the common list, from GetPlayerBuildings or from the questions about a cell. Adding,
 * removing and handing over have to reach all of these, since the same building is seen from
 * several sides.
 */
#include "common/terra/buildings/BaseBuildings.h"

#include "common/terra/TestMap.h"
#include "common/terra/buildings/PlayerBuildings.h"

namespace Trelvane::Common
{
    TEST(BaseBuildingsTest, BuildingSentAgainReplacesTheOldOneEverywhere)
    {
        BaseBuildings buildings;
        buildings.Add(MakeBuilding(EBuilding::DTurret, Ann, 10));
        // Both holdings are taken before the second Add, so the checks below also show that Add
        // changes the holdings already handed out. Bob has nothing yet and still gets one.
        const auto ann = buildings.GetPlayerBuildings(Ann), bob = buildings.GetPlayerBuildings(Bob);
        const auto again = MakeBuilding(EBuilding::DTurret, Bob, 10);
        buildings.Add(again);
        EXPECT_EQ(buildings.Buildings, std::vector{again});
        EXPECT_EQ(ann->CountAll(), 0);
        EXPECT_EQ(bob->BuildingsList, std::vector{again});
        EXPECT_EQ(bob->GetAllBuildingsOfTypeCount(EBuilding::DTurret), 1);
    }

    TEST(BaseBuildingsTest, RemembersWhereSomethingStoodUntilItIsBuiltOver)
    {
        BaseBuildings buildings;
        const auto turret = MakeBuilding(EBuilding::DTurret, Ann, 13), far = MakeBuilding(EBuilding::DTurret, Ann, 14),
                   flag = MakeBuilding(EBuilding::Flag, Ann, 40);
        for (const auto& building : {turret, far, flag})
            buildings.Add(building);
        for (const auto& building : {turret, far, flag})
            buildings.Remove(building);
        // Three were removed, but the flag leaves no memory behind. The other two keep their
        // order.
        EXPECT_EQ(buildings.OldBuildings, (std::vector{turret, far}));
        // The turret stood 3 away and the far one 4 away. Only the first place is built over, so
        // the edge lies between these distances.
        buildings.Add(MakeBuilding(EBuilding::EcoConcentrator, Ann, 10)); // of size 2
        EXPECT_EQ(buildings.OldBuildings, std::vector{far});
    }

    TEST(BaseBuildingsTest, CapsulesPlantsAndFlagsProtectTheLand)
    {
        BaseBuildings buildings;
        const MapPos here(1, 0), beside(2, 0), corner(2, 1);
        EXPECT_FALSE(buildings.IsTerraProtectedFromDestroy(here));
        const auto flag = MakeBuilding(EBuilding::Flag, Ann, 30), plant = MakeBuilding(EBuilding::TacticPlant, Ann, 35);
        buildings.Add(flag);
        buildings.Add(plant);
        EXPECT_TRUE(buildings.IsTerraProtectedFromCapture(here));
        // The second argument names a building to be left out. Without the flag nothing holds the
        // cell, so the plant does not protect it from capture.
        EXPECT_FALSE(buildings.IsTerraProtectedFromCapture(here, flag.get()));
        EXPECT_FALSE(buildings.IsTerraProtectedFromDestroy(here));
        // Until its alternative is 1, the plant does not guard even its own cell from being
        // destroyed.
        plant->SetSynergyAlternative(1); // five cells: its own and those beside it
        EXPECT_TRUE(buildings.IsTerraProtectedFromDestroy(beside));
        EXPECT_FALSE(buildings.IsTerraProtectedFromDestroy(corner));
        // The corner touches the plant's cell only diagonally and was open a line above, so the
        // protection found now comes from the capsule.
        buildings.Add(MakeBuilding(EBuilding::Landing, Bob, 60, -30));
        EXPECT_TRUE(buildings.IsTerraProtectedFromDestroy(corner));
    }

    TEST(BaseBuildingsTest, BuildingsGoWithTheLand)
    {
        BaseBuildings buildings;
        for (const int x : {0, 5, 60})
            buildings.Add(MakeBuilding(EBuilding::DTurret, Ann, x));
        int moved = 0;
        // The callback runs once for each building that moves: those at 0 and 5 stand in the cell,
        // the one at 60 stays with Ann.
        buildings.AddTerraBuildingsToPlayer(Bob, MapPos(0, 0), [&](const Building&) { ++moved; });
        EXPECT_EQ(moved, 2);
        EXPECT_EQ(buildings.GetPlayerBuildings(Bob)->CountAll(), 2);
        EXPECT_EQ(buildings.GetPlayerBuildings(Ann)->CountAll(), 1);
        // An empty name means nobody. The same two buildings leave Bob and are counted in a
        // holding of their own under that name. The callback may be left out.
        buildings.AddTerraBuildingsToPlayer("", MapPos(0, 0));
        EXPECT_FALSE(buildings.Buildings[0]->IsBelongsToAnyPlayer());
        EXPECT_EQ(buildings.GetPlayerBuildings("")->CountAll(), 2);
    }
}
