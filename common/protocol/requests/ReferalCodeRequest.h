#pragma once

#include <string>
#include <vector>

#include "base/Enum.h"
#include "base/Fields.h"
#include "common/player/bonuses/PlayerBonus.h"

namespace Trelvane::Common
{
    ENUM(EReferralRequestResult, int, Success, CodeAlreadyUsed, DeviceAlreadyExists, PlayerNotFound, SenderSelf)

    // Uses another player's code. The server answers with the same record.
    struct ReferalCodeRequest
    {
        std::string Code;
        std::string DeviceId;
        EReferralRequestResult requestResult = EReferralRequestResult::Success; // the answer
        std::vector<PlayerBonus> Bonuses;                                       // the same
        bool isOnDinamikLink = false;                                           // the code came with a link

        FIELDS(Code, DeviceId, requestResult, Bonuses, isOnDinamikLink)

        ReferalCodeRequest() = default;
        ReferalCodeRequest(std::string code, std::string deviceId, bool isDeepLink)
            : Code(std::move(code)), DeviceId(std::move(deviceId)), isOnDinamikLink(isDeepLink)
        {
        }
    };
}
