#include "client/quests/ReportUIController.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(ReportUIController)

    void ReportUIController::Show(const DayReport&)
    {
        NOT_BUILT;
    }
}
