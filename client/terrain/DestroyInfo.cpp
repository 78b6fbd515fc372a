#include "client/terrain/DestroyInfo.h"

#include "base/NotBuilt.h"

namespace Trelvane::Client
{
    Common::ETerraObject DestroyInfo::GetDestroyType(const Platform::Transform& thing)
    {
        NOT_BUILT_VALUE;
    }
}
