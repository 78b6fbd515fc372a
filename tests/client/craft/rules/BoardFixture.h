/*
 * Opens a recipe on a fresh board with seeded dice and settles it, so that tests of the rules
 * begin from a board at rest. Tests put spells and sides into the recipe first and open it
 * afterwards. The inventory outlives each board and is shared by all that one test opens.
 */
#pragma once

#include <gmock/gmock.h>

#include "client/craft/DrawnRecipe.h"
#include "client/craft/rules/Board.h"
#include "common/player/goods/PlayerInventory.h"

namespace Trelvane::Client
{
    // A board without a screen. Every Open begins a new one.
    class BoardFixture : public testing::Test
    {
    protected:
        using Rows = std::vector<std::string>;
        using Perks = std::vector<std::string>;

        // Seed and inventory are set before the recipe is opened. The reference holds only until
        // the next Open.
        Board& Open(const Ref<BaseReciept>& recipe, uint64_t seed = 1)
        {
            board.reset(); // its spells would hear the lines of the next
            board = std::make_unique<Board>();
            board->Dice.Seed(seed);
            board->Inventory = inventory;
            board->Open(recipe);
            board->Settle();
            return *board;
        }

        Board& Open(const Rows& rows, Perks perks, int steps = 10) { return Open(DrawnRecipe(rows, perks, steps)); }

        static void Lay(BaseReciept& recipe, CraftSpellTypes spell, Position at, std::string reward = "")
        {
            recipe.StageList.front()->Spells.push_back({spell, std::move(reward), {at}});
        }

        int Steps() const { return board->Recept->Steps; }
        // There has to be an element at the place, as ElementAt gives null for an empty one.
        EElementState StateAt(Position at) const { return board->ElementAt(at)->State(); }
        int PowerAt(Position at) const { return board->ElementAt(at)->Elem->Power; }

        std::unique_ptr<Board> board;
        Ref<PlayerInventory> inventory = MakeRef<PlayerInventory>();
    };
}
