/*
 * Plays whole quests from turns written as short strings. Begin puts a fresh copy on the board and
 * has to come first; Take plays one turn and goes on to the next stage when one is finished;
 * Progress tells how near the win is. Wins joins the three to judge a solution, and the search
 * uses them with the random turns of AnyTurn to find a new one.
 */
#include <fmt/ranges.h>

#include "client/craft/CraftQuestGoals.h"
#include "client/craft/quests/QuestGoal.h"
#include "client/craft/quests/Solutions.h"
#include "client/craft/rules/BoardFixture.h"
#include "common/protocol/Serialization.h"
#include "common/texts/FileResource.h"

// Every delivered quest and puzzle can be won without help. Solutions.txt has a line for each: its name and the turns.
// After a change of a board, the disabled test looks for the lines that are missing or wrong, and prints them.
namespace Trelvane::Client
{
    class QuestLineTest : public BoardFixture
    {
    protected:
        using Turns = std::vector<std::string>;

        // A Dummy has no goals, and Progress would throw when it looked them up, so these are left
        // out.
        static std::vector<Ref<BaseReciept>> Quests()
        {
            std::vector<Ref<BaseReciept>> quests;
            for (const auto& text : {FileResource::Reciepts(), FileResource::Puzzles()})
            {
                const auto recipes = Serialization::FromJson<std::vector<Ref<BaseReciept>>>(text.value());
                std::ranges::copy_if(*recipes, std::back_inserter(quests),
                                     [](const auto& recipe) { return recipe->ReceptType != ReceptTypes::Dummy; });
            }
            return quests;
        }

        void Begin(const Ref<BaseReciept>& quest)
        {
            // Play changes a recipe's own numbers, but not its stages.
            Open(MakeRef<BaseQuestReciept>(static_cast<BaseQuestReciept&>(*quest)));
            // Take and Progress both count on this, so it must go back together with the board.
            stage_ = 0;
        }

        bool Take(const std::string& turn)
        {
            // Two digits name a cell, the column first. "12>34" moves from (1, 2) to (3, 4),
            // "12!34" casts, "12+" engraves, and anything else after the cell is the id of an
            // element to place: "12MetallRed". The text needs at least three characters, and no
            // column or row may go beyond 9.
            const auto place = [&](size_t at)
            { return Position{static_cast<uint8_t>(turn[at] - '0'), static_cast<uint8_t>(turn[at + 1] - '0')}; };
            const bool isTaken = turn[2] == '>'   ? board->TryMove(place(0), place(3))
                                 : turn[2] == '+' ? board->TryEngrave(place(0))
                                 : turn[2] == '!' ? board->Ability.TryCast(place(0), place(3))
                                                  : board->TryPlace(place(0), turn.substr(2));
            board->Settle();
            // The next stage is laid out within the turn that finishes the last one, so a solution
            // needs no sign for it. After the final stage the board stays as it is.
            if (board->Fill.FinishPercent <= 0 && stage_ + 1 < board->Recept->StageList.size())
            {
                board->InitField(*board->Recept->StageList[++stage_]);
                board->Recalculate();
                board->Settle();
            }
            return isTaken;
        }

        // 1 when it is won.
        float Progress() const
        {
            const auto& goals = goals_.at(board->Recept->Name);
            float sum = 0;
            for (const auto& goal : goals)
            {
                const auto [value, wanted, isMet] = QuestGoal::Measure(*goal, *board);
                // The 1 added to the divisor keeps an unmet goal below a full point even when its
                // number is reached: 3 of 3 gives 0.75.
                sum += isMet ? 1 : static_cast<float>(value) / static_cast<float>(wanted + 1);
            }
            // The stages still to come count like unmet goals. With two goals and three stages,
            // both goals met in the first stage give 2 / 4, and only in the last stage 2 / 2. So 1
            // can't be reached early.
            return sum / static_cast<float>(goals.size() + board->Recept->StageList.size() - 1 - stage_);
        }

        bool Wins(const Ref<BaseReciept>& quest, const Turns& turns)
        {
            Begin(quest);
            // Stops at the first turn that the board refuses, so a solution with one impossible
            // turn doesn't win.
            return std::ranges::all_of(turns, [this](const auto& turn) { return Take(turn); }) && Progress() >= 1;
        }

        std::string AnyTurn(Random& dice) const
        {
            const auto sign = [](Position at)
            { return std::string{static_cast<char>('0' + at.X), static_cast<char>('0' + at.Y)}; };
            Turns adds, moves;
            // Collects what the board allows now, in the notation that Take reads: moves and casts
            // for cells with an element while steps are left, engravings and placings where
            // something can be put.
            for (const auto at : Board::AllPlaces())
                if (const auto element = board->ElementAt(at); element && board->Recept->Steps > 0)
                {
                    for (const auto to : board->MoveTargets(*element))
                        moves.push_back(sign(at) + ">" + sign(to));
                    for (const auto& offer : board->Ability.Offers(element))
                        moves.push_back(sign(at) + "!" + sign(offer.Target->Place()));
                }
                else if (board->CanPlace(at))
                {
                    if (board->CanEngrave(at))
                        moves.push_back(sign(at) + "+");
                    for (const auto& id : board->ElementsInStock())
                        adds.push_back(sign(at) + id);
                }
            // Placing comes first: the other turns are chosen only when nothing can be placed, or
            // one time in four. An empty text means that no turn is left.
            const auto& turns = adds.empty() || (!moves.empty() && dice.Next(4) == 0) ? moves : adds;
            return turns.empty() ? "" : turns[static_cast<size_t>(dice.Next(static_cast<int>(turns.size())))];
        }

    private:
        CraftQuestGoals::Table goals_ = CraftQuestGoals::All();
        size_t stage_ = 0;
    };

    TEST_F(QuestLineTest, EveryQuestAndPuzzleCanBeWon)
    {
        for (const auto& quest : Quests())
        {
            // Without this, a quest whose goals are met at once would pass with any solution that
            // the board accepts.
            EXPECT_FALSE(Wins(quest, {})) << quest->Name << " is won from the start";
            EXPECT_TRUE(Wins(quest, SolutionOf(quest->Name))) << quest->Name;
        }
    }

    // The best play so far is changed in a few turns and played to its end by chance.
    TEST_F(QuestLineTest, DISABLED_FindsSolutions)
    {
        constexpr int Plays = 400, MostTurns = 60;
        Random dice;
        for (const auto& quest : Quests())
        {
            Turns best = SolutionOf(quest->Name);
            if (Wins(quest, best))
                continue;
            // Below any real progress, so that the first play is taken even if it gets nowhere.
            float bestProgress = -1;
            for (int play = 0; play < Plays && bestProgress < 1; ++play)
            {
                Begin(quest);
                Turns turns;
                // Only a turn that the board has accepted is written down, so the list can be
                // played again from the start.
                const auto take = [&](const std::string& turn)
                { return !turn.empty() && Take(turn) && (turns.push_back(turn), true); };
                // The place of the change can also be just past the end, and then it changes
                // nothing. Two times in three the rest of the old play is tried after it;
                // otherwise the play is cut off there and goes on by chance.
                const int changed = dice.Next(static_cast<int>(best.size()) + 1),
                          kept = dice.Next(3) ? MostTurns : changed;
                for (int i = 0; i < std::min<int>(kept, static_cast<int>(best.size())) && Progress() < 1; ++i)
                {
                    // A chance turn goes in at the chosen place and, one time in sixty, anywhere
                    // else. At the chosen place the old turn follows it half the time, so the
                    // change is either an insertion or a replacement.
                    if (i == changed || dice.Next(MostTurns) == 0)
                        take(AnyTurn(dice));
                    if (i != changed || dice.Next(2))
                        take(best[static_cast<size_t>(i)]);
                }
                while (Progress() < 1 && turns.size() < MostTurns && take(AnyTurn(dice)))
                    ;
                // An equal play also takes over, which lets the search wander on when it can't
                // improve at once.
                if (Progress() >= bestProgress)
                    std::tie(best, bestProgress) = std::pair(turns, Progress());
            }
            // A solution is printed as a line for Solutions.txt; a failed search prints how far it
            // got.
            std::cout << fmt::format("{} {}", quest->Name,
                                     bestProgress < 1 ? fmt::format("only {}", bestProgress)
                                                      : fmt::format("{}", fmt::join(best, " ")))
                      << std::endl;
        }
    }
}
