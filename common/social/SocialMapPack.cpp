/*
 * Collects bonuses that players put into a common reward, grouped by giver, and reads them out as
 * a total price or as one flat list. Equal bonuses are not merged on the way in or out.
 */
#include "common/social/SocialMapPack.h"

#include "base/Records.h"
#include "common/player/goods/AnyItem.h"

namespace Trelvane::Common
{
    RECORDS(SocialMapPack)

    namespace
    {
        int PriceOf(EBonus bonus)
        {
            using enum EBonus;
            switch (bonus)
            {
            case UniAura1:
            case UniProk1:
            case UniSharp1:
            case UniSpec1: return 500;
            case UniAura2:
            case UniProk2:
            case UniSharp2:
            case UniSpec2: return 2000;
            case UniAura3:
            case UniProk3:
            case UniSharp3:
            case UniSpec3: return 8000;
            case UniLuck: return 10000;
            case UniSeal: return 5000;
            case UniShikatu: return 100;
            // A bonus without a price may be added all the same; it just counts for nothing in
            // GetCost.
            default: return 0;
            }
        }
    }

    void SocialMapPack::AddItems(const std::string& id_player, const PlayerBonus& item)
    {
        // The first gift of a player creates his list.
        Items[id_player].push_back(item);
    }

    int SocialMapPack::GetCost() const
    {
        // Two UniAura1 and one UniLuck cost 2 * 500 + 10000 = 11000.
        int cost = 0;
        for (const auto& [player, bonuses] : Items)
            for (const auto& bonus : bonuses)
                cost += PriceOf(bonus.Id) * bonus.Count;
        return cost;
    }

    std::vector<AnyItem> SocialMapPack::GetItems() const
    {
        // Who gave what is lost here.
        std::vector<AnyItem> items;
        for (const auto& [player, bonuses] : Items)
            for (const auto& bonus : bonuses)
                items.emplace_back(bonus.Id, bonus.Count);
        return items;
    }
}
