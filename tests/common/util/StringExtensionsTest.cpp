/*
 * Fixes the exact output of the text helpers and of the small parsers in Util, mostly with inputs
 * where a simpler rule would give something else. Cyrillic samples tell letters from bytes, and
 * separators at the end of a text show whether an empty part counts. The cases are independent,
 * except that the friend list test applies its changes in order to one list.
 */
#include "common/util/StringExtensions.h"

#include <gtest/gtest.h>

#include "common/equipment/combat/DamageBonus.h"
#include "common/player/PlayerAccount.h"
#include "common/player/bonuses/EBonus.h"
#include "common/protocol/people/Friend.h"
#include "common/terra/positions/MapPos.h"
#include "common/util/Util.h"

namespace Trelvane::Common
{
    using namespace StringExtensions;

    TEST(StringExtensionsTest, TablesDropEmptyRowsAndKeepEmptyCells)
    {
        const std::vector<Row> table{{"a", "", "b"}, {"c", "d", ""}};
        // Semicolon and tab both end a cell. The blank line and the last line break add no row,
        // while the semicolon before that break leaves an empty third cell.
        EXPECT_EQ(SplitTable("a;;b\r\n\r\nc\td;\n"), table);
        EXPECT_TRUE(SplitTable("").empty());
        EXPECT_EQ(SplitList("a;b\tc\r\n\nd"), (std::vector<std::string>{"a;b\tc", "d"}));
    }

    TEST(StringExtensionsTest, CountsLettersAndNotBytes)
    {
        // The mark counts towards the limit: 5 allows four letters and the ellipsis. The word has
        // 8 letters in 16 bytes, so the next case fits only if letters are counted.
        EXPECT_EQ(SubstringFirst("Железный", 5), "Желе…");
        EXPECT_EQ(SubstringFirst("Железный", 8), "Железный");
        // Ё lies outside the range from А to Я in Unicode, so a plain range check would miss this
        // capital.
        EXPECT_EQ(SplitUpperCased("HeroNameЁж"), " Hero Name Ёж");
        EXPECT_EQ(ToUpper("Ёлка, ель и fir №1"), "ЁЛКА, ЕЛЬ И FIR №1");
        EXPECT_FALSE(IsValidPassword("лось"));
        EXPECT_TRUE(IsValidPassword("лоси1"));
    }

    TEST(StringExtensionsTest, ChecksMailAddresses)
    {
        // The last part may have six letters, as in museum; below, seven, one, or a letter with a
        // digit are refused.
        for (const char* good : {"a@b.io", "first.second-x@mail.host.museum"})
            EXPECT_TRUE(IsValidEmail(good)) << good;
        for (const char* bad : {"A@b.io", "a@b", "a@b.toolong", "a@b.c", "a@b.c1", "a..b@c.io", "@b.io", "a@b@c.io",
                                "a b@c.io", ".a@b.io", ""})
            EXPECT_FALSE(IsValidEmail(bad)) << bad;
    }

    TEST(StringExtensionsTest, WritesNumbersShort)
    {
        EXPECT_EQ(ToStringPlusMinus(0) + ToStringPlusMinus(3) + ToStringPlusMinus(-3), "0+3-3");
        EXPECT_EQ(ToStringPlusMinus(0.4f) + ToStringPlusMinus(0.5f) + ToStringPlusMinus(-1.6f), "0+1-1");
        // The sign is taken before rounding, so -0.01 keeps its minus as -0. The exact tie 1.25
        // goes to the even digit, 1.2.
        EXPECT_EQ(ToStringPlusMinus(1.25f, 1) + ToStringPlusMinus(-0.01f, 1), "+1.2-0");
        EXPECT_EQ(ToStringProc(0.25f), "25%");
        // Short forms start at 10 000 and 10 000 000 and cut the rest: 9 999 999 is 9999K, not
        // 10000K.
        EXPECT_EQ(ToCostString(9'999) + " " + ToCostString(10'000) + " " + ToCostString(9'999'999) + " " +
                      ToCostString(10'000'000),
                  "9999 10K 9999K 10M");
        // Hours run on a twelve-hour clock: 15 is written as 03 and midnight as 12.
        EXPECT_EQ(ToStringFileName(DateTime::Of(2024, 3, 2, 15, 4, 5)), "2024-03-02_03-04-05");
        EXPECT_EQ(ToStringFileName(DateTime::Of(2024, 3, 2)), "2024-03-02_12-00-00");
    }

    TEST(StringExtensionsTest, ShowsWhatRecordsHoldButNoSecrets)
    {
        EXPECT_EQ(ToStringAll(MapPos(3, -2)), "X: 3, Y: -2");
        EXPECT_EQ(ToString(MapPos(3, -2), EStringFormat::Names, "/"), "X/Y");
        EXPECT_EQ(ObjToString(std::vector<int>{}) + ObjToString("text") + ObjToString(Ref<MapPos>()), "[0]text[null]");
        PlayerAccount account;
        account.Password = "hash";
        EXPECT_EQ(ToStringAll(account).find("hash"), std::string::npos);
    }

    TEST(UtilTest, ReadsListsOfNamesWithAmounts)
    {
        EXPECT_EQ(Util::ParseCounts<EBonus>("ZBox:5, zplate:15,ZTrap"),
                  (std::vector<Count<EBonus>>{{EBonus::ZBox, 5}, {EBonus::ZPlate, 15}, {EBonus::ZTrap, 1}}));
        EXPECT_TRUE(Util::ParseCounts<EBonus>("").empty());
        // An amount that is no number counts as 0, whereas a missing amount counts as 1.
        EXPECT_EQ(Util::ParseCount<EBonus>("ZBox:many").ToString(), "ZBox: 0");
    }

    TEST(UtilTest, ReadsDamageBonuses)
    {
        // The closing slash leaves an empty third part, which is read as None with 0.
        const auto bonuses = Util::ParseDamageBonus("Building:6/Mob:0.5/");
        ASSERT_EQ(bonuses.size(), 3u);
        EXPECT_EQ(Util::ToCsv(bonuses), "Building:6/, Mob:0.5/, None:0/");
    }

    TEST(UtilTest, ReadsParametersOfALink)
    {
        // The value stays encoded and ends at the next equals sign.
        EXPECT_EQ(Util::GetParam("https://host/path?a=1&b=2%20x=3", "b"), "2%20x");
        EXPECT_EQ(Util::GetParam("https://host/path?a=1&b=2", "c"), std::nullopt);
        EXPECT_EQ(Util::GetParam("https://host/path", "a"), std::nullopt);
    }

    TEST(UtilTest, AFriendListFollowsItsChanges)
    {
        std::vector<Ref<BaseFriend>> list;
        const auto change = [&](const char* id, EFriendState state)
        {
            auto entry = MakeRef<BaseFriend>();
            entry->Id = id;
            entry->State = state;
            Util::Change(list, entry);
        };
        change("a", EFriendState::WaitApprove);
        change("b", EFriendState::Friend);
        // A known Id changes the entry in place, so "a" stays first and the list does not grow.
        change("a", EFriendState::Friend);
        ASSERT_EQ(list.size(), 2u);
        EXPECT_EQ(list[0]->State, EFriendState::Friend);
        change("a", EFriendState::Removed);
        ASSERT_EQ(list.size(), 1u);
        EXPECT_EQ(list[0]->Id, "b");
    }

    TEST(UtilTest, NewEquipmentIsSharpFrom79To100Percent)
    {
        std::set<int> sharpenings;
        for (int i = 0; i < 2000; ++i)
            sharpenings.insert(Util::GetProk());
        EXPECT_EQ(*sharpenings.begin(), 79);
        EXPECT_EQ(*sharpenings.rbegin(), 100);
    }
}
