/*
 * Checks the tables of abilities, classes and spells, which are read from text with one row for
 * each entry. Abilities that share a group become partners, and each class picks its six abilities
 * from the same table. The spell list is shared state that reading fills anew, so its test starts
 * by loading its own rows.
 */
#include "common/equipment/abilities/PlayerClass.h"
#include "common/equipment/abilities/SpellList.h"

namespace Trelvane::Common
{
    namespace
    {
        std::string Row(const std::string& ability, const std::string& groups)
        {
            // The group text brings its own tabs, so one argument fills all the columns after the
            // ability.
            return "Warlok\tЯМ\t2\tCharPower\tкомбо_2Х\t" + ability + "\t" + groups + "\n";
        }

        std::string Partners(const std::vector<PlayerAbilitySynergy>& synergy)
        {
            std::string text;
            for (const auto& entry : synergy)
                text += entry.ToString() + ":" + NameOf(entry.SynergyType) + " ";
            return text;
        }
    }

    TEST(PlayerAbilityTest, SharedGroupsMakePartners)
    {
        const auto table = PlayerAbilityCollection::Parse(
            Row("Flame", "a\t0\t\t\t0\tx") + Row("Lava", "a\tm\t0\t0\t0\tx") + Row("Singe", "a\t0\t0\t0\t0\tx") +
            Row("Acid", "a\tm\t0\t0\t0\tx") + "short\trow\n");
        // Five rows go in and four come out, as the row with too few columns is skipped.
        ASSERT_EQ(table.size(), 4u);
        const auto& lava = *table.TryGet(EAbility::Lava);
        EXPECT_EQ(lava.Energy, EAbilityEnergy::RageMorale);
        EXPECT_EQ(lava.Effect, EAbilityEffect::комбо_2Х);
        // The letter a makes three Mechanical partners, and m makes Acid a Mirror partner as well,
        // so Acid appears twice. The x in the last column, shared by all rows, links nobody.
        EXPECT_EQ(Partners(lava.Synergy), "Flame:Mechanical Singe:Mechanical Acid:Mechanical Acid:Mirror ");
        // A shortened list takes the kinds in turn, Mechanical, Mirror, Mechanical, so both kinds
        // show up before one repeats.
        EXPECT_EQ(Partners(lava.GetSynergyAbilities(3)), "Flame:Mechanical Acid:Mirror Singe:Mechanical ");
        EXPECT_EQ(lava.GetSynergyAbilities(4).size(), 4u);
        EXPECT_TRUE(lava.GetSynergyAbilities(0).empty());
    }

    // The heroes' screen shows two abilities for each energy, in this order.
    TEST(PlayerClassTest, EveryClassHasSixAbilities)
    {
        ASSERT_EQ(PlayerClassCollection::Classes().size(), 36u);
        for (const auto& [type, playerClass] : PlayerClassCollection::Classes())
        {
            ASSERT_EQ(playerClass.Abilities.size(), 6u) << playerClass.ToString();
            for (size_t i = 0; i < 6; ++i)
            {
                const auto& ability = playerClass.Abilities[i];
                // Dividing the place by two gives 0, 0, 1, 1, 2, 2, the number of the energy at
                // each place.
                EXPECT_EQ(ToNumber(ability.Energy), static_cast<int>(i / 2)) << ability.ToString();
                EXPECT_EQ(ability.Taer, playerClass.Tier) << ability.ToString();
                // The two enums are matched by number, so the class characteristics must keep the
                // order of the values from CharPower on.
                EXPECT_EQ(ToNumber(ability.Characteristic),
                          ToNumber(EParamType::CharPower) + ToNumber(playerClass.Characteristic));
                EXPECT_GE(ability.GetSynergyAbilities(5).size(), 2u) << ability.ToString();
            }
        }
        EXPECT_EQ(PlayerAbilityCollection::Abilities().size(), 216u);
        EXPECT_EQ(PlayerClassCollection::GetData(EHeroClass::Warlok).ToString(), "Warlok (Power)");
        EXPECT_THROW(PlayerClassCollection::GetData(EHeroClass::None), std::out_of_range);
    }

    TEST(SpellListTest, KeepsItsSpellsAsText)
    {
        const std::string row =
            "Lava\tAcid\tEnemy\tMorale\t30\tLowHealth\t1,5\t5\tCast\tBossAcid\ttrue\t8\t0.5\tx\t\t-1";
        // The rows use different separators, tabs and semicolons, and 1,5 with a comma is read as
        // 1.5. Empty number fields become 0, as in the cost of Flame.
        SpellList::FromCsv(row + "\nFlame;Heal;Nobody;Rage;;;;;;;;;;;;\n");
        ASSERT_EQ(SpellList::List().size(), 2u);
        const auto* lava = SpellList::Get(EAbility::Lava);
        ASSERT_TRUE(lava);
        EXPECT_FLOAT_EQ(lava->CastTime, 1.5f);
        EXPECT_TRUE(lava->NoEffect);
        EXPECT_EQ(lava->CastEffect, EVisualEffect::BossAcid);
        EXPECT_FLOAT_EQ(lava->Time, 0);
        EXPECT_EQ(SpellList::Get(EAbility::Flame)->EnergyCost, 0);
        EXPECT_EQ(SpellList::Get(EAbility::Singe), nullptr);
        EXPECT_THAT(lava->ToString(), testing::HasSubstr("\"Buff\":\"Acid\""));

        const auto text = SpellList::ToCsv();
        SpellList::FromCsv(text);
        // Text that was written and read again must come out the same. This also shows that a
        // second read does not add its rows to the first.
        EXPECT_EQ(SpellList::ToCsv(), text);
    }
}
