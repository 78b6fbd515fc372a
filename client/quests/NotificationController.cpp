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

    void NotificationController::Show(const Common::ReverseAttack&)
    {
        NOT_BUILT;
    }

    void NotificationController::Show(const CharacterChange&)
    {
        NOT_BUILT;
    }

    void NotificationController::Show(const InfoMessage&)
    {
        NOT_BUILT;
    }

    void NotificationController::Show(ECodex)
    {
        NOT_BUILT;
    }

    void NotificationController::Show(const PlayerAchivement&)
    {
        NOT_BUILT;
    }

    void NotificationController::Show(const Ref<Daylik>&, float)
    {
        NOT_BUILT;
    }

    void NotificationController::ShowDaylikNonify(const Ref<Daylik>&)
    {
        NOT_BUILT;
    }
}
