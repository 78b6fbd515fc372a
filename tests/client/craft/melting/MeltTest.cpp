/*
 * Checks the two halves of melting against each other: the furnace with MeltStats on the client's
 * side, and ArmorCraft::Melt, which has to accept the result. Fixed seeds make the rolls the same
 * in every run, and a failure names its round.
 */
#include <gtest/gtest.h>

#include "client/craft/melting/Furnace.h"
#include "client/craft/melting/MeltStats.h"
#include "common/equipment/BaseArmor.h"
#include "common/player/craft/ArmorCraft.h"
#include "common/protocol/Serialization.h"

namespace Trelvane::Client
{
    TEST(MeltTest, ALockHoldsTheRarityForOneRoll)
    {
        Random dice;
        dice.Seed(1);
        int falls = 0;
        for (int round = 0; round < 100; ++round)
        {
            Furnace furnace{.RarType = ERarety::Epic, .IsLocked = true};
            furnace.Roll(dice, false, false);
            EXPECT_GE(furnace.RarType, ERarety::Epic);
            // The first roll has used up the lock, so this one may fall. More than half of the
            // hundred rounds have to.
            furnace.Roll(dice, false, false);
            falls += furnace.RarType < ERarety::Epic;
        }
        EXPECT_GT(falls, 50);
    }

    // The player would lose an armour that he has melted honestly.
    TEST(MeltTest, TheServerTakesWhateverAFurnaceGives)
    {
        Random dice;
        dice.Seed(2);
        for (int round = 0; round < 300; ++round)
        {
            // The divisors 3, 2, 5 and 7 share no factor, so every combination of type and choices
            // comes up within 210 rounds, and there are 300.
            const BaseArmor scheme(static_cast<EArmorType>(ToNumber(EArmorType::Light) + round % 3), ERarety::Rare, 90,
                                   EArmorStructure::Metall, EHeroRace::Admar);
            Furnace furnace;
            furnace.Roll(dice, false, true);
            const MeltStats::Choice choice{round % 2 == 0, round % 5 < 2,
                                           round % 7 < 3 ? std::optional(EStat::Red) : std::nullopt};
            // The clone is changed and the scheme isn't, because Melt needs both to compare them.
            auto melted = Serialization::DeepClone(scheme);
            MeltStats(scheme, furnace.GainStats, choice).RecalculateStatsByParts(melted, nullptr);
            const auto taken = ArmorCraft::Melt(scheme, melted);
            ASSERT_TRUE(taken) << round << ": " << taken.Error();
            ASSERT_EQ((*taken)->Price, melted.Price) << round;
        }
    }
}
