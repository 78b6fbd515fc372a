/*
 * Keeps one reachable instance of each component, set when it wakes.
 */
#include "client/battle/map/SceneSingletons.h"

#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(NotificationSystem, ArenaSystem)

    void ArenaSystem::OnWake()
    {
        if (I)
            I->GetObject().DestroyNow();
        I = this;
    }
}
