#pragma once

#include <functional>
#include <vector>

#include "base/DateTime.h"
#include "base/Ref.h"
#include "common/operations/EOperation.h"
#include "common/player/IEntity.h"

namespace Trelvane::Common
{
    enum class ELocation : int;
    struct Operation;
    struct Player;
    struct PlayerOperations;
    struct PlayersCount;

    // The server's schedule of a location: the operations of today and the next eleven days.
    struct LocationOperations : IEntity
    {
        ELocation Location;
        std::vector<Ref<Operation>> Operations;

        FIELDS_AFTER(IEntity, Location, Operations)

        LocationOperations();
        explicit LocationOperations(ELocation l);

        Ref<Operation> GetOperation(EOperation operation) const;                 // or none
        PlayerOperations GetPlayerOperations(const std::string& playerId) const; // the caller fills in NextRound

        // From the last to the first: the action may remove the operation that it is given.
        void ForeachOperation(const std::function<void(const Ref<Operation>&)>& action);

        // Drops what has ended, then fills the days to come.
        void UpdateOperations(const std::function<void(const Ref<Operation>&)>& onOperationEnd = {});
        void AddOperationsByDays(DateTime from, DateTime to);

        void OpenEncounters(const PlayersCount& pc);
        void OnPlayerLeave(const Player& player);
    };
}
