#include "common/player/PlayerParams.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    Ref<PlayerBuildings> PlayerParams::GetBuildings() const
    {
        NOT_BUILT_VALUE;
    }

    int PlayerParams::GetCount(const AnyItem& r) const
    {
        NOT_BUILT_VALUE;
    }

    void PlayerParams::DataFix()
    {
        NOT_BUILT;
    }
}
