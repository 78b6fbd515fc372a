#include "client/services/DeepSystem.h"

#include "base/NotBuilt.h"

namespace Trelvane::Client
{
    DeepSystem& DeepSystem::I()
    {
        static DeepSystem instance;
        return instance;
    }

    void DeepSystem::Init()
    {
        NOT_BUILT;
    }

    bool DeepSystem::CloudIsReady()
    {
        NOT_BUILT_VALUE;
    }
}
