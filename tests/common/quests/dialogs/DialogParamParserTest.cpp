/*
 * Covers the parser that turns one table cell into conditions. ParseLine cuts a cell at commas and
 * each item at spaces; the getters then read a word by its index, where the leading type name is
 * 0. A word can be read as a name, a fixed or random amount, or part of a comparison.
 */
#include "common/quests/dialogs/DialogParamParser.h"

#include <gtest/gtest.h>

#include "common/quests/dialogs/EDialogEffect.h"
#include "common/terra/holding/TerraPlayer.h"

namespace Trelvane::Common
{
    using Item = DialogParamParser<EDialogCondition>;

    TEST(DialogParamParserTest, ACellHoldsItemsOfWords)
    {
        // Four pieces give three items because the blank one is dropped. Lower-case var matches no
        // member and becomes No.
        const auto items = Item::ParseLine("  Var  x = 5 , ,Currency Gold > 100,var");
        ASSERT_EQ(items.size(), 3u);
        EXPECT_EQ(items[0].ToCsv(), "Var x = 5");
        EXPECT_EQ(items[1].Type, EDialogCondition::Currency);
        EXPECT_EQ(items[2].Type, EDialogCondition::No);
        EXPECT_TRUE(Item::ParseLine(" , ").empty());
        EXPECT_TRUE(Item::ParseLine("").empty());
    }

    TEST(DialogParamParserTest, ComparesWithFourOperatorsAndRefusesOthers)
    {
        EXPECT_TRUE(DialogParams::Compare(5, "=", 5) && DialogParams::Compare(4, "<", 5) &&
                    DialogParams::Compare(6, ">", 5) && DialogParams::Compare(6, "!=", 5));
        EXPECT_FALSE(DialogParams::Compare(5, "<>", 5));
        EXPECT_THROW(DialogParams::Compare(5, ">=", 5), std::runtime_error);
    }

    TEST(DialogParamParserTest, AmountsAreFixedDrawnOrGrowWithTheTerraForce)
    {
        TerraPlayer tp;
        tp.Counters.TerraForce = 40;
        // Half of the force is added: 100 + 0.5 * 40 = 120. The same limit explains why 121 passes
        // below and 120 does not.
        EXPECT_EQ(Item("Ally Capitan 100 0.5 TF").GetIntRangeOrTF(&tp, 2), 120);
        EXPECT_EQ(Item("Ally Capitan 10").GetIntRangeOrTF(&tp, 2), 10);
        EXPECT_EQ(Item("Ally Capitan ten").GetInt(2), 0);
        EXPECT_THROW(Item("Ally Capitan").GetInt(2), std::runtime_error);
        // Integer division maps 10 and 11 to 5 but 12 to 6, so this holds only while the upper
        // bound is left out.
        for (int i = 0; i < 100; ++i)
            EXPECT_EQ(Item("Ally Capitan 10 12").GetIntRange(2) / 2, 5);

        EXPECT_TRUE(Item("Ally Capitan > 100 0.5 TF").TestEqualityOrMore1(121, &tp));
        EXPECT_FALSE(Item("Ally Capitan > 100 0.5 TF").TestEqualityOrMore1(120, &tp));
        EXPECT_TRUE(Item("Ally Capitan").TestEqualityOrMore1(1, &tp));
        EXPECT_FALSE(Item("Ally Capitan").TestEqualityOrMore1(0, &tp));
    }

    TEST(DialogParamParserTest, AWordThatNamesNoMemberIsAnErrorOrTheDefault)
    {
        EXPECT_EQ(Item("Ally Capitan").GetSubCondition<EMob>(1), EMob::Capitan);
        EXPECT_THROW(Item("Ally Kapitan").GetSubCondition<EMob>(1), std::runtime_error);
        EXPECT_THROW(Item("Ally").GetSubCondition<EMob>(1), std::runtime_error);
        EXPECT_EQ(Item("Ally Kapitan").GetSubCondition(EMob::Any, 1), EMob::Any);
    }
}
