#pragma once

#include <string>
#include <vector>

#include "base/Fields.h"
#include "base/Ref.h"
#include "common/operations/EOperation.h"
#include "common/operations/OperationPath.h"

namespace Trelvane::Common
{
    struct OperationEncounter;
    struct OperationParty;
    struct OperationType;

    // What server and players know alike of a running operation.
    struct BaseOperation
    {
        int Start = 0; // global second
        EOperation Id = EOperation::None;
        std::vector<Ref<OperationEncounter>> Encounters; // by number of the point

        FIELDS(Start, Id, Encounters)

        virtual ~BaseOperation() = default;

        const OperationType& Type() const; // one with nothing but its start, for an unknown Id
        int GetEndTime() const;
        int GetRound() const; // number of the current round, from 0
        int GetRounds() const;
        bool IsOpen() const; // it has begun

        // A number beyond the last point gives the last one, and a line in the log.
        OperationEncounter& GetEncounter(int pos) const;
        OperationEncounter& GetEncounter(const OperationParty& party) const; // where the party was last
        const OperationPoint& GetEncounterPoint(int pos) const;
        const OperationPoint& GetEncounterPoint(const OperationParty& party) const;

        const std::vector<OperationPath>& GetPath() const;

        // The first route that a search in depth meets, not the shortest; empty when there is none.
        std::vector<OperationPath> FindPath(int from, int to) const;
        std::vector<OperationPath> FindPath(const OperationParty& party) const; // to its target
        int GetMoveTime(const OperationParty& p, int pos) const;                // rounds of the first step to a point

        // Percent that a party which sneaks past is caught. Below 0: never.
        int GetEnemyAttackChance(const OperationParty& party) const;

        virtual std::string ToString() const;
    };
}
