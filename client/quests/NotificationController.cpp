#include "client/quests/NotificationController.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(NotificationController)

    void NotificationController::Show(const Common::DayReport&)
    {
        NOT_BUILT;
    }

    void NotificationController::Show(const CharacterChange&)
    {
        NOT_BUILT;
    }
}
