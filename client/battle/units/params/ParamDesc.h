#pragma once

#include <map>
#include <string>
#include <vector>

#include "common/equipment/combat/EEnergy.h"
#include "common/equipment/combat/EParamType.h"

namespace Trelvane::Client
{
    ENUM(ChatSectionE, int, LogsMainStats, LogsCloseCombat, LogsRangeCombat, LogsDefence, LogsTactics, LogsBattleLog)

    // How a parameter of a fighter is shown in the panels beside the combat log.
    struct ParamDesc
    {
        EParamType Type;
        std::vector<ChatSectionE> Section;
        std::string OutputFormat;
        int Round = 0;                  // decimals
        EEnergy Energy = EEnergy::None; // colours its sign

        std::string Name() const; // with its sign, in the present language
        ChatSectionE MainSection() const { return Section.back(); }

        static const std::vector<ParamDesc>& AllSimpleParamDesc(); // in the order of the rows
        static const ParamDesc* Find(EParamType type);
    };
}
