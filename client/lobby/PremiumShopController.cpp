/*
 * Gives the premium shop its RECORDS entry and the body of Show.
 */
#include "client/lobby/PremiumShopController.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(PremiumShopController)

    void PremiumShopController::Show(Common::ECurrency, int, std::function<void()>)
    {
        NOT_BUILT;
    }
}
