#include "client/ui/UIController.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(UIController)

    void UIController::SetStatus(Common::ESubScreen)
    {
        NOT_BUILT;
    }

    void UIController::SetPrevStatus()
    {
        NOT_BUILT;
    }

    void UIController::SwitchScreen(Common::EScreen, bool, Common::ESubScreen, bool)
    {
        NOT_BUILT;
    }

    void UIController::CloseGame3d(bool)
    {
        NOT_BUILT;
    }
}
