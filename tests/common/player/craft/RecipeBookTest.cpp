/*
 * Checks that the armour recipes leave enough open cells for chest and back pieces. For each
 * pairing of race and weight it collects the chips of the first stage, removes those cells from
 * the part's positions and counts the two-by-two squares that remain.
 */
#include "common/player/craft/RecipeBook.h"

#include <gtest/gtest.h>

#include "common/craft/BaseCustomReciept.h"
#include "common/equipment/ArmorPart.h"

namespace Trelvane::Common
{
    // A piece for the chest or the back covers four cells in a square, and none of them may hold a chip.
    TEST(RecipeBookTest, EveryArmourHasRoomForTheLargePieces)
    {
        for (const char* race : {"Admar", "Animit", "Orthoprax", "Terron"})
            for (const char* weight : {"_Light", "_Medium", "_Heavy"})
            {
                // The conversion to std::string is needed because two character pointers cannot be
                // added.
                const auto recipe = RecipeBook::Find<BaseCustomReciept>(race + std::string(weight));
                // The assertion ends the test on a missing recipe, since the lines below
                // dereference it.
                ASSERT_TRUE(recipe) << race << weight;
                std::set<std::pair<int, int>> chips;
                for (const auto& chip : recipe->StageList.front()->Chips)
                    chips.emplace(chip.X, chip.Y);
                for (const auto& part : recipe->PartsPosition)
                {
                    if (part->ArmorPartType != EArmorPart::Chest && part->ArmorPartType != EArmorPart::Back)
                        continue;
                    std::set<std::pair<int, int>> free;
                    for (const auto& at : part->Position)
                        if (!chips.contains({at.X, at.Y}))
                            free.emplace(at.X, at.Y);
                    // Takes the cell as the corner with the lowest coordinates and looks for its
                    // three neighbours. Squares may overlap: a free strip of three by two cells
                    // counts as two.
                    const auto isSquare = [&](const auto& at)
                    {
                        const auto [x, y] = at;
                        return free.contains({x + 1, y}) && free.contains({x, y + 1}) && free.contains({x + 1, y + 1});
                    };
                    EXPECT_GE(std::ranges::count_if(free, isSquare), 2)
                        << race << weight << " " << NameOf(part->ArmorPartType);
                }
            }
    }
}
