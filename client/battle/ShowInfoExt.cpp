/*
 * Neither overload reads its arguments or returns anything: each consists of the NOT_BUILT macro
 * alone.
 */
#include "client/battle/ShowInfoExt.h"

#include "base/NotBuilt.h"

namespace Trelvane::Client
{
    void ShowInfoExt::ShowHitInfo(const Person*, const std::string&)
    {
        NOT_BUILT;
    }

    void ShowInfoExt::ShowHitInfo(Platform::Transform*, const std::string&, HitInfoTypeE, HitIconInfoE)
    {
        NOT_BUILT;
    }
}
