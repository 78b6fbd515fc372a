#include "client/ui/hud/PlayerBarController.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(PlayerBarController)

    void PlayerBarController::OnWake()
    {
        NOT_BUILT;
    }

    void PlayerBarController::OnEnable()
    {
        NOT_BUILT;
    }

    void PlayerBarController::OnFrame()
    {
        NOT_BUILT;
    }

    void PlayerBarController::ShowGroup(bool)
    {
        NOT_BUILT;
    }

    void PlayerBarController::ShowWarGroup()
    {
        NOT_BUILT;
    }

    void PlayerBarController::ShowPeaceGroup()
    {
        NOT_BUILT;
    }

    void PlayerBarController::ShowResources(bool)
    {
        NOT_BUILT;
    }

    void PlayerBarController::ShowFull()
    {
        NOT_BUILT;
    }

    void PlayerBarController::ShowFull(bool)
    {
        NOT_BUILT;
    }

    void PlayerBarController::Show()
    {
        NOT_BUILT;
    }

    void PlayerBarController::UpdateCounters()
    {
        NOT_BUILT;
    }

    void PlayerBarController::SetMedalActive()
    {
        NOT_BUILT;
    }

    void PlayerBarController::OnGroupClick()
    {
        NOT_BUILT;
    }

    void PlayerBarController::OnClickShowCapsules()
    {
        NOT_BUILT;
    }

    void PlayerBarController::UpdateAbilityPanel()
    {
        NOT_BUILT;
    }

    void PlayerBarController::ShowLevelupButton(Button&)
    {
        NOT_BUILT;
    }
}
