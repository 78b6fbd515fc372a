#pragma once

namespace Trelvane::Common::MainConstants
{
    // The console of developers is open: what costs real money is free. A switch beside those of MainConstants.
    inline bool IsDollarFree = false;
}
