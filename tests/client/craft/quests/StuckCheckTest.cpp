/*
 * Lays out small boards and checks which deed StuckCheck proposes when play can't go on, or that
 * it proposes none while there is still a way. The steps given to Open are the hammers of these
 * cases. Both tests open a board, pair it with goals and compare what MakeDeathResolution answers.
 */
#include "client/craft/quests/StuckCheck.h"

#include "client/craft/rules/BoardFixture.h"

namespace Trelvane::Client
{
    using StuckCheckTest = BoardFixture;

    TEST_F(StuckCheckTest, TheGoodHeroGetsTheDeedThatWouldHelp)
    {
        using enum Stuck::EDeed;
        constexpr auto Fill = std::nullopt;
        const struct
        {
            const char* What;
            Rows Drawn;
            int Hammers, Stock;
            std::optional<EStat> Goal;
            std::optional<Stuck::EDeed> Deed;
            int Strikes = 1;
        } cases[] = {
            {"an element can be added", {"rb."}, 0, 1, Fill, {}},
            {"the stock has run out", {"rb."}, 5, 0, Fill, PickGold},
            {"only a move is left", {"rb."}, 1, 0, EStat::Durability, {}},
            {"and no hammer for it", {"rb."}, 0, 0, EStat::Durability, Hammers},
            {"full, and seven hammers short", {"rb"}, 1, 1, EStat::ThreeLine, Hammers, 3},
            {"full, and too few are awake", {"rb"}, 1, 1, EStat::Awakend, Wake},
        };
        for (const auto& given : cases)
        {
            // The stock is set on the board that Open returns; a value set earlier would be lost
            // with the board before it.
            Open(given.Drawn, {"Add", "Move"}, given.Hammers).ExtraElementsAmout["MetallRed"] = given.Stock;
            const auto stat = MakeRef<CraftQuestGoalCollectStat>();
            stat->Stat = given.Goal.value_or(EStat::Durability);
            // Eight asked for and one hammer held leave the seven of the ThreeLine case, which
            // expects three strikes.
            stat->Amout = 8;
            const Ref<CraftQuestGoals> goals[] = {given.Goal ? Ref<CraftQuestGoals>(stat)
                                                             : MakeRef<CraftQuestGoalDefaultTarget>()};
            const auto stuck = StuckCheck(*board, goals, true).MakeDeathResolution();
            EXPECT_EQ(stuck ? std::optional(stuck->Deed) : std::nullopt, given.Deed) << given.What;
            // Without a resolution the count is taken as 1, the default of Strikes, so those cases
            // need not name it.
            EXPECT_EQ(stuck ? stuck->Strikes : 1, given.Strikes) << given.What;
        }
    }

    // The red element has no free side and the awake one stays put, so adding at (3, 1) is the one
    // way on. A Block mark leaves its cell open while a hammer remains: with 1 the deed is not
    // Hammers, with 0 it is.
    TEST_F(StuckCheckTest, ACellThatHasClosedWithTheLastHammerWaitsForOne)
    {
        const Ref<CraftQuestGoals> goals[] = {MakeRef<CraftQuestGoalDefaultTarget>()};
        for (const int hammers : {1, 0})
        {
            const auto recipe = DrawnRecipe({"rb."}, {"Add", "Move"}, hammers);
            GiveSide(*recipe, {2, 1}, EElementState::GoodAwake, 1); // it can't be moved there
            recipe->StageList.front()->Marks = {{3, 1, CraftQuestMarkTypes::Block}};
            Open(recipe);
            const auto stuck = StuckCheck(*board, goals, true).MakeDeathResolution();
            EXPECT_EQ(stuck && stuck->Deed == Stuck::EDeed::Hammers, hammers == 0);
        }
    }
}
