#include "client/services/AttributionSystem.h"

#include "base/NotBuilt.h"

namespace Trelvane::Client
{
    AttributionSystem& AttributionSystem::I()
    {
        static AttributionSystem instance;
        return instance;
    }

    void AttributionSystem::Init()
    {
        NOT_BUILT;
    }
}
