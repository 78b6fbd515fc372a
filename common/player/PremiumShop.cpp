/*
 * Gives the PremiumShop methods their bodies, each a single macro from base/NotBuilt.h.
 */
#include "common/player/PremiumShop.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    // The archetype may be nullptr by its type, while GetPremiumShopData wants a reference.
    void PremiumShop::TryGenerateItems(const Player& player, const PlayerArchetype* archetype)
    {
        NOT_BUILT;
    }

    void PremiumShop::GenerateItems(const Player& player, const PlayerArchetype* archetype)
    {
        NOT_BUILT;
    }

    int PremiumShop::GetNextTimeArchiPack()
    {
        NOT_BUILT_VALUE;
    }
}
