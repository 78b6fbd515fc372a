/*
 * Measures how far a board has come towards a goal. Measure looks up the statistic of a collecting
 * goal through ValueOf and treats every other goal as one of filling the board. Nothing is stored
 * or changed, so a result holds only for the board as it was at the call.
 */
#include "client/craft/quests/QuestGoal.h"

#include "client/craft/CraftQuestGoals.h"
#include "client/craft/rules/Board.h"
#include "common/craft/BaseReciept.h"

namespace Trelvane::Client::QuestGoal
{
    namespace
    {
        int ValueOf(EStat stat, const Board& board)
        {
            const auto isAwake = [&](const Board::Elem& element)
            {
                return element->State() != EElementState::NeutralSleep &&
                       !board.Has(element->Place(), GridStatusTypes::Block);
            };
            switch (stat)
            {
            case EStat::Durability: return ToIntTruncated(board.Recept->Durability);
            case EStat::Slot: return board.Recept->Slots;
            case EStat::Casin: return board.Recept->Casing;
            case EStat::ThreeLine: return board.Recept->Steps;
            case EStat::Awakend: return static_cast<int>(std::ranges::count_if(board.Elements(), isAwake));
            case EStat::Modules: return static_cast<int>(board.FiguresList.size());
            // Statistics from Strength upwards without a case of their own share the lead of good
            // over evil, which may be negative: 5 against 12 gives -7.
            default: return stat >= EStat::Strength ? ToIntTruncated(board.GoodPowerS - board.EvilPowerS) : 0;
            }
        }
    }

    Progress Measure(const CraftQuestGoals& goal, const Board& board)
    {
        const auto* stat = dynamic_cast<const CraftQuestGoalCollectStat*>(&goal);
        // FinishPercent runs down, so the filling is done at 0.
        if (!stat)
            return {board.Fill.TotalFilledCellNoBlock, board.Fill.TotalFreeCell, board.Fill.FinishPercent <= 0};
        const int value = ValueOf(stat->Stat, board);
        return {value, stat->Amout, value >= stat->Amout};
    }

    bool IsLeftBehind(const CraftQuestGoals& goal, size_t goals, bool isLastStage)
    {
        // With three goals the filling goal is dropped on the last stage; with two it still
        // counts.
        return goals > MostOnAStage && isLastStage && dynamic_cast<const CraftQuestGoalDefaultTarget*>(&goal);
    }
}
