#include "client/services/AuthSystem.h"

#include "base/NotBuilt.h"

namespace Trelvane::Client
{
    void AuthSystem::Init()
    {
        NOT_BUILT;
    }
}
