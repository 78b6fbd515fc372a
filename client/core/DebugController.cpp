#include "client/core/DebugController.h"

#include "base/NotBuilt.h"

namespace Trelvane::Client
{
    DebugController& DebugController::I()
    {
        static DebugController instance;
        return instance;
    }

    void DebugController::Show(const Common::DebugData& data)
    {
        NOT_BUILT;
    }
}
