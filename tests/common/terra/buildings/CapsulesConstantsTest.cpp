/*
 * Checks the numbers behind the capsules: limits raised by synergy, gold that gathers with time,
 * the budget of the radar and the yield of the harvester. Where time is involved, the first call
 * only starts the count, so each of those tests sets Times::Now, asks once and then moves the
 * clock on.
 */
#include "common/terra/buildings/CapsulesConstants.h"

#include "common/player/Times.h"
#include "common/protocol/requests/DestroyRequest.h"
#include "common/terra/TestMap.h"

namespace Trelvane::Common
{
    TEST(CapsulesConstantsTest, SynergyRaisesWhatCapsulesGive)
    {
        const auto building = [](EBuilding id, float synergy)
        {
            auto made = MakeBuilding(id);
            made->Synergy = synergy;
            return made;
        };
        const auto stronghold = building(EBuilding::LandingStronghold, 0.5F);
        // The result is a whole number: 22 fits a limit of 15 raised by half to 22.5 and cut.
        EXPECT_EQ(CapsulesConstants::LandingAllyLimit(*stronghold), 22);
        EXPECT_EQ(CapsulesConstants::LandingDronLimit(*stronghold), 22);
        const auto outpost = building(EBuilding::TacticOutpost, 0.5F);
        EXPECT_EQ(CapsulesConstants::OutpostAdditionAllyLimit(*outpost), 15);
        // With alternative 1 the outpost adds no allies at all, whatever its synergy.
        outpost->SetSynergyAlternative(1);
        EXPECT_EQ(CapsulesConstants::OutpostAdditionAllyLimit(*outpost), 0);
        EXPECT_THROW(CapsulesConstants::GetCapsuleDescription(EBuilding::TacticOutpost), std::out_of_range);
    }

    TEST(CapsulesConstantsTest, GoldGathersUpToItsLimit)
    {
        Times::Now = 1000;
        const auto building = MakeBuilding(EBuilding::EcoAmplifier);
        EXPECT_EQ(CapsulesConstants::GetAddCurrentGold(*building, 0.1F, 5), 0); // only starts to count
        Times::Now += 30;
        EXPECT_FLOAT_EQ(CapsulesConstants::GetAddCurrentGold(*building, 0.1F, 5), 3);
        // Asking does not take the gold: 30 * 0.1 = 3 is there the second time too. After 130
        // seconds it would be 13, but the limit holds it at 5.
        EXPECT_FLOAT_EQ(CapsulesConstants::GetAddCurrentGold(*building, 0.1F, 5), 3);
        Times::Now += 100;
        EXPECT_FLOAT_EQ(CapsulesConstants::GetAddCurrentGold(*building, 0.1F, 5), 5);
    }

    TEST(CapsulesConstantsTest, RadarPaysOutOfItsBudget)
    {
        Times::Now = 1000;
        const auto radar = MakeBuilding(EBuilding::TacticRadar);
        EXPECT_EQ(CapsulesConstants::RadarGetTimeToFull(*radar), 0);
        Times::Now += 5400;
        EXPECT_EQ(CapsulesConstants::RadarGetTimeToFull(*radar), 5400);
        radar->E->Limit = 120.7F;
        // Only whole units are paid, and no more than the budget has: 300 asked of 120.7 gives
        // 120. The fraction stays for later, and the energy grows by what was paid.
        EXPECT_EQ(CapsulesConstants::RadarDestroy(*radar, 300), 120);
        EXPECT_NEAR(radar->E->Limit, 0.7, 0.001);
        EXPECT_EQ(radar->GetEnergy(), 120);
    }

    TEST(CapsulesConstantsTest, HarvesterDigsTheLandOfItsOwner)
    {
        const auto map = MakeMap({"AA.", "..."});
        map->Map.GetTerra(MapPos(1, 0))->Crashed = 70;
        const auto harvester = MakeBuilding(EBuilding::TacticHarvester);
        // Ann owns two cells, and the 70 already dug out of one of them are taken off: 100 + 540 -
        // 70 = 570.
        EXPECT_EQ(CapsulesConstants::GetHarvesterCubes(*harvester, map->Map), 100 + 2 * 270 - 70);
        // Here it stands on the third cell, which is not Ann's. Then even the fixed 100 is lost.
        harvester->X = 60;
        EXPECT_EQ(CapsulesConstants::GetHarvesterCubes(*harvester, map->Map), 0);
        harvester->X = 6000; // beyond the map
        EXPECT_EQ(CapsulesConstants::GetHarvesterCubes(*harvester, map->Map), 0);
    }
}
