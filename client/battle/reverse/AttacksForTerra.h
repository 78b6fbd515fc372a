#pragma once

#include "base/Ref.h"

namespace Trelvane::Common
{
    struct ReverseAttack;
}

namespace Trelvane::Client
{
    // The reverse attacks that come at one terra, by their sides; each may be none.
    struct AttacksForTerra
    {
        Ref<ReverseAttack> Left, Right, Top, Bottom;
    };
}
