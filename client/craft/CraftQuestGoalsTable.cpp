/*
 * Turns a fixed table of recipe names into the goal objects that belong to them. Fill and Collect
 * write the entries of Rows as constant values, All walks through Rows, and Make builds an object
 * of the matching subclass for each goal in use. The constants stay as they are; whatever changes
 * later, such as IsCompleted, lives in the objects. Giving a recipe other goals means editing its
 * row, and the code around it can stay as long as there are at most two goals of these two kinds.
 */
#include "client/craft/CraftQuestGoals.h"

#include <optional>

namespace Trelvane::Client
{
    namespace
    {
        using enum EStat;

        // A goal as plain data, so that Rows can be a constant expression; objects with virtual
        // functions are made from it later, in Make. Row alone decides whether there is a goal,
        // and Stat alone decides its kind. Fill and Collect set the fields by position, so a
        // change of their order must be made there as well.
        struct Goal
        {
            // Becomes the Id of the object. It is a place and not a count: Quest0_1 has a single
            // goal and yet uses row 1, and Quest2_1 uses rows 1 and 2 with nothing at 0. The two
            // goals of a recipe have different rows throughout the table; keep it so, or both
            // would claim the same place.
            int Row = -1;              // -1: there is no second goal
            // Being optional, it keeps the lack of a stat apart from every real one, so no EStat
            // value has to serve as a marker. Make tests it before reading it.
            std::optional<EStat> Stat; // none: fill the field
            // Counts only when Stat is set. Zero is an amount like any other: Quest4_6 has
            // Strength with 0 and still becomes a collecting goal, so the amount can't be used to
            // tell the two kinds apart.
            int Amount = 0;
        };

        // Writes a goal without a stat, which Make turns into a CraftQuestGoalDefaultTarget. It
        // must stay constexpr, because Rows is built from its results at compile time. The row has
        // to be 0 or more, since All leaves out negative ones.
        constexpr Goal Fill(int row)
        {
            // The empty Stat is what marks this kind; the 0 after it is not read for such a goal.
            return {row, std::nullopt, 0};
        }

        // Writes a goal with a stat, which Make turns into a CraftQuestGoalCollectStat. Row and
        // amount are both int, so swapping them still compiles: Collect(1, ThreeLine, 4) means row
        // 1 and amount 4, while Collect(4, ThreeLine, 1) would mean row 4 and amount 1.
        constexpr Goal Collect(int row, EStat stat, int amount)
        {
            // The stat is wrapped into the optional here, so even an enumerator with the value 0
            // counts as set.
            return {row, stat, amount};
        }

        // One recipe with its one or two goals. The order of First and Second is the order of the
        // finished list and has nothing to do with their rows: Quest0_3 yields the filling goal
        // with Id 1 and then the collecting goal with Id 0. Code that wants a certain row must
        // therefore look at Id and not at the position in the list. A third goal would need
        // another field here and another entry in the inner loop of All.
        struct GoalRow
        {
            // Points to a string literal, which lives as long as the program, so nothing has to be
            // freed. It becomes the key of the table and must match the recipe's name exactly,
            // including capitals and zeros: Puzzle_001 and Puzzle_1 are two different entries.
            const char* Recipe;
            // Has no default of its own, but a row that left it out would still compile, with the
            // defaults of Goal, and would then count as having no first goal.
            Goal First;
            // Left out in rows with a single goal. The empty braces then take the defaults of
            // Goal, so Row is -1 and All passes over it. {"Quest0_1", Fill(1)} thus gives a list
            // of one goal, not a list with an empty second place.
            Goal Second = {};
        };

        // clang-format off
        constexpr GoalRow Rows[] = {
            {"Quest0_1",   Fill(1)},
            {"Quest0_2",   Fill(1)},
            {"Quest0_3",   Fill(1),                     Collect(0, ThreeLine, 6)},
            {"Quest1_1",   Fill(0),                     Collect(1, ThreeLine, 4)},
            {"Quest1_2",   Fill(0),                     Collect(1, ThreeLine, 6)},
            {"Quest1_3",   Fill(0),                     Collect(1, ThreeLine, 6)},
            {"Quest1_4",   Fill(1),                     Collect(0, ThreeLine, 5)},
            {"Quest1_5",   Fill(1)},
            {"Quest1_6",   Fill(1)},
            {"Quest1_7",   Fill(1),                     Collect(0, ThreeLine, 6)},
            {"Quest1_8",   Fill(1),                     Collect(0, ThreeLine, 10)},
            {"Quest1_9",   Fill(1),                     Collect(0, ThreeLine, 7)},
            {"Quest1_10",  Collect(0, ThreeLine, 6)},
            {"Quest1_11",  Collect(0, ThreeLine, 5)},
            {"Quest1_12",  Collect(0, ThreeLine, 8)},
            {"Quest1_13",  Fill(0),                     Collect(1, ThreeLine, 15)},
            {"Quest1_14",  Fill(1),                     Collect(0, ThreeLine, 4)},
            {"Quest1_15",  Fill(1)},
            {"Quest2_1",   Fill(1),                     Collect(2, Awakend, 1)},
            {"Quest2_2",   Fill(1),                     Collect(2, Awakend, 1)},
            {"Quest2_3",   Collect(1, Awakend, 1),      Fill(0)},
            {"Quest2_4",   Fill(1),                     Collect(0, ThreeLine, 10)},
            {"Quest2_5",   Collect(0, Durability, 210)},
            {"Quest2_6",   Collect(0, Durability, 150)},
            {"Quest2_7",   Collect(0, Durability, 151)},
            {"Quest2_8",   Collect(1, Awakend, 2),      Collect(0, Durability, 243)},
            {"Quest2_9",   Collect(0, Durability, 193)},
            {"Quest2_10",  Collect(1, Awakend, 2)},
            {"Quest2_11",  Collect(1, Awakend, 2)},
            {"Quest2_12",  Fill(0),                     Collect(1, Awakend, 2)},
            {"Quest2_13",  Collect(1, Durability, 102), Fill(0)},
            {"Quest2_14",  Collect(0, Durability, 222)},
            {"Quest2_15",  Collect(1, Awakend, 2),      Fill(0)},
            {"Quest3_1",   Fill(0),                     Collect(1, Awakend, 1)},
            {"Quest3_2",   Collect(0, Durability, 111)},
            {"Quest3_3",   Collect(0, Awakend, 4),      Fill(1)},
            {"Quest3_4",   Collect(1, Awakend, 6)},
            {"Quest3_5",   Collect(1, Awakend, 3)},
            {"Quest3_6",   Collect(1, Awakend, 5)},
            {"Quest3_7",   Collect(1, Awakend, 4),      Collect(0, Durability, 244)},
            {"Quest3_8",   Collect(1, Awakend, 2),      Collect(0, Durability, 241)},
            {"Quest3_9",   Collect(0, Durability, 280)},
            {"Quest3_10",  Fill(1)},
            {"Quest3_11",  Fill(0),                     Collect(1, Durability, 320)},
            {"Quest3_12",  Fill(0)},
            {"Quest3_13",  Collect(1, Strength, 4),     Collect(0, Durability, 270)},
            {"Quest3_14",  Fill(1)},
            {"Quest3_15",  Collect(0, Awakend, 10)},
            {"Quest4_1",   Collect(0, Durability, 96),  Collect(1, Strength, 6)},
            {"Quest4_2",   Collect(0, Strength, 1)},
            {"Quest4_3",   Collect(0, Strength, 3)},
            {"Quest4_4",   Collect(0, Strength, 3)},
            {"Quest4_5",   Fill(1),                     Collect(0, Strength, 1)},
            {"Quest4_6",   Fill(1),                     Collect(0, Strength, 0)},
            {"Quest4_7",   Fill(1),                     Collect(0, Strength, 1)},
            {"Quest4_8",   Fill(1),                     Collect(0, Strength, 0)},
            {"Quest4_9",   Collect(1, Durability, 70),  Collect(0, Strength, 0)},
            {"Quest4_10",  Fill(1),                     Collect(0, Strength, 1)},
            {"Quest4_11",  Fill(1),                     Collect(0, Strength, 1)},
            {"Quest4_12",  Fill(1),                     Collect(0, Strength, 1)},
            {"Quest4_13",  Collect(0, Durability, 130)},
            {"Quest4_14",  Collect(0, Durability, 250), Collect(1, Strength, 2)},
            {"Quest4_15",  Collect(0, Durability, 200), Collect(1, Strength, 3)},
            {"Quest5_1",   Fill(1),                     Collect(0, Strength, 5)},
            {"Quest5_2",   Fill(0),                     Collect(1, Strength, 3)},
            {"Quest5_3",   Fill(1),                     Collect(0, Strength, 1)},
            {"Quest5_4",   Collect(0, Durability, 216)},
            {"Quest5_5",   Collect(0, Strength, 10)},
            {"Quest5_6",   Collect(0, Strength, 2)},
            {"Quest5_7",   Fill(1),                     Collect(0, Strength, 10)},
            {"Quest5_8",   Fill(1),                     Collect(0, Strength, 3)},
            {"Quest5_9",   Fill(1),                     Collect(0, Strength, 7)},
            {"Quest5_10",  Fill(1),                     Collect(0, Strength, 0)},
            {"Quest5_11",  Fill(1),                     Collect(0, Strength, 5)},
            {"Quest5_12",  Fill(1),                     Collect(0, Strength, 5)},
            {"Quest5_13",  Fill(1),                     Collect(0, Strength, 5)},
            {"Quest5_14",  Fill(1),                     Collect(0, Strength, 0)},
            {"Quest5_15",  Fill(1),                     Collect(0, Strength, 5)},
            {"Quest6_1",   Collect(0, Casin, 30)},
            {"Quest6_2",   Collect(0, Casin, 30)},
            {"Quest6_3",   Fill(1),                     Collect(0, Casin, 25)},
            {"Quest6_4",   Collect(0, Casin, 21)},
            {"Quest6_5",   Collect(0, Casin, 22)},
            {"Quest6_6",   Collect(0, Casin, 30)},
            {"Quest6_7",   Collect(0, Casin, 21),       Collect(1, Strength, 3)},
            {"Quest6_8",   Collect(1, Casin, 11),       Collect(2, Strength, 3)},
            {"Quest6_9",   Collect(0, Casin, 30)},
            {"Quest6_10",  Collect(1, Strength, 1),     Collect(2, Casin, 22)},
            {"Quest6_11",  Collect(1, Strength, 5),     Fill(0)},
            {"Quest6_12",  Collect(0, Casin, 21),       Fill(1)},
            {"Quest6_13",  Collect(0, Casin, 30),       Fill(1)},
            {"Quest6_14",  Collect(0, Casin, 20)},
            {"Quest6_15",  Collect(0, Casin, 31),       Collect(1, Strength, 10)},
            {"Quest7_1",   Collect(0, Strength, 1)},
            {"Quest7_2",   Collect(0, Strength, 5)},
            {"Quest7_3",   Collect(0, ThreeLine, 5),    Collect(1, Strength, 2)},
            {"Quest7_4",   Collect(1, Strength, 3)},
            {"Quest7_5",   Collect(1, Strength, 2)},
            {"Quest7_6",   Collect(0, Strength, 1)},
            {"Quest7_7",   Collect(0, Strength, 4),     Fill(1)},
            {"Quest7_8",   Collect(0, Strength, 9)},
            {"Quest7_9",   Collect(0, Strength, 6)},
            {"Quest7_10",  Fill(1)},
            {"Quest7_11",  Fill(1)},
            {"Quest7_12",  Collect(0, Strength, 4)},
            {"Quest7_13",  Collect(1, Strength, 3),     Collect(0, Casin, 30)},
            {"Quest7_14",  Collect(1, Casin, 40),       Collect(0, Strength, 1)},
            {"Quest7_15",  Collect(1, Casin, 35),       Collect(0, Strength, 3)},
            {"Quest8_1",   Collect(0, Strength, 1),     Fill(1)},
            {"Quest8_2",   Fill(1),                     Collect(0, Strength, 4)},
            {"Quest8_3",   Fill(1),                     Collect(0, Strength, 6)},
            {"Quest8_4",   Collect(0, Strength, 4)},
            {"Quest8_5",   Collect(0, Strength, 8)},
            {"Quest8_6",   Collect(0, Strength, 4)},
            {"Quest8_7",   Collect(0, Strength, 4)},
            {"Quest8_8",   Collect(0, Strength, 10)},
            {"Quest8_9",   Fill(1),                     Collect(0, Strength, 4)},
            {"Quest8_10",  Collect(0, Strength, 4)},
            {"Quest8_11",  Collect(0, Strength, 2)},
            {"Quest8_12",  Collect(0, Strength, 5),     Collect(1, ThreeLine, 25)},
            {"Quest8_13",  Collect(0, Strength, 6),     Fill(1)},
            {"Quest8_14",  Collect(0, Strength, 2)},
            {"Quest8_15",  Collect(0, Strength, 4),     Collect(1, Casin, 44)},
            {"Quest9_1",   Collect(1, ThreeLine, 5)},
            {"Quest9_2",   Collect(1, ThreeLine, 10)},
            {"Quest9_3",   Collect(1, ThreeLine, 20)},
            {"Quest9_4",   Collect(0, Strength, 13),    Fill(1)},
            {"Quest9_5",   Collect(0, Strength, 8)},
            {"Quest9_6",   Collect(0, Strength, 10),    Fill(1)},
            {"Quest9_7",   Collect(0, Strength, 5),     Collect(1, Casin, 40)},
            {"Quest9_8",   Collect(0, Strength, 10),    Fill(1)},
            {"Quest9_9",   Collect(0, Strength, 0),     Collect(1, Casin, 39)},
            {"Quest9_10",  Collect(0, Strength, 5)},
            {"Quest9_11",  Collect(0, Strength, 4)},
            {"Quest9_12",  Collect(0, Strength, 8),     Fill(1)},
            {"Quest9_13",  Collect(0, Strength, 6)},
            {"Quest9_14",  Collect(1, Casin, 22)},
            {"Quest9_15",  Collect(0, Strength, 6),     Collect(1, ThreeLine, 10)},
            {"Quest10_1",  Fill(1)},
            {"Quest10_2",  Fill(1)},
            {"Quest10_3",  Collect(0, Strength, 4)},
            {"Quest10_4",  Collect(1, ThreeLine, 7)},
            {"Quest10_5",  Collect(1, ThreeLine, 10)},
            {"Quest10_6",  Collect(1, ThreeLine, 15),   Collect(0, Strength, 10)},
            {"Quest10_7",  Collect(0, Strength, 8)},
            {"Quest10_8",  Collect(0, Strength, 10)},
            {"Quest10_9",  Collect(0, Strength, 12)},
            {"Quest10_10", Fill(1)},
            {"Quest10_11", Fill(1)},
            {"Quest10_12", Fill(1)},
            {"Quest10_13", Fill(1),                     Collect(0, Strength, 6)},
            {"Quest10_14", Fill(1),                     Collect(0, Strength, 8)},
            {"Quest10_15", Fill(1),                     Collect(0, Strength, 8)},
            {"Quest11_1",  Collect(0, Strength, 7)},
            {"Quest11_2",  Collect(0, Strength, 13)},
            {"Quest11_3",  Collect(0, Strength, 7)},
            {"Quest11_4",  Collect(0, Strength, 18)},
            {"Quest11_5",  Collect(0, Strength, 18)},
            {"Quest11_6",  Collect(0, Strength, 20)},
            {"Quest11_7",  Collect(0, Strength, 16)},
            {"Quest11_8",  Collect(0, Strength, 18)},
            {"Quest11_9",  Fill(1),                     Collect(0, Strength, 20)},
            {"Quest11_10", Collect(1, Casin, 28)},
            {"Quest11_11", Collect(1, Casin, 44)},
            {"Quest11_12", Collect(1, Casin, 25)},
            {"Quest11_13", Collect(0, Strength, 7)},
            {"Quest11_14", Collect(0, Strength, 10)},
            {"Quest11_15", Collect(0, Strength, 12)},
            {"Quest12_1",  Collect(1, Casin, 30)},
            {"Quest12_2",  Collect(1, Casin, 30)},
            {"Quest12_3",  Collect(1, Casin, 30),       Collect(0, Modules, 2)},
            {"Quest12_4",  Collect(1, Casin, 20),       Collect(0, Modules, 2)},
            {"Quest12_5",  Collect(1, Casin, 30),       Collect(0, Modules, 2)},
            {"Quest12_6",  Collect(1, Casin, 30),       Collect(0, Modules, 2)},
            {"Quest12_7",  Collect(1, Casin, 30),       Collect(0, Modules, 2)},
            {"Quest12_8",  Collect(0, Strength, 10),    Collect(1, Casin, 25)},
            {"Quest12_9",  Collect(1, Casin, 30),       Fill(0)},
            {"Quest12_10", Collect(0, Strength, 4),     Collect(1, ThreeLine, 8)},
            {"Quest12_11", Collect(0, Strength, 10)},
            {"Quest12_12", Collect(0, Strength, 15)},
            {"Quest12_13", Collect(1, Casin, 25),       Collect(0, Modules, 2)},
            {"Quest12_14", Collect(1, Casin, 40),       Collect(0, Modules, 2)},
            {"Quest12_15", Collect(1, Casin, 40),       Collect(0, Modules, 2)},
            {"Quest13_1",  Collect(1, Casin, 40),       Collect(0, Modules, 2)},
            {"Quest13_2",  Collect(1, Casin, 40),       Collect(0, Modules, 2)},
            {"Quest13_3",  Collect(1, Casin, 40),       Collect(0, Modules, 2)},
            {"Quest14_1",  Collect(1, Casin, 40),       Collect(0, Modules, 2)},
            {"Quest14_2",  Collect(1, Casin, 40),       Collect(0, Modules, 2)},
            {"Quest14_3",  Collect(1, Casin, 40),       Collect(0, Modules, 2)},
            {"Puzzle_001", Collect(0, ThreeLine, 4)},
            {"Puzzle_002", Collect(0, ThreeLine, 6)},
            {"Puzzle_003", Fill(1)},
            {"Puzzle_004", Fill(1)},
            {"Puzzle_005", Collect(0, ThreeLine, 4)},
            {"Puzzle_006", Fill(1)},
            {"Puzzle_007", Collect(0, ThreeLine, 3)},
            {"Puzzle_008", Collect(0, ThreeLine, 3)},
            {"Puzzle_009", Collect(0, ThreeLine, 4)},
            {"Puzzle_1",   Fill(1)},
            {"Puzzle_2",   Collect(0, ThreeLine, 6)},
            {"Puzzle_3",   Collect(1, Strength, 1)},
            {"Puzzle_4",   Fill(1)},
            {"Puzzle_5",   Fill(1)},
            {"Puzzle_6",   Fill(1),                     Collect(0, Strength, 1)},
            {"Puzzle_7",   Fill(1)},
            {"Puzzle_8",   Fill(1),                     Collect(0, Strength, 2)},
            {"Puzzle_9",   Fill(1)},
            {"Puzzle_10",  Fill(1),                     Collect(0, Strength, 2)},
            {"Puzzle_11",  Collect(1, Strength, 2)},
            {"Puzzle_12",  Collect(1, Strength, 2)},
            {"Puzzle_13",  Collect(1, Strength, 2)},
            {"Puzzle_14",  Collect(1, Strength, 2)},
            {"Puzzle_15",  Collect(1, Casin, 30)},
            {"Puzzle_16",  Collect(1, Strength, 1)},
            {"Puzzle_17",  Collect(1, Strength, 3)},
            {"Puzzle_18",  Collect(1, Strength, 4)},
            {"Puzzle_19",  Collect(1, Casin, 33)},
            {"Puzzle_20",  Collect(0, ThreeLine, 10)},
            {"Puzzle_21",  Collect(1, Strength, 3)},
            {"Puzzle_22",  Collect(1, Casin, 22)},
            {"Puzzle_23",  Fill(1)},
            {"Puzzle_24",  Fill(1)},
            {"Puzzle_25",  Collect(1, Strength, 4)},
            {"Puzzle_26",  Collect(1, Casin, 30)},
            {"Puzzle_27",  Collect(1, Casin, 31)},
            {"Puzzle_28",  Fill(1)},
            {"Puzzle_29",  Collect(0, ThreeLine, 12)},
            {"Puzzle_30",  Collect(1, Strength, 4)},
            {"Puzzle_31",  Collect(1, Strength, 6)},
            {"Puzzle_32",  Collect(1, Casin, 35)},
            {"Puzzle_33",  Collect(1, Strength, 12)},
            {"Puzzle_34",  Collect(1, Casin, 30)},
            {"Puzzle_35",  Collect(1, Strength, 4)},
            {"Puzzle_36",  Collect(1, Casin, 30)},
        };
        // clang-format on

        Ref<CraftQuestGoals> Make(const Goal& goal)
        {
            // Starts with the filling kind, whose Target is already FillField by default, so a
            // goal without a stat needs nothing more than its Id. The variable has the base type
            // because it may be given the other subclass below.
            Ref<CraftQuestGoals> made = MakeRef<CraftQuestGoalDefaultTarget>();
            // Asks whether a stat is present, not which one it is or how large the amount is.
            if (goal.Stat)
            {
                // Held by its own type at first, since Stat and Amout don't exist in the base
                // type.
                const auto collect = MakeRef<CraftQuestGoalCollectStat>();
                // Has to be set for each collecting goal: the object starts with Durability, and a
                // Strength goal would otherwise pass for a Durability goal.
                collect->Stat = *goal.Stat;
                collect->Amout = goal.Amount;
                // Replaces the default target made above, which nothing else holds. The object now
                // in made is the one that was just filled in.
                made = collect;
            }
            // Comes after the choice of kind, so that one line serves both. Set earlier, the Id
            // would be lost with the replaced object, and a collecting goal would keep Id 0
            // whatever its row. For Collect(1, ThreeLine, 4) the result has Id 1, Stat ThreeLine
            // and Amout 4.
            made->Id = goal.Row;
            return made;
        }
    }

    // Builds the whole table anew and keeps no copy, so each caller gets goals of its own, with
    // IsCompleted false. Base calls it once for each of its objects, to fill QuestsGoals; marking
    // a goal there doesn't touch the result of another call. Since the objects are held by Ref,
    // copying a finished table copies the references and not the goals. A caller that wants
    // untouched goals has to call this function again.
    CraftQuestGoals::Table CraftQuestGoals::All()
    {
        // The map orders its keys as text, so Quest10_1 comes before Quest1_1 and Quest2_1: the
        // order of Rows is not kept between recipes. Its comparison is std::less<>, which lets
        // find take a string_view without making a string first.
        Table table;
        // The inner list holds copies of the two goals, and Make copies their values again, so the
        // finished objects don't refer back to Rows. An entry of the map comes into being only
        // when a goal is added to it; a recipe without a usable goal would have no key at all,
        // rather than an empty list. Two rows with the same name would not replace each other:
        // their goals would gather in one list, in the order of the rows. Quest0_3 passes the test
        // twice and gets two goals, Quest0_1 once and gets one.
        for (const auto& row : Rows)
            for (const auto& goal : {row.First, row.Second})
                if (goal.Row >= 0)
                    table[row.Recipe].push_back(Make(goal));
        return table;
    }
}
