#pragma once

namespace Trelvane::Client
{
    class Board;

    // What the finished board of an armour is worth.
    struct ArmorOutcome
    {
        int ElementsPrice = 0;
        int ArmorPrice = 0;
        int Experience = 0;
        int Stars = 0; // by the keys

        // Writes the parts, the structure and these numbers into the board's recipe.
        static ArmorOutcome Settle(Board& board);
    };
}
