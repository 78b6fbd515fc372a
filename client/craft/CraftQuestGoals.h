#pragma once

#include <map>
#include <string>
#include <vector>

#include "base/Ref.h"
#include "common/craft/EStat.h"

namespace Trelvane::Client
{
    // One thing that a quest or a puzzle asks for.
    struct CraftQuestGoals
    {
        using Table = std::map<std::string, std::vector<Ref<CraftQuestGoals>>, std::less<>>; // by the recipe's name

        int Id = 0; // its row on the panel
        bool IsCompleted = false;

        virtual ~CraftQuestGoals() = default;

        static Table All(); // new objects
    };

    ENUM(CraftQuestTarget, int, FillField)

    struct CraftQuestGoalDefaultTarget : CraftQuestGoals
    {
        CraftQuestTarget Target = CraftQuestTarget::FillField;
    };

    struct CraftQuestGoalCollectStat : CraftQuestGoals
    {
        EStat Stat = EStat::Durability;
        int Amout = 0;
    };
}
