#include "client/base/BuildingExt.h"

#include "base/NotBuilt.h"

namespace Trelvane::Client
{
    BuildingFrontController* BuildingExt::GetView(const Common::Building& building)
    {
        NOT_BUILT_VALUE;
    }
}
