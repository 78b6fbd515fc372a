/*
 * Checks a single cell of land and the triggers planted on it. The cell's text id decides its
 * type, blocks and start position, while its place on the map and its rotation shift that
 * position. Triggers live in the cell and ripen by the shared clock Times::Now, so tests that
 * depend on time set it first.
 */
#include "common/terra/TerrainDataDescription.h"

#include "common/player/Times.h"
#include "common/quests/goals/EMainTarget.h"
#include "common/terra/TerraTrigger.h"
#include "common/util/CollectionsExtensions.h"

namespace Trelvane::Common
{
    TEST(TerrainDataDescriptionTest, IdTellsTheType)
    {
        // The order of checks matters: a leading 999 makes a dummy even of a Silver cell, while
        // 999 in second place does not. Silver is matched in any case, but a lowercase tunnel is
        // plain land.
        const std::pair<const char*, ETerraType> cases[]{
            {"", ETerraType::Start},
            {"0-999-0-0_Tunnel3", ETerraType::Tunnel},
            {"999-0-0-0_X_Silver", ETerraType::Dummy},
            {"0-0-0-0_K_SILVER", ETerraType::Silver},
            {"0-0-0-0_tunnel", ETerraType::Terra},
        };
        for (const auto& [id, type] : cases)
            EXPECT_EQ(TerrainDataDescription::GetTerraType(id), type) << id;
    }

    TEST(TerrainDataDescriptionTest, StrangeTemplateHasNoFeatures)
    {
        // A cell from another machine: neither an empty nor a malformed id may break it.
        for (const auto* id : {"", "_", "7-x", "0-0-0-0_Unknown"})
        {
            TerrainDataDescription terra{id};
            terra.X = 2;
            terra.Y = 1;
            // Without a template only the place counts: 2 * 30 = 60 for x, and -1 * 30 = -30 for
            // z.
            EXPECT_EQ(terra.GetStartPos(), TerraPos(60, 0, -30)) << id;
            EXPECT_EQ(terra.Cubes(), 0);
            EXPECT_EQ(terra.GetMainTarget(true), EMainTarget::None);
            EXPECT_FALSE(terra.IsCanBossSpawn());
        }
    }

    TEST(TerrainDataDescriptionTest, ABunkerTakesNoBlocksFromItsLand)
    {
        const TerrainDataDescription open{"2L-0-13L-4P"}, locked{"2L-0-13L-4P_Bunker"};
        EXPECT_GT(open.Cubes(), 0);
        EXPECT_EQ(locked.Cubes(), open.Cubes());
        EXPECT_EQ(TerrainDataDescription{"13P-0-2P-4L_Bunker_Silver"}.Cubes(), 0);
    }

    TEST(TerrainDataDescriptionTest, StartPositionTurnsWithThePiece)
    {
        TerrainDataDescription terra{"5P-5L-5P-5L_C7"}; // lands at (-4, -5, -8) from the centre
        terra.X = 1;
        terra.Y = 1;
        // The centre is (30, 0, -30), so the landing offset gives 30 - 4 = 26 and -30 - 8 = -38.
        EXPECT_EQ(terra.GetStartPos(), TerraPos(26, -5, -38));
        terra.R = ETerraConnectorRotate::Clockwize90;
        // A quarter turn makes the offset (-4, -8) into (-8, 4) in x and z, and leaves the height
        // alone: 30 - 8 = 22, -30 + 4 = -26.
        EXPECT_EQ(terra.GetStartPos(), TerraPos(22, -5, -26));
        terra.SetId("0-0-0-0_C4");
        EXPECT_EQ(terra.GetStartPos(), TerraPos(30, 0, -30));
    }

    TEST(TerrainDataDescriptionTest, EnemyForceComesBackOrIsDrained)
    {
        struct Case
        {
            float Rate, Before, After;
        };
        // Growth is capped at 1 and never starts from 0. Draining stops at 0.3, but the check
        // comes before the step, so 0.3005 may still end at 0.2995.
        for (const auto& [rate, before, after] : {Case{0.0025F, 0.999F, 1}, Case{0.0025F, 0, 0}, Case{0.0025F, 1, 1},
                                                  Case{-0.001F, 0.3F, 0.3F}, Case{-0.001F, 0.3005F, 0.2995F}})
        {
            TerrainDataDescription terra;
            terra.SetRestore(rate);
            terra.TV = before;
            terra.RestoreValue();
            EXPECT_FLOAT_EQ(terra.TV, after) << rate << " " << before;
        }
    }

    TEST(TerrainDataDescriptionTest, TriggersAreFoundAndRemovedByPlace)
    {
        Times::Now = 1000;
        TerrainDataDescription terra;
        EXPECT_FALSE(terra.RemoveTrigger(TerraPos(), 5));
        const auto plant = terra.CreateTrigger(ETerraTrigger::Plant, TerraPos(12, 1, 8));
        const auto high = terra.CreateTrigger(ETerraTrigger::Storage, TerraPos(10, 1.5F, 10));
        EXPECT_EQ(plant->Stage, ETriggerStage::Init);
        EXPECT_EQ(high->Stage, ETriggerStage::Danger);
        EXPECT_EQ(terra.GetTrigger(TerraPos(12, 1.4F, 8)), plant);
        // The plant is 2 away in both x and z, about 2.8 in a straight line, yet it goes, so the
        // axes are compared separately. The storage is right at the spot but 1.5 up, and stays:
        // height has a tighter limit.
        EXPECT_EQ(terra.RemoveTrigger(TerraPos(10, 0, 10), 2), 1);
        EXPECT_EQ(terra.Triggers, std::vector{high});
        EXPECT_EQ(terra.RemoveTrigger(plant), false);
        EXPECT_EQ(terra.RemoveTrigger(high), true);
    }

    TEST(TerraTriggerTest, RipensAndSpreadsInItsTime)
    {
        Times::Now = 1000;
        TerraTrigger trigger;
        // The time left is divided by 10 and cut towards zero, so 9 and -5 both give 0 and -10 is
        // the first to give -1.
        for (const auto& [left, procent] : {std::pair{19, 1}, {10, 1}, {9, 0}, {-5, 0}, {-10, -1}})
        {
            trigger.RT = Times::After(left);
            EXPECT_EQ(trigger.GrowProcent(), procent) << left;
        }
        // At exactly RT the trigger has not ripened; it does so one second later.
        trigger.RT = Times::Now;
        trigger.TryGrow();
        EXPECT_EQ(trigger.Stage, ETriggerStage::Init);
        ++Times::Now;
        trigger.TryGrow();
        EXPECT_EQ(trigger.Stage, ETriggerStage::Danger);
        // A successful test starts a new wait, so the second call at the same moment fails until
        // six hours have passed.
        EXPECT_TRUE(trigger.ZarazaTest());
        EXPECT_FALSE(trigger.ZarazaTest());
        Times::Now += 6 * Times::Hour;
        EXPECT_TRUE(trigger.ZarazaTest());
    }
}
