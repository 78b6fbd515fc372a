#include "client/toolkit/SceneComponentsExt.h"

#include "base/NotBuilt.h"

namespace Trelvane::Client
{
    Platform::Vector3 SceneComponentsExt::GetPositionOnTerra(Platform::Vector3 point, float height)
    {
        NOT_BUILT_VALUE;
    }

    void SceneComponentsExt::MoveTo(Person& person, Platform::Vector3 target)
    {
        NOT_BUILT;
    }
}
