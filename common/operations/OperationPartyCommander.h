/*
 * Plain data for one kind of unit, whose type is looked up by Id on request.
 */
#pragma once

#include "base/Fields.h"
#include "base/Ref.h"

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

        Ref<OperationPartyMemberType> Type() const;
    };
}
