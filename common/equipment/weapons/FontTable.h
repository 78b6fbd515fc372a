#pragma once

#include <array>

#include "common/equipment/weapons/Font.h"

namespace Trelvane::Common
{
    struct ParamSymbol
    {
        EParamType Stat;
        std::string_view Symbol;
    };

    // The stats that have a symbol.
    extern const std::array<ParamSymbol, 109> ParamSymbols;
}
