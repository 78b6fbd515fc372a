#pragma once

#include <string>

#include "base/Enum.h"
#include "base/Fields.h"

namespace Trelvane::Common
{
    ENUM(EChengeReferalCodeResult, int, Success, CodeAlreadyUsed, ChengedToday)

    // Changes the player's own code. The server answers with the same record.
    struct ChengeReferalCodeRequest
    {
        std::string newCode;
        EChengeReferalCodeResult result = EChengeReferalCodeResult::Success; // the answer

        FIELDS(newCode, result)

        ChengeReferalCodeRequest() = default;
        explicit ChengeReferalCodeRequest(std::string code) : newCode(std::move(code)) {}
    };
}
