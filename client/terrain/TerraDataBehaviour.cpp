/*
 * Places the RECORDS entry of TerraDataBehaviour, with the full type of its spawn point included.
 */
#include "client/terrain/TerraDataBehaviour.h"

#include "base/NotBuilt.h"
#include "base/Records.h"
#include "client/battle/spawning/SpawPointController.h"

namespace Trelvane::Client
{
    RECORDS(TerraDataBehaviour)

    int TerraDataBehaviour::GetForce() const
    {
        NOT_BUILT_VALUE;
    }
}
