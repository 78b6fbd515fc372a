/*
 * Gives PlayerUnlock methods their bodies, each a single macro from base/NotBuilt.h.
 */
#include "common/player/PlayerUnlock.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    // DataFix calls this on each run, before the terra and craft repairs; a standard exception
    // from here would be logged there and skip both.
    void PlayerUnlock::Init()
    {
        NOT_BUILT;
    }

    void PlayerUnlock::InitTree()
    {
        NOT_BUILT;
    }

    void PlayerUnlock::InitBuilds()
    {
        NOT_BUILT;
    }

    void PlayerUnlock::InitAllies()
    {
        NOT_BUILT;
    }

    void PlayerUnlock::InitDrons()
    {
        NOT_BUILT;
    }

    void PlayerUnlock::AddSkin(EBuilding skin)
    {
        NOT_BUILT;
    }

    // AddMob calls this only for a mob that its own hero type names, and passes no count.
    void PlayerUnlock::AddHero(EMob h)
    {
        NOT_BUILT;
    }

    IPlayerProgress* PlayerUnlock::GetProgress(const AnyItem& progress)
    {
        NOT_BUILT_VALUE;
    }

    IPlayerProgress* PlayerUnlock::GetProgress(const IPlayerProgress* progress)
    {
        NOT_BUILT_VALUE;
    }

    float PlayerUnlock::GetAddingProgress(const IPlayerProgress& p) const
    {
        NOT_BUILT_VALUE;
    }

    IPlayerProgress* PlayerUnlock::AddDaysToProgress(const AnyItem& progress)
    {
        NOT_BUILT_VALUE;
    }

    std::vector<IPlayerProgress*> PlayerUnlock::GetNextPrizes()
    {
        NOT_BUILT_VALUE;
    }
}
