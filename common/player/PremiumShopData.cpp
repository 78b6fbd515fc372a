/*
 * Gives the lookup and filling functions for the offer bonuses their bodies, each a single macro
 * from base/NotBuilt.h; Add and Parse return nothing and so use the form without a value.
 */
#include "common/player/PremiumShopData.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    const std::vector<EBonus>* Get(int age, int activ, int combat, int craft, std::string_view archi)
    {
        NOT_BUILT_VALUE;
    }

    bool IsCraft(std::string_view archi)
    {
        NOT_BUILT_VALUE;
    }

    void Add(int age, int activ, int combat, int craft, std::string_view archi, std::vector<EBonus> bonuses)
    {
        NOT_BUILT;
    }

    void Parse(std::string_view source)
    {
        NOT_BUILT;
    }

    std::vector<EBonus> GetPremiumShopData(const Player& player, const PlayerArchetype& archetype)
    {
        NOT_BUILT_VALUE;
    }
}
