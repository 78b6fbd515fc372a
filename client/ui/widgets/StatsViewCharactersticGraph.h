#pragma once

#include "base/Enum.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Client
{
    ENUM(EPrimalParamType, int, None, Might, Speed, Intellect, Dexterity, Wisdom, Endurance, Armor, Weapon, Module,
         Power, Desitny, Specialization)

    // Four values in the corners of a diagram.
    struct StatsViewCharactersticGraph : Component
    {
        Link<Object> Root;
        std::vector<Ref<Sprite>> GraphList; // for the six characteristics, then one for each further kind
        Required<Image> BackGraph;
        Required<Text> LeftTopValue, LeftTopName, RightTopValue, RightTopName, LeftBotValue, LeftBotName, RightBotValue,
            RightBotName;

        FIELDS_AFTER(Component, Root, GraphList, BackGraph, LeftTopValue, LeftTopName, RightTopValue, RightTopName,
                     LeftBotValue, LeftBotName, RightBotValue, RightBotName)

        using Corners = std::array<std::string, 4>; // left top, right top, left bottom, right bottom
        void SetGraph(const Corners& values, const Corners& names, EPrimalParamType param);
    };
}
