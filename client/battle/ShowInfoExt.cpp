#include "client/battle/ShowInfoExt.h"

#include "base/NotBuilt.h"

namespace Trelvane::Client
{
    void ShowInfoExt::ShowHitInfo(const Person* target, const std::string& text)
    {
        NOT_BUILT;
    }

    void ShowInfoExt::ShowHitInfo(Platform::Transform* target, const std::string& text, HitInfoTypeE type,
                                  HitIconInfoE icon)
    {
        NOT_BUILT;
    }
}
