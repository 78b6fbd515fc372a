/*
 * Points at one node of a progress tree by number.
 */
#pragma once

#include "base/Fields.h"

namespace Trelvane::Common
{
    struct ProgressTreeRequest
    {
        int Index = 0; // of the node

        FIELDS(Index)
    };
}
