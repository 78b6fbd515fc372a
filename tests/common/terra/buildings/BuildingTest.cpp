/*
 * Checks the sums and the state of a single building: energy and synergy, build time, prices, its
 * place and its combat potential. Most tests take a copy out of the reference that MakeBuilding
 * returns and set its fields directly before asking. Two things are easy to miss here: asking for
 * a combat profile changes the building, and CopyFrom ties two buildings together instead of
 * separating them.
 */
#include "common/terra/buildings/Building.h"

#include "common/equipment/combat/CombatProfile.h"
#include "common/player/MainConstants.h"
#include "common/player/Times.h"
#include "common/player/goods/CurrencyAmmout.h"
#include "common/player/goods/ECurrency.h"
#include "common/terra/TestMap.h"
#include "common/terra/buildings/BuildingType.h"

namespace Trelvane::Common
{
    TEST(BuildingTest, EnergyMakesSynergy)
    {
        auto building = *MakeBuilding(EBuilding::EcoConcentrator); // takes 40, gives 0.5
        building.Boost = 2;
        // The result is what remains of the energy: 60 - 40 = 20, or 20 - 40 = -20 when it falls
        // short. Synergy is 0.5 times the share received, plus 0.1 that comes with the boost of 2:
        // 0.5 + 0.1 = 0.6 with full supply and 0.25 + 0.1 = 0.35 with half. The surplus of 20 adds
        // nothing.
        EXPECT_FLOAT_EQ(building.SetEnergyFromGenerators(60), 20);
        EXPECT_FLOAT_EQ(building.Synergy, 0.6F);
        EXPECT_FLOAT_EQ(building.SetEnergyFromGenerators(20), -20);
        EXPECT_FLOAT_EQ(building.Synergy, 0.35F);
        building.Up = 3;
        building.Form = 1;
        EXPECT_FLOAT_EQ(building.GetMaxEnergy(), 78);

        auto box = *MakeBuilding(EBuilding::ZBox); // takes none
        // With a need of zero there is no share to compute. The exact comparison also fails on
        // infinity and NaN, which a division by that zero would give.
        box.SetEnergyFromGenerators(10);
        EXPECT_EQ(box.Synergy, 0);
    }

    TEST(BuildingTest, BuildTimeGrowsWithLevelAndForm)
    {
        struct Case
        {
            int Form, Up, Seconds;
            // Rows that leave out the state are timed as new builds.
            EBuildingState State = EBuildingState::Build;
        };
        // The build rows fit 5 * 2.7^Up * (Form + 1), cut to whole seconds: form 2 at level 2
        // gives 5 * 7.29 * 3 = 109.35, so 109. Restoring at level 1 takes 4 seconds where building
        // takes 13.
        for (const auto& [form, up, seconds, state] :
             {Case{0, 0, 5}, Case{0, 1, 13}, Case{0, 2, 36}, Case{0, 3, 98}, Case{1, 1, 27}, Case{2, 2, 109},
              Case{0, 1, 4, EBuildingState::Restore}})
        {
            auto building = *MakeBuilding(EBuilding::DTurret);
            building.Form = form;
            building.Up = up;
            building.State = state;
            EXPECT_EQ(building.GetBuildTime(), seconds) << form << " " << up;
        }
    }

    TEST(BuildingTest, Prices)
    {
        auto turret = *MakeBuilding(EBuilding::DTurret);
        const int dron = MainConstants::GetGoldCost(ECurrency::DronRed);
        turret.HP = 0.5F;
        // The expected sums are taken from the price of a dron, so they follow it when it changes.
        // Adding 3 before dividing by 4 rounds up, while the next line rounds down: with a dron at
        // 10, repair would be 3, destroying 2 and restoring 15.
        EXPECT_EQ(turret.GetRepearCost().Ammount, (dron + 3) / 4);
        EXPECT_EQ(turret.GetDestroyGoldCost(), dron / 4);
        EXPECT_EQ(turret.GetRestoreCost().Ammount, dron * 3 / 2);
        EXPECT_EQ(turret.GetAddFormCost().Ammount, 2);
        const auto battery = MakeBuilding(EBuilding::ZBattery);
        // A whole building costs nothing to repair, but the price still names its currency.
        EXPECT_EQ(battery->GetRepearCost().Currency, ECurrency::DronBlue);
        EXPECT_EQ(battery->GetRepearCost().Ammount, 0);
    }

    TEST(BuildingTest, PositionInATemplateTurnsThereAndBack)
    {
        TerrainDataDescription terra;
        terra.X = 2;
        terra.Y = 3;
        for (const auto rotation : {ETerraConnectorRotate::None, ETerraConnectorRotate::Clockwize90,
                                    ETerraConnectorRotate::Clockwize180, ETerraConnectorRotate::Clockwize270})
        {
            terra.R = rotation;
            auto building = *MakeBuilding(EBuilding::Wall, Ann, 65, -83);
            building.RY = 90;
            building.SetPositionToTemplate(terra);
            // Going there and back would also pass if both calls did nothing, so one turn is
            // checked halfway. Cell (2, 3) has its middle at 60, -90, which puts the building at
            // 5, 7 inside it. Undoing the quarter turn gives -7, 5 and takes RY from 90 to 0.
            if (rotation == ETerraConnectorRotate::Clockwize90)
                EXPECT_EQ(std::tuple(building.X, building.Z, building.RY), std::tuple(-7, 5, 0));
            building.SetPositionFromTemplate(terra);
            EXPECT_EQ(std::tuple(building.X, building.Z, building.RY), std::tuple(65, -83, 90));
        }
    }

    TEST(BuildingTest, PlacesAreComparedWithTheirHeight)
    {
        const auto turret = MakeBuilding(EBuilding::DTurret, Ann, 12, -5);
        auto other = *turret;
        // Heights are compared with a tolerance: 0.05 is still the same place, 0.1 is another one.
        other.Y = 0.05F;
        EXPECT_TRUE(turret->EqualsByCoordinates(other));
        other.Y = 0.1F;
        EXPECT_FALSE(turret->EqualsByCoordinates(other));
        // The text id is made of the kind, X and Z. The height is not part of it.
        EXPECT_EQ(turret->GetIdFromPos(), "DTurret12_-5");
        EXPECT_EQ(turret->GetIntIdFromPos(), TerraPos(12, 0, -5).GetIntIdFromPos());
    }

    TEST(BuildingTest, AskingForThePotentialKeepsTheLevel)
    {
        const auto wall = MakeBuilding(EBuilding::Wall);
        wall->Up = 3;
        EXPECT_GT(wall->GetCP(), 0);
        EXPECT_EQ(wall->Up, 3);
        // Unlike GetCP, this call writes to the building: the level goes from 3 to 5 and stays
        // there. The second call has other arguments, yet it returns an equal profile and does not
        // raise the level again.
        const auto profile = wall->GetCombatProfile(3, true, true);
        EXPECT_EQ(wall->Up, 5);
        EXPECT_EQ(wall->GetCombatProfile(1, false, true), profile);
        EXPECT_EQ(wall->Up, 5);
    }

    TEST(BuildingTest, UnknownKindStandsThereAndDoesNothing)
    {
        // No row exists for this number, so Type() is null and each question below has to be
        // answered without it.
        auto building = *MakeBuilding(static_cast<EBuilding>(12345));
        EXPECT_EQ(building.Type(), nullptr);
        EXPECT_EQ(building.GetSize(), 0);
        EXPECT_EQ(building.GetGoldCost(), 0);
        EXPECT_FALSE(building.CanUpgrade());
        EXPECT_GE(building.GetCP(), 0);
    }

    TEST(BuildingTest, CopiesShareTheirEffects)
    {
        const auto from = MakeBuilding(EBuilding::TacticRadar), to = MakeBuilding(EBuilding::TacticRadar);
        from->SetEnergy(7);
        to->HP = 0.25F;
        to->CopyFrom(from.get());
        // The energy is added to the source after the copy and still shows in the target, 7 + 1 =
        // 8, because both now use the same effects. HP is not copied and stays 0.25.
        from->AddEnergy(1);
        EXPECT_EQ(to->GetEnergy(), 8);
        EXPECT_EQ(to->HP, 0.25F);
    }
}
