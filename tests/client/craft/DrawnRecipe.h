#pragma once

#include "common/craft/BaseCustomReciept.h"
#include "common/craft/BaseQuestReciept.h"
#include "common/equipment/modules/BaseElementTypes.h"

namespace Trelvane::Client
{
    // A recipe from a drawing of its board, the top row first and with its lower left cell at (1, 1):
    //     .  a free cell      r b y p  metal: red, blue, yellow, blue-red      R B Y  crystal      g  a golden cube
    //     c  a chip           anything else is out of use
    template <class Kind = BaseQuestReciept>
    Ref<Kind> DrawnRecipe(const std::vector<std::string>& rows, std::vector<std::string> perks, int steps = 10)
    {
        static const std::map<char, std::string> kinds = {
            {'r', "MetallRed"},  {'b', "MetallBlue"},  {'y', "MetallYellow"},  {'p', "MetallBlueRed"},
            {'R', "CrystalRed"}, {'B', "CrystalBlue"}, {'Y', "CrystalYellow"}, {'g', "SpecialCubeGold"}};
        const auto recipe = MakeRef<Kind>();
        recipe->ReceptType = std::is_same_v<Kind, BaseCustomReciept> ? ReceptTypes::Dummy : ReceptTypes::Quest;
        recipe->Perks = std::move(perks);
        recipe->Steps = steps;
        recipe->ElementsList = {"MetallRed"};
        auto& stage = *recipe->StageList.emplace_back(MakeRef<BaseQuestStage>());
        for (size_t row = 0; row < rows.size(); ++row)
            for (size_t column = 0; column < rows[row].size(); ++column)
            {
                const BaseCell at{static_cast<uint8_t>(column + 1), static_cast<uint8_t>(rows.size() - row)};
                const char sign = rows[row][column];
                if (sign != '.' && sign != 'c' && !kinds.contains(sign))
                    continue;
                stage.GridList.push_back(
                    {at, {GridStatusTypes::Free}, {GridCharacterTypes::MoveOn, GridCharacterTypes::AddOn}});
                if (sign == 'c')
                    stage.Chips.push_back({at});
                if (!kinds.contains(sign))
                    continue;
                auto& element = *(stage.Elements[at.X][at.Y] = MakeRef<Element>());
                element.Type = BaseElementTypes::Type(kinds.at(sign))->Type;
                element.ColorType = BaseElementTypes::Type(kinds.at(sign))->ColorType;
            }
        return recipe;
    }

    // With the power that it is to have on the board.
    inline void GiveSide(BaseReciept& recipe, Position at, EElementState state, int power)
    {
        auto& element = *recipe.StageList.front()->Elements[at.X][at.Y];
        element.State = state;
        element.Power = static_cast<uint8_t>(power - 1);
    }
}
