// The craft board's rules on the largest board there can be, with all perks: a move with its scan and statistics has
// to stay below 1 ms, laying the stage below 100 ms.

#include <cstdio>

#include "Measure.h"
#include "client/craft/DrawnRecipe.h"
#include "client/craft/rules/Board.h"

namespace Trelvane::Client
{
    namespace
    {
        // No line anywhere, and one free cell at the lower left.
        Ref<BaseReciept> FullBoard()
        {
            std::vector<std::string> rows;
            for (int y = 0; y < Board::SizeY - 1; ++y)
            {
                auto& row = rows.emplace_back();
                for (int x = 0; x < Board::SizeX - 1; ++x)
                    row += "rByRbY"[(x + y) % 6];
            }
            rows.back()[0] = '.';
            const auto recipe = DrawnRecipe(
                rows, {"Add3", "Move", "Chronograph2", "BoostsSlots", "Slot2", "AliancePower", "Power2", "Abilitys4"},
                1'000'000);
            for (uint8_t x = 4; x < Board::SizeX; ++x)
                GiveSide(*recipe, {x, 5}, x % 3 ? EElementState::GoodSleep : EElementState::EvilSleep, 2);
            return recipe;
        }

        int Run()
        {
            const auto recipe = FullBoard();
            const double opened = Microseconds([&] { Board().Open(recipe); });

            Board board;
            board.Open(recipe);
            Position from{2, 1}, to{1, 1};
            bool isMoving = true;
            const double moved = Microseconds(
                [&]
                {
                    isMoving &= board.TryMove(from, to);
                    board.Settle();
                    std::swap(from, to);
                });
            std::printf("%-20s %8.3f ms of 100\n%-20s %8.3f ms of 1\n", "opening a stage", opened / 1000, "a move",
                        moved / 1000);
            return isMoving && opened < 100'000 && moved < 1000 ? 0 : 1;
        }
    }
}

int main()
{
    return Trelvane::Client::Run();
}
