#include "client/heroes/armory/ArmoryController.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(ArmoryController, LeftArmoryController)

    void ArmoryController::OpenCategory(int, bool)
    {
        NOT_BUILT;
    }
}
