#pragma once

#include "base/Fields.h"

namespace Trelvane::Common
{
    enum class EMob : int;
    struct OperationPartyMemberType;

    struct OperationPartyCommander
    {
        EMob Id{};
        int Count = 0;
        int Hp = 0;

        FIELDS(Id, Count, Hp)

        const OperationPartyMemberType& Type() const;
    };
}
