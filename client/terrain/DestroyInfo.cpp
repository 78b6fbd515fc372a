/*
 * Defines the static member of DestroyInfo that takes a transform.
 */
#include "client/terrain/DestroyInfo.h"

#include "base/NotBuilt.h"

namespace Trelvane::Client
{
    Common::ETerraObject DestroyInfo::GetDestroyType(const Platform::Transform&)
    {
        NOT_BUILT_VALUE;
    }
}
