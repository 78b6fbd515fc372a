#include "client/lobby/PremiumShopController.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(PremiumShopController)

    void PremiumShopController::Show(Common::ECurrency currency, int missing, std::function<void()> onBuy)
    {
        NOT_BUILT;
    }
}
