/*
 * Writes four values with their names into the corners and picks the background that suits the
 * kind of parameter.
 */
#include "client/ui/widgets/StatsViewCharactersticGraph.h"

#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(StatsViewCharactersticGraph)

    void StatsViewCharactersticGraph::SetGraph(const Corners& values, const Corners& names, EPrimalParamType param)
    {
        const std::array valueTexts{LeftTopValue, RightTopValue, LeftBotValue, RightBotValue};
        const std::array nameTexts{LeftTopName, RightTopName, LeftBotName, RightBotName};
        for (size_t i = 0; i < values.size(); ++i)
        {
            valueTexts[i]->Content = values[i];
            nameTexts[i]->Content = names[i];
        }
        if (param < EPrimalParamType::Might || param > EPrimalParamType::Specialization)
            return;
        // Might to Endurance share entry 0, Armor takes 1 and Specialization 6, so GraphList needs
        // seven entries; at() throws on a shorter list.
        const int entry = std::max(ToNumber(param) - ToNumber(EPrimalParamType::Endurance), 0);
        BackGraph->Sprite = GraphList.at(static_cast<size_t>(entry));
    }
}
