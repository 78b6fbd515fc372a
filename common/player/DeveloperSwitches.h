#pragma once

namespace Trelvane::Common::MainConstants
{
    // The console of developers is open: abilities and spells cost nothing and need no rest. A switch beside those of
    // MainConstants.
    inline bool IsDollarFree = false;
}
