/*
 * Checks which cells of the building grid count as free ground, when their points are shown, and
 * which building a cell names where two overlap. Each test sets a new NavMesh and calls Init
 * before it touches a cell. Plates, cubes and buildings are then put in by hand, and the static
 * functions of GlobalGridController are asked for the outcome.
 */
#include "client/base/grid/GlobalGridController.h"

#include "client/ClientFixture.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/toolkit/Tags.h"
#include "common/terra/TerrainDataDescription.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/buildings/EBuilding.h"
#include "platform/navigation/Navigation.h"
#include "platform/physics/Collider.h"

namespace Trelvane::Client
{
    class GlobalGridControllerTest : public ClientFixture
    {
    };

    // A building would hide a chest, and stand in a rock that drones can still clear away.
    TEST_F(GlobalGridControllerTest, APlateWhereNobodyWalksIsGroundUnlessSomethingStandsThere)
    {
        const struct
        {
            // The tag alone does not decide: x_stone_cube_ and x_rock_crash are both tagged
            // Destroy, yet only the first leaves the cell free.
            const char *Name, *Tag;
            bool IsGround;
        } things[]{{"Trunk", Tags::Untagged, true},
                   {"x_stone_cube_", Tags::Destroy, true}, // goes when the plate is laid
                   {"x_rock_crash", Tags::Destroy, false},
                   {"BoxChest", Tags::Box, false}};
        // Nobody can walk on an empty mesh, so walkable ground cannot be what makes the cell free.
        Navigation::Use(MakeRef<NavMesh>());
        GlobalGridController::Init(60, 60);
        auto& cell = *GlobalGridController::GetSetCell({4, 0, -4});
        // Without a plate the cell is refused, so a true result further down is owed to the plate.
        EXPECT_FALSE(GlobalGridController::SetGridPoint(4, -4)->CanBuild());
        cell.Plate = MakeRef<Building>();
        for (const auto& [name, tag, isGround] : things)
        {
            auto& thing = Object::Create(name);
            thing.Tag = tag;
            thing.GetTransform().SetPosition(cell.Center);
            thing.AddComponent<BoxCollider>();
            // SetGridPoint is called anew for each thing, because it judges the cell by what
            // stands there at that moment.
            EXPECT_EQ(GlobalGridController::SetGridPoint(4, -4)->CanBuild(), isGround) << name;
            // Its collider would otherwise still be at the centre of the cell when the next thing
            // is tried.
            thing.SetActive(false);
        }
    }

    // They may be there since he placed another building.
    TEST_F(GlobalGridControllerTest, ALandWithATacticalCapsuleShowsNoPointsForAnother)
    {
        Navigation::Use(MakeRef<NavMesh>());
        GlobalGridController::Init(60, 60);
        auto& cell = *GlobalGridController::GetSetCell({4, 0, -4});
        cell.Plate = MakeRef<Building>();
        cell.Cube = &Object::Create("Point");
        auto& land = Object::Create("Land").AddComponent<TerraDataBehaviour>();
        land.Data = MakeRef<TerrainDataDescription>();
        land.Data->Owner = PlayerModel::Id();
        // The land is the player's own and has its tactical building already, which is the case in
        // which a second one gets no points.
        land.Data->TB = EBuilding::TacticHarvester;
        auto& map = Object::Create("Map").AddComponent<GlobalMapGenerator2>();
        map.Maps = {{&land}};
        GlobalMapGenerator2::I = &map;
        // The last false shows that the points come back after a tactical round has hidden them.
        for (const bool isTactical : {false, true, false})
        {
            FrameLoop::Hub().Run(GlobalGridController::ShowGridPointsOnMyTerras(true, isTactical));
            FrameLoop::Current().RunFor(1);
            // This refreshes the points around the cell without being told what is being placed.
            // It must neither bring back a cube that the tactical round hid nor hide one that is
            // shown.
            GlobalGridController::ShowGridPoints(cell.Center, 3, std::nullopt); // a rock beside it has gone
            EXPECT_EQ(cell.Cube->IsActive(), !isTactical);
        }
    }

    // Nanites go by the cell: they would sit on the market for good.
    TEST_F(GlobalGridControllerTest, ATurretKeepsItsPlaceWhereTheMarketReachesOverIt)
    {
        Navigation::Use(MakeRef<NavMesh>());
        const auto turret = MakeRef<Building>(), market = MakeRef<Building>();
        turret->Id = EBuilding::DTurret;
        market->Id = EBuilding::TerraMarket;
        market->X = 40;
        market->Z = -40;
        // Gives the turret the first cell that the market covers, so that the two overlap there.
        // Returning true ends the walk; going on would overwrite X and Z with later cells.
        GlobalGridController::ForAllBuildCells(*market,
                                               [&](int x, int z)
                                               {
                                                   turret->X = x;
                                                   turret->Z = z;
                                                   return true; // the first one is at its edge
                                               });
        // Both orders are tried, since the turret must hold its cell whether it is set before the
        // market or after it.
        for (const auto& [first, second] : {std::pair{turret, market}, {market, turret}})
        {
            // The second order must not start with buildings that the first one left in the grid.
            GlobalGridController::Init(100, 100);
            GlobalGridController::SetBuild(first);
            GlobalGridController::SetBuild(second);
            EXPECT_EQ(GlobalGridController::GetCell(*turret)->Building, turret);
            EXPECT_EQ(GlobalGridController::GetCell(*market)->Building, market);
            GlobalGridController::RemoveBuild(*first);
            // The cell goes to whichever building is left. If the turret was first, its removal
            // hands the cell to the market; if the market was first, the turret simply stays.
            EXPECT_EQ(GlobalGridController::GetCell(*turret)->Building, second);
        }
    }
}
