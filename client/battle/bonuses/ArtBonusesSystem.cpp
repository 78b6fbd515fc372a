#include "client/battle/bonuses/ArtBonusesSystem.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    void ArtBonusesSystem::SetBonuses()
    {
        NOT_BUILT;
    }

    void ArtBonusesSystem::SetBonus(EBonus, int)
    {
        NOT_BUILT;
    }

    void ArtBonusesSystem::ForAllTurrets(const std::function<void(BuildingFrontController&)>&)
    {
        NOT_BUILT;
    }

    void ArtBonusesSystem::AddIfWeapon(const std::function<bool(const Hand&)>&, const std::function<void(Hand&)>&)
    {
        NOT_BUILT;
    }
}
