#pragma once

#include <string>
#include <string_view>

#include "base/Fields.h"
#include "common/equipment/combat/EParamType.h"

namespace Trelvane::Common
{
    // An extra of a weapon that adds to the numbers of its type.
    struct EquipmentDopParam
    {
        EParamType Param = EParamType::None;
        float Value = 0;

        FIELDS(Param, Value)

        std::string_view GetSymbol() const;
        std::string GetName() const;
        std::string GetNameWithSymbol() const;
        std::string ToString() const;
    };
}
