#pragma once

#include <string>

#include "client/core/server/GameClient.h"
#include "common/protocol/Serialization.h"

// What the files of GameClient's requests write them with.
namespace Trelvane::Client
{
    using Op = OperationCode;
    using Key = EParameterCode;

    template <class Record>
    Network::Bytes Pack(const Record& record)
    {
        return Serialization::ToBsonA(record);
    }

    // A member travels as its number: nearly always an int.
    template <class E>
    int Int(E member)
    {
        return static_cast<int>(member);
    }
}
