/*
 * Tests the rules for placing elements in cells, matching colours and changing power, then the
 * helpers that read recipe names and follow quest links. The element tests share a fixture with
 * two cells and one element, which gtest builds anew for each test. Several tests place the
 * element first, because a cell and its element point at each other and a match that destroys the
 * element must also empty the cell. The recipe tests use plain functions and build their own data.
 */
#include "common/craft/CraftCommon.h"

#include <gtest/gtest.h>

#include "common/craft/BaseQuestReciept.h"
#include "common/craft/ElementController.h"
#include "common/equipment/EArmorType.h"
#include "common/equipment/modules/BaseElementTypes.h"
#include "common/player/heroes/EHeroRace.h"

namespace Trelvane::Common
{
    using enum GridStatusTypes;
    using Status = std::vector<GridStatusTypes>;

    namespace
    {
        struct CraftCommonTest : testing::Test
        {
            GridController From, To;
            Ref<ElementController> Crystal = MakeRef<ElementController>();
        };
    }

    TEST_F(CraftCommonTest, AStatusTakesAwayWhatItExcludes)
    {
        // Status is a list, so order and repeats matter in the comparison. Setting Free clears
        // {Block, Occupied} down to {Free} but leaves {UnUse, Block} untouched; ApplyMagic joins
        // Free instead of replacing it; and setting Occupied twice adds no second entry.
        struct
        {
            Status Before;
            GridStatusTypes Set;
            Status After;
        } cases[] = {
            {{UnUse, Block}, Free, {UnUse, Block}},   {{Block, Occupied}, Free, {Free}},
            {{Free}, Occupied, {Occupied}},           {{Occupied}, Occupied, {Occupied}},
            {{Free}, ApplyMagic, {Free, ApplyMagic}},
        };
        for (const auto& c : cases)
        {
            To.Grid.Status = c.Before;
            CraftCommon::ChangeGridStatus(To, c.Set);
            EXPECT_EQ(To.Grid.Status, c.After);
        }
    }

    TEST_F(CraftCommonTest, AnElementLeavesItsCellFreeAndAChipStays)
    {
        int arrived = 0;
        // Only Crystal's arrival adds to the count, so the chip moved to the same cell later
        // cannot raise it.
        To.OnMoveOn.Add([&](Ref<BaseController> content) { arrived += content == Crystal; });
        CraftCommon::MoveToGrid(Crystal, From);
        CraftCommon::MoveToGrid(Crystal, To);
        EXPECT_EQ(From.Cell, nullptr);
        EXPECT_EQ(From.Grid.Status, Status{Free});
        EXPECT_EQ(To.Cell, Crystal);
        // The cell owns the element through a Ref, while the element keeps just its cell's
        // address, so the two do not hold each other alive.
        EXPECT_EQ(Crystal->Grid, &To);
        EXPECT_EQ(To.Grid.Status, Status{Occupied});

        // A chip dropped on an occupied cell must not displace the element: To.Cell is still
        // Crystal.
        CraftCommon::MoveToGrid(MakeRef<ChipController>(), To);
        EXPECT_EQ(To.Cell, Crystal);
        EXPECT_EQ(arrived, 1);
    }

    TEST_F(CraftCommonTest, GoldBreaksAtTheThirdMatchAndOutlivesItsCell)
    {
        // The first two matches report fades 1 and 2. The third reports no fade: it raises
        // OnDestroyElement and sets the cell back to an empty Free one.
        std::vector<int> faded;
        bool destroyed = false;
        Crystal->Elem->ColorType = EElementColor::Gold;
        Crystal->OnChangeFade.Add([&](int count) { faded.push_back(count); });
        Crystal->OnDestroyElement.Add([&] { destroyed = true; });
        CraftCommon::MoveToGrid(Crystal, To);
        Crystal.reset(); // the cell alone holds it

        // The Ref made by the cast lives until the call ends, so the element survives while the
        // third match empties the cell that owned it. A fourth pass would find a null To.Cell.
        for (int i = 0; i < 3; ++i)
            CraftCommon::ChangeElementColorSimple(std::static_pointer_cast<ElementController>(To.Cell),
                                                  EElementColor::Red);
        EXPECT_EQ(faded, (std::vector{1, 2}));
        EXPECT_TRUE(destroyed);
        EXPECT_EQ(To.Cell, nullptr);
        EXPECT_EQ(To.Grid.Status, Status{Free});
    }

    TEST_F(CraftCommonTest, AMatchWithGoldDrawsAColourOfTheElementsOwnGroup)
    {
        // The colour is drawn, so one pass could succeed by luck; fifty passes for each start
        // colour make a wrong draw likely to show.
        for (const auto color : {EElementColor::Red, EElementColor::BlueRed})
            for (int i = 0; i < 50; ++i)
            {
                // Set on each pass, because the match before it has replaced the colour.
                Crystal->Elem->ColorType = color;
                CraftCommon::ChangeElementColorSimple(Crystal, EElementColor::Gold);
                EXPECT_FALSE(Crystal->Elem->IsSameGroup(color)) << NameOf(Crystal->Elem->ColorType);
                // Being below Gold in the enum also means the match cannot turn the element into
                // Gold itself.
                EXPECT_LT(Crystal->Elem->ColorType, EElementColor::Gold);
            }
    }

    TEST_F(CraftCommonTest, PowerRaisesAGoodElementLowersAnEvilOneAndPutsTheEqualToSleep)
    {
        const auto& type = *BaseElementTypes::ElementsTypesList().front();
        // A good element given a power equal to this count falls into NeutralSleep; the other good
        // case uses 5 and keeps its state.
        Crystal->countAllies = 2;
        struct
        {
            EElementState State;
            uint8_t Power;
            int Red;
            EElementState After;
        } cases[] = {
            {EElementState::GoodSleep, 5, type.Red + 5, EElementState::GoodSleep},
            {EElementState::EvilAwake, 3, type.Red - 3, EElementState::EvilAwake},
            {EElementState::GoodAwake, 2, type.Red + 2, EElementState::NeutralSleep},
            {EElementState::NeutralAwake, 7, 1, EElementState::NeutralAwake},
        };
        for (const auto& c : cases)
        {
            *Crystal->Elem = {};
            // The assignment above wipes what the last case left. Colour and type must be put back
            // before ChangePower, since the expected Red starts from the type's own value.
            Crystal->Elem->ColorType = type.ColorType;
            Crystal->Elem->Type = type.Type;
            Crystal->Elem->State = c.State;
            // A marker: good and evil elements get Red worked out from the type, not from this 1,
            // while a neutral one keeps it.
            Crystal->Elem->Red = 1;
            Crystal->ChangePower(c.Power);
            EXPECT_EQ(Crystal->Elem->Power, c.Power);
            EXPECT_EQ(Crystal->Elem->Red, c.Red) << NameOf(c.State);
            EXPECT_EQ(Crystal->Elem->State, c.After) << NameOf(c.State);
        }
    }

    TEST(CraftRecipesTest, ExperienceNamesAndOpenedQuests)
    {
        EXPECT_EQ(CraftCommon::CalculateQuestExperience(3, 2, 0), 1848);
        EXPECT_EQ(CraftCommon::CalculateQuestExperience(1, 5, 3), 1819);
        EXPECT_EQ(CraftCommon::CalculateQuestExperience(3, 10, 5), 19800);
        // No exact figure is asked for, just growth, so a result that wrapped round or stuck at a
        // ceiling before 200 would fail.
        EXPECT_GT(CraftCommon::CalculateQuestExperience(1, 300, 1), CraftCommon::CalculateQuestExperience(1, 200, 1));

        EXPECT_EQ(CraftCommon::GetHeroRace("TerronAnimit"), EHeroRace::Animit);
        // The name holds two armour types, and Medium has to win over the Heavy in front of it.
        EXPECT_EQ(CraftCommon::GetArmorType("HeavyMedium_2"), EArmorType::Medium);

        BaseQuestReciept quest;
        // Quest2_13 ends in the same digit as Quest2_3, so looking at the last character alone
        // would wrongly open it.
        for (const auto& [name, isOpened] : {std::pair("Quest2_3", true), {"Quest2_4", false}, {"Quest2_13", false}})
        {
            quest.Name = name;
            EXPECT_EQ(quest.IsOpened(), isOpened) << name;
        }
    }

    TEST(CraftRecipesTest, AChainIsFoundFromItsMiddleAndEndsWhereALinkIsBrokenOrComesRound)
    {
        std::vector<Ref<BaseReciept>> all;
        // Stores the quest in `all` and also returns it, so a call can add a link and serve as the
        // start of a search.
        const auto add = [&](const char* previous, const char* name, const char* next)
        {
            auto quest = MakeRef<BaseQuestReciept>();
            quest->PrevQuest = previous;
            quest->Name = name;
            quest->NextQuest = next;
            all.push_back(quest);
            return quest;
        };
        const auto names = [&](const Ref<BaseQuestReciept>& start)
        {
            std::string text;
            // A null entry marks a link whose name was not found and is printed as "-".
            for (const auto& quest : CraftCommon::CalculateQuestQuene(start, all))
                text += quest ? quest->Name : "-";
            return text;
        };
        add("", "A", "B");
        const auto middle = add("A", "B", "C");
        add("B", "C", "");
        // Starting at B, the search goes back to A and then forward to C.
        EXPECT_EQ(names(middle), "ABC");
        EXPECT_EQ(names(add("", "D", "none")), "D-");
        // A break on the way back gives a single null, without E itself; a break on the way
        // forward, as with D, keeps what came before it.
        EXPECT_EQ(names(add("none", "E", "")), "-");
        const auto ring = add("G", "F", "G");
        add("F", "G", "F");
        // F and G name each other on both sides. The search must stop after each was listed once;
        // their order is left open.
        EXPECT_EQ(names(ring).size(), 2u);
    }
}
