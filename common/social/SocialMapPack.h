#pragma once

#include <string>
#include <vector>

#include "base/Fields.h"
#include "base/OrderedMap.h"
#include "common/player/bonuses/PlayerBonus.h"
#include "common/player/goods/AnyItem.h"

namespace Trelvane::Common
{

    // The reward that players have put together for clearing a mine or a lair, or for leaving it alone.
    struct SocialMapPack
    {
        std::string idBuilding;
        OrderedMap<std::string, std::vector<PlayerBonus>> Items; // by player id

        FIELDS(idBuilding, Items)

        SocialMapPack() = default;
        explicit SocialMapPack(std::string id) : idBuilding(std::move(id)) {}

        void AddItems(const std::string& id_player, const PlayerBonus& item);
        int GetCost() const;
        std::vector<AnyItem> GetItems() const;
    };
}
