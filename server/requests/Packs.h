#pragma once

#include <optional>

#include "common/player/bonuses/EBonus.h"
#include "common/player/goods/AnyItem.h"
#include "server/Request.h"

namespace Trelvane::Server
{
    // Nothing for a bonus that is no pack.
    std::optional<Outcome> OpenPack(Request& request, Common::EBonus pack);

    // The packs that no window shows are never held: what is in them comes in their place. All else stays as it is.
    Common::AnyItem OpenAtOnce(const Common::AnyItem& item);
}
