/*
 * Places the RECORDS entry of TerraTriggerController beside its two static methods, which need no
 * instance to be called.
 */
#include "client/terrain/TerraTriggerController.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(TerraTriggerController)

    void TerraTriggerController::Load(const Ref<Common::TerraTrigger>&)
    {
        NOT_BUILT;
    }

    void TerraTriggerController::CreateGolds(const Common::MapPos&, int)
    {
        NOT_BUILT;
    }
}
