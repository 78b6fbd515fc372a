#pragma once

#include <string>
#include <vector>

#include "base/Fields.h"
#include "base/Ref.h"

namespace Trelvane::Common
{
    struct OperationParty;
    struct PlayerOperation;

    // All operations that a player can see.
    struct PlayerOperations
    {
        int NextRound = 0; // global second
        std::vector<Ref<PlayerOperation>> Operations;

        FIELDS(NextRound, Operations)

        void Change(const Ref<OperationParty>& party); // puts a changed party into its operation
    };
}
