/*
 * Carries the sender's clock reading and a counter, nothing else.
 */
#pragma once

#include "base/Fields.h"

namespace Trelvane::Common
{
    struct Ping
    {
        float SendTime = 0; // engine seconds
        int Count = 0;

        FIELDS(SendTime, Count)
    };
}
