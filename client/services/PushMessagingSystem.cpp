#include "client/services/PushMessagingSystem.h"

#include "base/NotBuilt.h"

namespace Trelvane::Client
{
    PushMessagingSystem& PushMessagingSystem::I()
    {
        static PushMessagingSystem instance;
        return instance;
    }

    void PushMessagingSystem::Init()
    {
        NOT_BUILT;
    }

    void PushMessagingSystem::GameDisable()
    {
        NOT_BUILT;
    }
}
