#include "common/terra/GlobalMapData.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    GlobalMapData::GlobalMapData(int width, int height)
    {
        NOT_BUILT;
    }
}
