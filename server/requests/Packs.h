#pragma once

#include <optional>

#include "common/player/bonuses/EBonus.h"
#include "server/Request.h"

namespace Trelvane::Server
{
    // Nothing for a bonus that is no pack.
    std::optional<Outcome> OpenPack(Request& request, Common::EBonus pack);
}
