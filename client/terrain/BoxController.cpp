/*
 * Derives a box's save name from its world position alone, so boxes at the same position share a
 * name.
 */
#include "client/terrain/BoxController.h"

#include "base/Records.h"
#include "client/toolkit/SceneComponentsExt.h"

namespace Trelvane::Client
{
    RECORDS(BoxController)

    std::string BoxController::ToStringSaveName() const
    {
        return SceneComponentsExt::ToStringSaveName(GetTransform().Position());
    }
}
