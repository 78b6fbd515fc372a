#include "client/ui/windows/WinnerController.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(WinnerController)

    void WinnerController::Show(const LootboxInfo&)
    {
        NOT_BUILT;
    }
}
