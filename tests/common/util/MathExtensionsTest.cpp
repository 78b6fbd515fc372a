/*
 * Pins down the edges of the number and collection helpers: how halves round, which texts count as
 * numbers or members, and which of several equal items is taken. Random picks are judged by the
 * set of values that many draws give. The log test listens to a warning event shared by the whole
 * process, so it clears the subscribers before and after.
 */
#include "common/util/MathExtensions.h"

#include <gtest/gtest.h>

#include "common/player/bonuses/EBonus.h"
#include "common/util/CollectionsExtensions.h"

namespace Trelvane::Common
{
    using namespace MathExtensions;

    TEST(MathExtensionsTest, EveryRoundingHasItsOwnRuleForHalves)
    {
        EXPECT_EQ(Round(2.5f), 3);
        EXPECT_EQ(Round(-2.5f), -3);
        EXPECT_EQ(Round(0.4f), 0);
        // The float nearest to 1.005 is about 1.004999995, so two places give 1.0. Multiplied by
        // 100 in float it would become 100.5 and end as 1.01.
        EXPECT_EQ(Round(1.005f, 2), 1.0f);
        EXPECT_EQ(Round(-0.25f, 1), -0.3f);
        EXPECT_EQ(CompoundInterest(5, 0.5, 0), 5);
        // With a growth of 1 + rate the results are 2.5 and 3.5, and they become 2 and 4: here a
        // half goes to the even neighbour, not away from zero as in Round.
        EXPECT_EQ(CompoundInterest(1, 1.5, 1), 2);
        EXPECT_EQ(CompoundInterest(1, 2.5, 1), 4);
    }

    TEST(MathExtensionsTest, NumbersAreReadWhole)
    {
        EXPECT_EQ(TryParseToInt(" +12 ", 0), 12);
        EXPECT_EQ(TryParseToInt("-7", 0), -7);
        for (const char* text : {"", "1.5", "1 2", "12a", "99999999999", "+-3", "0x10"})
            EXPECT_EQ(TryParseToInt(text, 3), 3) << text;
        EXPECT_EQ(TryParseToFloat(" -2.5e1 ", 0), -25);
        EXPECT_EQ(TryParseToFloat("1,5", 7), 7);
    }

    TEST(MathExtensionsTest, MembersAreReadByNameNumberOrList)
    {
        EXPECT_EQ(TryParseToEnum<EBonus>(" USturdySole "), EBonus::USturdySole);
        EXPECT_EQ(TryParseToEnum<EBonus>("1000"), EBonus::USturdySole);
        EXPECT_EQ(TryParseToEnum<EBonus>("usturdysole"), EBonus::None);
        EXPECT_EQ(TryParseToEnum<EBonus>("usturdysole", true), EBonus::USturdySole);
        EXPECT_EQ(TryParseToEnum<EBonus>("Dron, Ally"), static_cast<EBonus>(3));
        // One unknown name spoils the whole list: the result is None, not Dron.
        EXPECT_EQ(TryParseToEnum<EBonus>("Dron, Nobody"), EBonus::None);
    }

    TEST(MathExtensionsTest, PicksStayInsideTheList)
    {
        std::vector list{1, 2, 3};
        std::set<int> firstTwo, fromTheSecond;
        // If both values are equally likely, 200 draws miss one of them with odds of about 2 to
        // 2^200.
        for (int i = 0; i < 200; ++i)
        {
            firstTwo.insert(RandomS(list, 2));
            fromTheSecond.insert(RandomS(list, 1, 9));
        }
        EXPECT_EQ(firstTwo, (std::set{1, 2}));
        EXPECT_EQ(fromTheSecond, (std::set{2, 3}));
        const int taken = PeekRandom(list);
        EXPECT_EQ(list.size(), 2u);
        EXPECT_EQ(std::ranges::count(list, taken), 0);
        EXPECT_EQ(RandomOrDeafultS(std::vector<int>()), 0);
    }

    TEST(CollectionsExtensionsTest, TheFirstOfEqualsWins)
    {
        using namespace CollectionsExtensions;
        const std::vector<std::pair<char, int>> items{{'a', 3}, {'b', 1}, {'c', 1}, {'d', 3}};
        const auto number = [](const auto& item) { return item.second; };
        EXPECT_EQ(GetMin(items, number).first, 'b');
        EXPECT_EQ(IndexOfMax(items, number), 0);
        // The keys are -3, -1, -1, -3; being all negative, they would show a search that starts at
        // 0 or at the fallback 5.
        EXPECT_EQ(MaxOrDefault(items, [](const auto& item) { return -item.second; }, 5), -1);
        EXPECT_EQ(MaxOrDefault(std::vector<int>(), [](int i) { return i; }, 5), 5);
        EXPECT_EQ(TakeLast(std::vector{1, 2, 3}, 2), (std::vector{2, 3}));
        EXPECT_EQ(TakeLast(std::vector{1, 2, 3}, 5), (std::vector{1, 2, 3}));
    }

    TEST(CollectionsExtensionsTest, AMissingKeyIsReportedWithTheFirstFiveThatAreThere)
    {
        using namespace CollectionsExtensions;
        CLog::DropSubscribers();
        std::string heard;
        CLog::OnWarning.Add([&](const std::string& text, EColor) { heard += text; });
        OrderedMap<EBonus, int> map;
        for (const auto bonus :
             {EBonus::ZTrap, EBonus::ZBox, EBonus::Ally, EBonus::Dron, EBonus::SBochka, EBonus::None})
            AddCount(map, bonus);
        EXPECT_EQ(TryGetValueOrDefaultLog(map, EBonus::ZBox), 1);
        EXPECT_EQ(TryGetValueOrDefaultLog(map, EBonus::Pack), 0);
        // The subscriber holds a reference to the local text, so it must be gone before the test
        // returns.
        CLog::DropSubscribers();
        EXPECT_EQ(heard,
                  "TryGetValueOrDefault EBonus-Int32: Pack not found in 6 - [ZTrap, ZBox, Ally, Dron, SBochka...]");
    }
}
