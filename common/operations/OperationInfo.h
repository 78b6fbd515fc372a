#pragma once

#include <vector>

#include "base/Fields.h"
#include "base/Ref.h"
#include "common/operations/EOperation.h"

namespace Trelvane::Common
{
    struct ChatUserResult;

    // The numbers of a running operation.
    struct OperationInfo
    {
        EOperation Id = EOperation::None;
        int Players = 0; // parties in it
        int Drons = 0;   // units in all of them
        int Mobs = 0;
        std::vector<Ref<ChatUserResult>> TopPlayers;

        FIELDS(Id, Players, Drons, Mobs, TopPlayers)
    };
}
