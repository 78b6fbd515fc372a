/*
 * Pins down the crafting tables and the arithmetic over them: the order of quests and recipes,
 * lookup by name, and whether held elements or vials suffice for weapon targets. The first tests
 * ask CraftData directly. The later ones use a fixture that picks elements and targets out of
 * shared tables, and compare targets as pointers, so a target matches by identity and not by equal
 * content.
 */
#include "common/player/craft/CraftData.h"

#include <gtest/gtest.h>

#include "common/craft/CraftResult.h"
#include "common/equipment/BaseItem.h"
#include "common/equipment/modules/BaseElement.h"
#include "common/equipment/modules/BaseElementType.h"
#include "common/equipment/modules/BaseElementTypes.h"
#include "common/player/craft/CraftCalculations.h"

namespace Trelvane::Common
{
    TEST(CraftDataTest, TheLineOfQuestsIsWalkedInOrder)
    {
        using namespace CraftData;
        // Fifteen quests make a block, so a position is 15 * block + number - 1: Quest1_1 gives 15
        // + 1 - 1 = 15 and Quest14_15 gives 210 + 15 - 1 = 224. A name that is no quest gives -1.
        for (const auto& [quest, position] :
             {std::pair("Quest0_3", 2), {"Quest1_1", 15}, {"Quest14_15", 224}, {"x", -1}})
            EXPECT_EQ(GetQuestPosition(quest), position) << quest;
        EXPECT_EQ(GetNextQuest({}, 0), "Quest0_1");
        // The played quests are the same in this call and the next, so the second argument alone
        // decides whether the following block opens: 0 yields no quest, 99 yields Quest1_1.
        EXPECT_EQ(GetNextQuest(QuestLevel()[0], 0), "");
        EXPECT_EQ(GetNextQuest(QuestLevel()[0], 99), "Quest1_1");
        EXPECT_EQ(Quests().size(), 189u);
        EXPECT_EQ(Quests().at("Quest8_5").TwoStar, 6);
        EXPECT_EQ(CalculateRewadrs(50, 10, 3), 120);
        EXPECT_EQ(CalculateRewadrs(25, 3, 2), 38);
        EXPECT_EQ(CalculateRewadrs(50, 10, 4), 100);
    }

    TEST(CraftDataTest, TheNextRecipeIsOneWithoutAResult)
    {
        // Builds a block of three recipes in which a null result stands for one not yet played,
        // then asks which follows the current one.
        const auto next = [](const char* current, const std::vector<int>& played)
        {
            OrderedMap<std::string, Ref<CraftResult>> quests;
            for (int i = 3; i >= 1; --i) // kept in another order than played
                quests["Quest1_" + std::to_string(i)] =
                    std::ranges::count(played, i) ? MakeRef<CraftResult>() : nullptr;
            return CraftData::GetNextRec(current, quests);
        };
        EXPECT_EQ(next("Quest1_2", {1, 2}), "Quest1_3");
        // With every recipe played the direct successor is still offered, and after the last one
        // there is nothing.
        EXPECT_EQ(next("Quest1_2", {1, 2, 3}), "Quest1_3");
        EXPECT_EQ(next("Quest1_3", {1, 2, 3}), "");
        // The search turns back to the start: nothing follows Quest1_3, but Quest1_1 still has no
        // result.
        EXPECT_EQ(next("Quest1_3", {2, 3}), "Quest1_1");
        // A current name that is not in the map ends the search, although all three recipes are
        // unplayed.
        EXPECT_EQ(next("Quest1_9", {}), "");
        EXPECT_EQ(CraftData::GetNextRec("a", {{"a", nullptr}}), "");
    }

    TEST(CraftDataTest, ThingsAreFoundByNameAndClass)
    {
        EXPECT_EQ(CraftData::GetItemByName<BaseCraftHero>("hero4")->CrystalPrice, 35);
        // The requested class filters too: the name exists, but as a hero, so asking for a perk
        // gives null.
        EXPECT_FALSE(CraftData::GetItemByName<BasePerk>("hero4"));
        EXPECT_EQ(CraftData::GetItemByName<BasePerk>("Lattice")->PerkType, PerkTypes::Hided);
        EXPECT_EQ(CraftData::Items().size(), 33u);
    }

    class CraftCalculationsTest : public testing::Test
    {
    protected:
        // Throws when no type has this colour and structure, so a changed table stops the test
        // instead of handing on a null element.
        static Ref<BaseElement> Element(EElementColor color, EElementStructure structure, int quantity)
        {
            for (const auto& type : BaseElementTypes::All())
                if (type.ColorType == color && type.Type == structure)
                    return MakeRef<BaseElement>(type.GetNewElement(quantity));
            throw std::logic_error("no such element");
        }

        static const WeaponCraftInfo* Target(int number)
        {
            // Targets are numbered from 1 in these tests, while the table is indexed from 0.
            return &CraftData::CraftWeaponTargets()[size_t(number - 1)];
        }
    };

    using Color = EElementColor;
    using Structure = EElementStructure;

    TEST_F(CraftCalculationsTest, AnElementCountsForItsColoursAndStructures)
    {
        using namespace CraftCalculations;
        const Elements redMetal{Element(Color::Red, Structure::Metall, 3)};
        EXPECT_EQ(GetOkWeaponCrafts(redMetal), (std::vector{Target(1), Target(4), Target(10)}));
        EXPECT_TRUE(GetOkThisWeaponCrafts({}, {}));
        EXPECT_TRUE(GetOkWeaponCrafts({}).empty());
        const std::vector both{Target(1), Target(10)};
        // Each target alone is met by three red metal elements, as the first check shows; together
        // they need five, so the sum decides.
        EXPECT_FALSE(GetOkThisWeaponCrafts(both, redMetal)); // five of each
        EXPECT_EQ(GetElemListForWeaponCraft(redMetal, both), redMetal);

        const auto classes = GetElemetsByTypes(Elements{Element(Color::BlueRed, Structure::Crystal, 2)});
        // One element is filed under both of its colours and its structure, which makes three
        // keys.
        EXPECT_EQ(classes.size(), 3u);
        EXPECT_TRUE(classes.contains(EStruColor::Blue) && classes.contains(EStruColor::Red));
    }

    TEST_F(CraftCalculationsTest, TheLargestHeapsAreTakenFirst)
    {
        using namespace CraftCalculations;
        const Elements held{Element(Color::Red, Structure::Metall, 2), Element(Color::Red, Structure::Plastic, 5),
                            Element(Color::Red, Structure::Crystal, 3)};
        WeaponCraftInfo target;
        target.countRed = 6;
        Elements need;
        // Six red are needed: the heap of 5 is not enough, 5 + 3 = 8 is, and the heap of 2 stays
        // untouched. The result lists the heaps in the order taken.
        EXPECT_TRUE(CheckHasElements(target, GetElemetsByTypes(held), need));
        EXPECT_EQ(need, (Elements{held[1], held[2]}));
    }

    TEST_F(CraftCalculationsTest, EachVialHasASubstitute)
    {
        const auto check = [](std::vector<int> counts, const std::vector<const WeaponCraftInfo*>& targets)
        {
            OrderedMap<EBonus, int> vials;
            // Relies on the vials having consecutive enum numbers from Fial1 on, so counts[3] goes
            // to Fial4.
            for (size_t i = 0; i < counts.size(); ++i)
                vials[EBonus(ToNumber(EBonus::Fial1) + int(i))] = counts[i];
            const bool isEnough = CraftCalculations::GetOkWeaponsFromFials(vials, targets);
            return std::pair(isEnough, vials.at(EBonus::Fial1) + vials.at(EBonus::Fial2) + vials.at(EBonus::Fial4));
        };
        // No Fial1 is held, yet both targets are met and the remaining sum is 0, so both
        // substitutes were spent.
        EXPECT_EQ(check({0, 1, 0, 1, 0, 0}, {Target(1), Target(2)}), std::pair(true, 0));
        // One vial cannot serve two targets. It is used up in the map even though the answer is
        // false.
        EXPECT_EQ(check({1, 0, 0, 0, 0, 0}, {Target(2), Target(1)}), std::pair(false, 0));
    }
}
