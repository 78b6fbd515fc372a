/*
 * Checks the names, numbers and member lists which the ENUM and FLAGS macros give to a type. The
 * three enums cover negative values, an alias, a keyword as a name, a narrow base type and bits.
 */
#include "base/Enum.h"
#include "base/Flags.h"

#include <gtest/gtest.h>

namespace Trelvane
{
    // The second letter of the last name is Cyrillic, as some stored names are.
    ENUM(EWallet, int, None = -1, Gold, Crystals, Keys = 0x10, Treasure = Gold, Debt = -300, AСoin, friend_)
    ENUM(ESmall, uint8_t, Zero, Last = 255)
    ENUM(EDoors, int, None, North, South, Long, Cellar = 8)
    FLAGS(EDoors)

    TEST(EnumTest, NamesAndValuesReadBothWays)
    {
        // Numbering goes on from the member before: Debt is -300, so the next two are -299 and
        // -298. A value without a member is written and read as its number, and friend_ loses its
        // underscore.
        const std::pair<EWallet, std::string> cases[] = {
            {EWallet::None, "None"},        {EWallet::Gold, "Gold"},
            {EWallet::Keys, "Keys"},        {EWallet::Debt, "Debt"},
            {EWallet::AСoin, "A\u0421oin"}, {EWallet(77), "77"},
            {EWallet::friend_, "friend"},   {EWallet(-5), "-5"},
        };
        for (const auto& [value, name] : cases)
        {
            EXPECT_EQ(NameOf(value), name);
            EXPECT_EQ(ParseEnum<EWallet>(name), value) << name;
        }
        EXPECT_EQ(ToNumber(EWallet::AСoin), -299);
        EXPECT_EQ(ParseEnum<EWallet>("Treasure"), EWallet::Gold);
    }

    TEST(EnumTest, RefusesWhatIsNoMemberOfTheType)
    {
        // The last text has a Latin C where the member has a Cyrillic letter.
        for (const char* text : {"", "gold", " Gold", "Gold ", "1.5", "0x", "ACoin"})
            EXPECT_FALSE(ParseEnum<EWallet>(text)) << text;
        EXPECT_EQ(ParseEnum<ESmall>("255"), ESmall::Last);
        // Cut down to a uint8_t, 256 would be 0 and pass for Zero.
        EXPECT_FALSE(ParseEnum<ESmall>("256"));
        EXPECT_FALSE(ParseEnum<ESmall>("-1"));
    }

    TEST(EnumTest, ListsMembersInTheOrderOfDeclaration)
    {
        const std::vector<EWallet> expected{EWallet::None, EWallet::Gold, EWallet::Crystals, EWallet::Keys,
                                            EWallet::Gold, EWallet::Debt, EWallet::AСoin,    EWallet::friend_};
        EXPECT_EQ(ValuesOf<EWallet>(), expected);
    }

    TEST(EnumTest, BitsAreNamedByTheirLargestUnions)
    {
        EXPECT_EQ(FlagsNameOf(EDoors::North), "North");
        // North and South are 1 and 2, which Long (3) covers together; 8 remains for Cellar.
        EXPECT_EQ(FlagsNameOf(EDoors::North | EDoors::South | EDoors::Cellar), "Long, Cellar");
        EXPECT_EQ(FlagsNameOf(EDoors::None), "None");
        // No member has bit 64, so the whole value is written as a number, North's bit included.
        EXPECT_EQ(FlagsNameOf(static_cast<EDoors>(64 + 1)), "65") << "a bit without a name";
    }
}
