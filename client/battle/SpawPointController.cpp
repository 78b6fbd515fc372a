#include "client/battle/SpawPointController.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(SpawPointController)

    EnemyProfile* SpawPointController::InstantiateMob(Platform::Vector3 position, const Common::MobType& type,
                                                      int force)
    {
        NOT_BUILT_VALUE;
    }
}
