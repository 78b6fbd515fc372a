#pragma once

#include <string>
#include <vector>

#include "common/operations/EOperation.h"
#include "common/operations/EOperationEncounter.h"
#include "common/operations/OperationPath.h"
#include "common/util/Count.h"

namespace Trelvane::Common
{
    enum class ECurrency : int;
    struct AnyItem;
    struct OperationEncounterType;

    // One point of an operation: what can be met there, and what lies there for each player.
    struct OperationPoint
    {
        EOperation Operation = EOperation::None;
        EOperationPoint Type = EOperationPoint::None;
        int Pos = 0;                                 // 0 is the start
        int CP = 0;                                  // the encounter's force, in times the players' force
        int Silver = 0;                              // Trofey a player
        int Flags = 0;                               // Flag a player
        std::vector<Count<ECurrency>> Currencies;    // more, a player
        std::vector<EOperationEncounter> Encounters; // one of these is drawn
        std::vector<OperationPath> Paths;            // the steps that leave it, back steps too

        bool IsExit() const;

        // The loot of an encounter that is opened here for so many players, the most valuable first.
        std::vector<AnyItem> CreateItems(const OperationEncounterType& type, float players) const;

        // Splits stacks above max into parts, which join the end of the list.
        static void NoMore20InBox(std::vector<AnyItem>& items, int max);

        std::string ToString() const;
    };
}
