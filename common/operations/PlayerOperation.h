#pragma once

#include <optional>

#include "common/operations/BaseOperation.h"

namespace Trelvane::Common
{
    struct Operation;

    // An operation as one player sees it.
    struct PlayerOperation : BaseOperation
    {
        Ref<OperationParty> Party; // his own, or none

        FIELDS_AFTER(BaseOperation, Party)

        PlayerOperation() = default;
        PlayerOperation(const Operation& operation, Ref<OperationParty> p);

        bool IsPartyOfThisOperation(const OperationParty& party) const;
        bool IsPartyInExit() const;

        // The line below a party; nothing when there is nothing to say.
        std::optional<std::string> GetMessage(const OperationParty* party) const;
        std::string GetEnName(int pos) const;

        // Seconds until the own party reaches its target; toNextRound: seconds left of this round.
        int GetMoveTime(int toNextRound) const;
        std::optional<std::string> GetMoveTimeReplika(int toNextRound) const; // that, in a sentence

        std::string GetChatId(int pos) const;

        using BaseOperation::GetMoveTime;
    };
}
