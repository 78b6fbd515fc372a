#pragma once

#include "base/Enum.h"
#include "common/protocol/results/ChatUserResult.h"

namespace Trelvane::Common
{
    // Which way a party is walking.
    ENUM(ESpecInfo, int, None, Up = 10, Down)

    // The party of a player as a row of a list.
    struct PartyUserResult : ChatUserResult
    {
        ESpecInfo Spec = ESpecInfo::None;
        Ref<OperationParty> Party; // none while it walks

        FIELDS_AFTER(ChatUserResult, Spec, Party)

        PartyUserResult() = default;
        PartyUserResult(Player* player, const Ref<OperationParty>& party);
    };
}
