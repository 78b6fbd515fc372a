#include "common/player/shop/StarterPack.h"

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
}
