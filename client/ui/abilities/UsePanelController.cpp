#include "client/ui/abilities/UsePanelController.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(UsePanelController)

    void UsePanelController::SetXPosition()
    {
        NOT_BUILT;
    }

    void UsePanelController::CloseAnimate()
    {
        NOT_BUILT;
    }
}
