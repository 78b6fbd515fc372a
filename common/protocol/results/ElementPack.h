/*
 * Holds an amount of one element type, named by string.
 */
#pragma once

#include <string>

#include "base/Fields.h"

namespace Trelvane::Common
{
    struct ElementPack
    {
        std::string ElemType;
        int ElemQuantity = 0;

        FIELDS(ElemType, ElemQuantity)
    };
}
