#include "client/dev/Fps.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(Fps)

    void Fps::ShowStat(const std::vector<Ref<Common::DeviceStatistic>>&)
    {
        NOT_BUILT;
    }

}
