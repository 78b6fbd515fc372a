/*
 * Fixes the ids that senders and receivers are compared with, and pairs a receiver with its kind
 * of chat in a record.
 */
#pragma once

#include <string>

#include "base/Fields.h"
#include "common/protocol/people/EMessageType.h"

namespace Trelvane::Common
{
    // A chat, and the ids of the common ones.
    struct ChatMessages
    {
        static constexpr const char* World = "W";
        static constexpr const char* System = "S";
        static constexpr const char* Friends = "F";
        static constexpr const char* Argus = "Argus";

        std::string Reciver;
        EMessageType Type{};

        FIELDS(Reciver, Type)
    };
}
