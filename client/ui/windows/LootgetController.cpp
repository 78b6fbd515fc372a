#include "client/ui/windows/LootgetController.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(LootgetController)

    void LootgetController::Show(const Common::Lootget&)
    {
        NOT_BUILT;
    }
}
