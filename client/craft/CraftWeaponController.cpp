/*
 * Defines the records and the Init function of CraftWeaponController.
 */
#include "client/craft/CraftWeaponController.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(CraftWeaponController)

    void CraftWeaponController::Init()
    {
        NOT_BUILT;
    }
}
