#include "client/services/FPSCounter.h"

#include "base/NotBuilt.h"

namespace Trelvane::Client
{
    FPSCounter& FPSCounter::I()
    {
        static FPSCounter one;
        return one;
    }

    void FPSCounter::CountFPS()
    {
        NOT_BUILT;
    }

    void FPSCounter::AverageFps()
    {
        NOT_BUILT;
    }

    void FPSCounter::SendStat()
    {
        NOT_BUILT;
    }
}
