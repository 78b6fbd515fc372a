/*
 * Holds the RECORDS entry of AllyControlSystem and its four methods, each a single macro:
 * NOT_BUILT_VALUE where a bool is returned, NOT_BUILT elsewhere.
 */
#include "client/battle/AllyControlSystem.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(AllyControlSystem)

    void AllyControlSystem::StartBattle()
    {
        NOT_BUILT;
    }

    void AllyControlSystem::FinishBattle()
    {
        NOT_BUILT;
    }

    bool AllyControlSystem::IsAnyAllyInBattle() const
    {
        NOT_BUILT_VALUE;
    }

    void AllyControlSystem::SpawnAlly(const Ref<Common::PlayerAlly>&)
    {
        NOT_BUILT;
    }
}
