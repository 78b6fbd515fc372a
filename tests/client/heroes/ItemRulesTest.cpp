/*
 * Covers the rules for items that can be tested without a window: comparing weapons, sorting the
 * armory, changing an asking price, reading typed numbers and listing bonuses. Only the first two
 * need the fixture, which brings a player with one hero and makes weapons that differ in kind and
 * quality. The others feed rows of input to one class and compare the results.
 */
#include <gmock/gmock.h>

#include "client/heroes/armory/ArmorySort.h"
#include "client/heroes/armory/AskingPrice.h"
#include "client/heroes/tuning/AttributeSlot.h"
#include "client/heroes/wargear/ItemComparison.h"
#include "client/lobby/shop/BonusesUIController.h"
#include "common/equipment/abilities/EHeroClass.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/equipment/weapons/BaseWeaponTypes.h"
#include "common/player/Player.h"
#include "common/player/heroes/NewHero.h"
#include "common/terra/EMob.h"

namespace Trelvane::Client
{
    using testing::ElementsAre;

    class ItemRulesTest : public testing::Test
    {
    protected:
        // Rarity is fixed, so two weapons of one kind differ by their quality alone.
        static Ref<BaseWeapon> Weapon(EWeapon kind, int quality)
        {
            return BaseWeaponTypes::Type(kind)->ToWeapon(ERarety::Regular, quality);
        }

        Player Owner;
        // Has to stand below Owner: fields are made in the order of their declaration, and the
        // hero is added to a player who must already exist.
        Ref<Character> Hero = *NewHero{"Veledra", EMob::Geox, EHeroClass::Ranger}.AddTo(Owner);
    };

    TEST_F(ItemRulesTest, OnlyWeaponsOfOneWayOfAttackAreComparedFigureByFigure)
    {
        const auto worse = Weapon(EWeapon::SonicSword, 70), better = Weapon(EWeapon::SonicSword, 100);
        const auto up = ItemComparison::Of(*better, worse.get(), *Hero);
        EXPECT_EQ(up.Mode, ECompareCount::SameType);
        EXPECT_GT(up.Total, 0);
        // The same pair the other way round must change the sign, so the total is seen from the
        // selected weapon and not from the better one.
        EXPECT_LT(ItemComparison::Of(*worse, better.get(), *Hero).Total, 0);
        const auto damage = std::ranges::find(up.Figures, EParamType::MeleeDPS, &ComparedFigure::Stat);
        ASSERT_NE(damage, up.Figures.end());
        EXPECT_GT(damage->Selected, damage->Worn);
        EXPECT_EQ(std::ranges::count(up.Figures, EParamType::RangeDPS, &ComparedFigure::Stat), 0) << "neither shoots";

        EXPECT_EQ(ItemComparison::Of(*better, Weapon(EWeapon::Goliath, 70).get(), *Hero).Mode,
                  ECompareCount::OtherType);
        // A weapon beside itself has nothing to compare, and neither has one beside an empty
        // place, so both get the mode of a different kind.
        EXPECT_EQ(ItemComparison::Of(*better, better.get(), *Hero).Mode, ECompareCount::OtherType);
        EXPECT_EQ(ItemComparison::Of(*better, nullptr, *Hero).Mode, ECompareCount::OtherType);
    }

    TEST_F(ItemRulesTest, EqualEntriesKeepTheirOrderEitherWay)
    {
        const auto order = [&](int direction)
        {
            std::vector<ArmorItem> entries;
            for (const auto& [name, price] : {std::pair{"a", 20}, {"b", 10}, {"c", 20}, {"d", 30}})
                entries.push_back({.Price = price, .OwnerId = name, .Item = Weapon(EWeapon::SonicSword, 80)});
            ArmorySort::Order(entries, ESort::Cost, direction, *Hero);
            std::string names;
            for (const auto& entry : entries)
                names += entry.OwnerId;
            return names;
        };
        EXPECT_EQ(order(1), "bacd");
        // Not simply the first result reversed, which would be "dcab": a and c cost the same and
        // stay in the order they came in.
        EXPECT_EQ(order(-1), "dacb");
    }

    TEST(AskingPriceTest, StaysWithinWhatTheAuctionAllows)
    {
        struct Row
        {
            int Worth, Bonuses;
            std::vector<int> Changes;
            int Price;
        };
        // 500 percent more stops at double the worth, and 90 percent less stops at 750, or at 550
        // with two bonuses. The price doesn't fall below 1. In the last row 27.5 becomes 27 and
        // then 29.7 becomes 29, while rounding only at the end would give 30.
        for (const auto& row : {Row{1000, 0, {10}, 1100},
                                {1000, 0, {500}, 2000},
                                {1000, 0, {-90}, 750},
                                {1000, 2, {-90}, 550},
                                {1, 7, {-99}, 1},
                                {25, 0, {10}, 27},
                                {25, 0, {10, 10}, 29}}) // each step is rounded
        {
            AskingPrice price{row.Worth, row.Bonuses};
            for (const int percents : row.Changes)
                price.Change(percents);
            EXPECT_EQ(price.Price, row.Price) << row.Worth << " " << row.Changes.front();
        }
    }

    TEST(AttributeSlotTest, ReadsNumbersAsPeopleWriteThem)
    {
        // Brackets and a minus behind the number both mean a negative one, and the comma only
        // parts the thousands. "inf" has its own row because the usual parsers of floats accept it
        // as infinity. The results can be compared exactly, as floats hold these values without
        // rounding.
        const std::pair<const char*, std::optional<float>> rows[] = {
            {"  12.5", 12.5f}, {"(3)", -3}, {"4-", -4}, {"+1,200", 1200}, {"", {}}, {"many", {}}, {"inf", {}}};
        for (const auto& [text, number] : rows)
            EXPECT_EQ(AttributeSlot::Parse(text), number) << text;
    }

    TEST(BonusRowsTest, AGroupListsWhatIsSoldAndThenWhatIsOnlyHeld)
    {
        using enum EBonus;
        PlayerBonuses held;
        held.Bonuses = {{CurTrofeyBig, 1}, {ProgressDmg, 2}, {ProgressExp, 0},
                        {SFabrika, 0},     {Chariot, 1},     {D2RecruitmentAccelerator, 3}};
        const auto ids = [&](EBonusGroup group)
        {
            std::vector<EBonus> listed;
            for (const auto& entry : BonusRows::GetEntries(held, group))
            {
                EXPECT_EQ(entry.Count, held.Count(entry.Id));
                listed.push_back(entry.Id);
            }
            return listed;
        };
        // SFabrika is listed although none is held, so it must be one of those sold. ProgressExp
        // has 0 as well and stays out here, but turns up among the boosts below.
        EXPECT_THAT(ids(EBonusGroup::None), ElementsAre(CurTrofeyBig, ProgressDmg, SFabrika));
        EXPECT_THAT(ids(EBonusGroup::Star), ElementsAre(Chariot));
        const auto boosts = ids(EBonusGroup::Usil);
        EXPECT_THAT(boosts, testing::IsSupersetOf({ProgressDmg, ProgressExp, ProgressAP}));
        // Held and sold at once, it must not be listed twice.
        EXPECT_EQ(std::ranges::count(boosts, ProgressDmg), 1);
        // Last because it is held but not sold in this group.
        EXPECT_EQ(boosts.back(), CurTrofeyBig);
    }
}
