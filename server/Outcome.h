#pragma once

#include <string>

#include "common/protocol/EErrorCode.h"

namespace Trelvane::Server
{
    // How a request ended. Refused ones change nothing.
    struct Outcome
    {
        Common::EErrorCode Code = Common::EErrorCode::Ok;
        std::string Text; // for the log of the client: why it was refused; a few replies carry their result here
        bool IsLater = false;

        bool IsDone() const { return Code == Common::EErrorCode::Ok && !IsLater; }
    };

    inline const Outcome Done;

    // The asker may not do this; it makes no sense; it makes sense but cannot be done now.
    inline Outcome Denied(std::string why)
    {
        return {Common::EErrorCode::OperationDenied, std::move(why)};
    }
    inline Outcome Invalid(std::string why)
    {
        return {Common::EErrorCode::OperationInvalid, std::move(why)};
    }
    inline Outcome Failed(std::string why)
    {
        return {Common::EErrorCode::OperationFailed, std::move(why)};
    }
}
