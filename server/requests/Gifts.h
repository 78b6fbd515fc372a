#pragma once

#include <optional>
#include <vector>

#include "common/player/bonuses/EBonus.h"
#include "common/player/goods/AnyItem.h"
#include "server/Request.h"

namespace Trelvane::Server
{
    // Nothing for a bonus that is no gift.
    std::optional<Outcome> UseGift(Request& request, Common::EBonus gift);

    // What a step of the pyramid gives at once; nothing for those that are held and used.
    std::vector<Common::AnyItem> GoodsOfPyramid(Common::EBonus step);
}
