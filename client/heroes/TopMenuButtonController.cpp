/*
 * Names TopMenuButtonController in RECORDS and defines its two operations, each of which takes a
 * link.
 */
#include "client/heroes/TopMenuButtonController.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(TopMenuButtonController)

    void TopMenuButtonController::Init(const Platform::Link<LeftPanelController>&)
    {
        NOT_BUILT;
    }

    void TopMenuButtonController::ClickButton(const Platform::Link<Platform::Object>&)
    {
        NOT_BUILT;
    }
}
