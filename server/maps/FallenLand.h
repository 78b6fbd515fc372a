#pragma once

#include "common/terra/BaseMap.h"
#include "server/Request.h"

namespace Trelvane::Server
{
    // Tells the player that a cell is gone from his map. A raid over its border would never begin: another is planned.
    void SendFallen(Request& request, const Common::BaseMap::Cell& fallen);
}
