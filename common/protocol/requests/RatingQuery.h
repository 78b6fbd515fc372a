/*
 * Gives the page as an offset and a size, not as a page number: the third page of ten has Skip 20
 * and Count 10.
 */
#pragma once

#include "base/Fields.h"
#include "common/protocol/people/ERatingOrder.h"
#include "common/terra/ELocation.h"

namespace Trelvane::Common
{
    // Asks for a page of a rating.
    struct RatingQuery
    {
        int Skip = 0;
        int Count = 10;
        ELocation Location = ELocation::None;
        ERatingOrder Order = ERatingOrder::None;

        FIELDS(Skip, Count, Location, Order)
    };
}
