/*
 * Stores the day on which the pack ends, not the days left: begun on day 40, it holds 47.
 */
#include "common/player/shop/StarterPack.h"

#include <algorithm>

#include "common/player/Player.h"
#include "common/player/shop/EShopItem.h"

namespace Trelvane::Common
{
    void StarterPack::Begin(Player& player)
    {
        player.Features.GetAddFeature(EShopItem::StarterPack).Value = player.Rating.Days.Value + Days;
    }

    int StarterPack::GetDaysLeft(const Player& player)
    {
        const auto* pack = player.Features.GetFeature(EShopItem::StarterPack);
        return pack ? pack->Value - player.Rating.Days.Value : 0;
    }

    void StarterPack::KeepDays(Player& player)
    {
        // With the end at 47 on day 44, 3 is stored, which is right again once the count restarts
        // at zero.
        const int left = std::max(GetDaysLeft(player), 0);
        if (auto* pack = player.Features.GetFeature(EShopItem::StarterPack))
            pack->Value = left;
    }
}
