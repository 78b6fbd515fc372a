/*
 * Writes the parts, price, structure and stars of a finished board into its recipe, has an armour
 * made from that recipe, and takes the experience and the durability from the armour.
 */
#include "client/craft/rules/ArmorOutcome.h"

#include "client/craft/flow/CraftCommon.h"
#include "client/craft/rules/Board.h"
#include "common/craft/BaseCustomReciept.h"
#include "common/equipment/ArmorPart.h"
#include "common/equipment/BaseArmor.h"
#include "common/equipment/EquipmentFactory.h"
#include "common/player/craft/ArmorCraft.h"

namespace Trelvane::Client
{
    ArmorOutcome ArmorOutcome::Settle(Board& board)
    {
        constexpr float ExperienceOfPrice = 0.02f, ExperienceOfStar = 0.01f;
        constexpr int MostStars = 3;

        // Needs a custom recipe on the board: Custom() gives null for other kinds, and the result
        // is used unchecked.
        auto& recipe = *board.Custom();
        for (const auto& part : recipe.PartsPosition)
        {
            part->Base = ToIntHalfAway(board.CalculatePartDurab(part->ArmorPartType) / ArmorCraft::FreshQuality);
            part->Casing = recipe.Casing;
            for (const auto& piece : board.baseElementArmors)
                if (piece->armorPart == part->ArmorPartType && piece->el.CurrentStat == EStat::Modules)
                    part->MaxModulesCount += ToIntHalfAway(piece->currentStat);
        }
        recipe.Price = CraftCommon::CalculatePrice(board.RidList);
        recipe.Structure = CraftCommon::CalculateStructure(board.RidList);
        // Half the keys, rounded up: 3 keys give 2 stars, 5 or more give 3.
        recipe.StarsForCraft = std::min((static_cast<int>(recipe.ReceptKeys.size()) + 1) / 2, MostStars);

        const auto armor = EquipmentFactory::CreateArmor(recipe, true);
        recipe.Expirience = ToIntHalfAway(static_cast<float>(armor->Price) * ExperienceOfPrice +
                                          static_cast<float>(recipe.StarsForCraft) * ExperienceOfStar);
        return {recipe.Price, armor->Price, recipe.Expirience, recipe.StarsForCraft, armor->Durability()};
    }
}
