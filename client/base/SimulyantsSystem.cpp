/*
 * Registers both citizen components with RECORDS and gives each of their four methods a body that
 * consists of NOT_BUILT and nothing else.
 */
#include "client/base/SimulyantsSystem.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(SimulyantProfile, SimulyantsSystem)

    void SimulyantProfile::Death()
    {
        NOT_BUILT;
    }

    void SimulyantsSystem::StartInit()
    {
        NOT_BUILT;
    }

    void SimulyantsSystem::ShowDialogEvent(const Common::DialogCommand&)
    {
        NOT_BUILT;
    }

    void SimulyantProfile::ShowDaylik(const Ref<Common::Daylik>&)
    {
        NOT_BUILT;
    }
}
