/*
 * Declares the plain rows that MakeTypes copies into element kinds. The table fills them by
 * position, so the order of the fields must match the order of its columns.
 */
#pragma once

#include "common/equipment/modules/BaseElementType.h"

namespace Trelvane::Common
{
    struct ElementRow
    {
        EElementStructure Type;
        EElementColor ColorType;
        int Price;
        int RequiredLevel;
        float Weight;
        float Anomality;
        float Durability;
        int Blue;
        int Red;
        int Yellow;
        ETrigger Trigger;
    };

    /* The extern gives this const array external linkage, so one definition serves all users. The
       count is part of the type: a 38th row needs a new number here and in the definition, and a
       count above the rows given would leave zeroed rows at the end. */
    extern const std::array<ElementRow, 37> ElementRows;
}
