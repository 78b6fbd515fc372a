/*
 * Registers the component's record, while InstantiateMob leaves its three parameters unnamed and
 * holds only NOT_BUILT_VALUE.
 */
#include "client/battle/SpawPointController.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(SpawPointController)

    EnemyProfile* SpawPointController::InstantiateMob(Platform::Vector3, const Common::MobType&, int)
    {
        NOT_BUILT_VALUE;
    }
}
