/*
 * Defines the static functions of CraftBase, which are called without an object.
 */
#include "client/craft/CraftBase.h"

#include "base/NotBuilt.h"

namespace Trelvane::Client
{
    Ref<Common::BaseReciept> CraftBase::FindReciept(const std::string&)
    {
        NOT_BUILT_VALUE;
    }

    bool CraftBase::IsDebugMode()
    {
        NOT_BUILT_VALUE;
    }
}
