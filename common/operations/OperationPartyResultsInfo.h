#pragma once

#include <string>
#include <vector>

#include "base/Fields.h"
#include "common/player/goods/AnyItem.h"
#include "common/util/Count.h"

namespace Trelvane::Common
{
    enum class EMob : int;
    struct OperationEncounter;

    // What a party has achieved.
    struct OperationPartyResultsInfo
    {
        int Dmg = 0;
        int EnCpMax = 0; // force of the last encounter at its opening, and as it is left
        int EnCpLast = 0;
        std::vector<Count<EMob>> XP;
        std::vector<AnyItem> Items;

        FIELDS(Dmg, EnCpMax, EnCpLast, XP, Items)

        void AddResults(const OperationEncounter& en, int dmg);
        void AddResults(const std::vector<AnyItem>& items);
        void AddResults(const AnyItem& item);
        void AddResults(EMob mob, int xp);

        std::string ToString() const;
    };
}
