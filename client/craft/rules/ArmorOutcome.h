#pragma once

namespace Trelvane::Client
{
    class Board;

    // What the finished board of an armour is worth.
    struct ArmorOutcome
    {
        int priceElements = 0;
        int priceArmor = 0;
        int exp = 0;
        int starsAmout = 0; // by the keys
        int durability = 0; // of the armour: the board's sum goes by the kinds of its elements, not by their colours

        // Writes the parts, the structure and these numbers into the board's recipe.
        static ArmorOutcome Settle(Board& board);
    };
}
