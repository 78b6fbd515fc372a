/*
 * Scatters random obstacles, and now and then a help, over the free cells of a board. InitPomehi
 * collects those cells, lets DrawKinds choose as many kinds as a fixed share of them allows, and
 * has Place put each on a cell of its own. All draws use the board's dice. Apart from a module,
 * what is placed is also recorded in the recipe's first stage, which must therefore exist. Corners
 * and totals are brought up to date once, after the last placement.
 */
#include "client/craft/quests/Obstacles.h"

#include "client/craft/rules/Board.h"
#include "common/craft/BaseReciept.h"
#include "common/craft/CraftCommon.h"
#include "common/util/MathExtensions.h"

namespace Trelvane::Client::Obstacles
{
    namespace
    {
        constexpr float Share = 0.15f;                                    // of the free cells
        // Indexed by the number of an EMarks value, so the order must follow that enum, with the
        // helping kinds last.
        constexpr int Weights[] = {-1, -1, -1, -1, -2, -2, -2, -3, 1, 2}; // by kind
        constexpr int HelpMayCome = -3, HelpComes = -6;                   // of their sum

        void Place(Board& board, EMarks kind, Position at)
        {
            auto& stage = *board.Recept->StageList.front();
            // The entry is stored first, and the board gets the stored one.
            const auto mark = [&](CraftQuestMarkTypes type)
            { board.CreateOneMark(stage.Marks.emplace_back(Mark{at.X, at.Y, type})); };
            const auto cast = [&](CraftSpellTypes type)
            { board.CreateSpell(stage.Spells.emplace_back(CraftSpellSaved{type, "", {at}})); };
            switch (kind)
            {
            case EMarks::Move: return mark(CraftQuestMarkTypes::Move);
            case EMarks::Add: return mark(CraftQuestMarkTypes::PowerUp);
            case EMarks::MoveCorr: return mark(CraftQuestMarkTypes::Move2);
            case EMarks::AddCorr: return mark(CraftQuestMarkTypes::Add2);
            case EMarks::Glass: return cast(CraftSpellTypes::ThreeLineGlassBlock);
            case EMarks::Shreder: return cast(CraftSpellTypes::ShrederSmall);
            case EMarks::SilverCube: return cast(CraftSpellTypes::ThreeLineCubeBlock);
            case EMarks::GoldCube: return cast(CraftSpellTypes::ThreeLineCube);
            case EMarks::Module: return board.GraveModule(at, false);
            case EMarks::CloseCell:
                stage.BorderList.push_back({at.X, at.Y, BorderTypesE::Closed});
                board.CellAt(at).Grid.Status = {GridStatusTypes::UnUse};
            }
        }
    }

    // Hindrances lower the balance and helps raise it. Two CloseCell draws take it from 0 to -3
    // and, if no help came between, to -6, where only the two cubes can be drawn. A SilverCube
    // then makes it -5, and all kinds are possible again.
    std::vector<EMarks> DrawKinds(int count, Random& dice)
    {
        constexpr int FirstHelp = ToNumber(EMarks::SilverCube), Kinds = std::size(Weights);
        std::vector<EMarks> kinds;
        for (int balance = 0; std::ssize(kinds) < count;)
        {
            const int least = balance <= HelpComes ? FirstHelp : 0;
            const int kind = least + dice.Next((balance <= HelpMayCome ? Kinds : FirstHelp) - least);
            balance += Weights[kind];
            kinds.push_back(static_cast<EMarks>(kind));
        }
        return kinds;
    }

    void InitPomehi(Board& board)
    {
        Board::Places free;
        for (const auto at : Board::AllPlaces())
            if (!board.Has(at, GridStatusTypes::UnUse) && !board.Has(at, GridStatusTypes::Occupied) &&
                !board.IsBusy(at))
                free.push_back(at);
        // 40 free cells give 6 kinds and 3 give none. The count cannot exceed the cells, so the
        // draw below always has one left.
        for (const auto kind : DrawKinds(MathExtensions::Round(static_cast<float>(free.size()) * Share), board.Dice))
        {
            const auto chosen = free.begin() + board.Dice.Next(static_cast<int>(free.size()));
            Place(board, kind, *chosen);
            free.erase(chosen);
        }
        board.DrawFieldCorner(board.Recept->StageList.front()->BorderList);
        board.Recalculate();
    }
}
