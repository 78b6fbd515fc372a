/*
 * Defines the records of PreCraftController and its two functions, which take no arguments and
 * return nothing.
 */
#include "client/craft/PreCraftController.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(PreCraftController)

    void PreCraftController::ResetHeroHealth()
    {
        NOT_BUILT;
    }

    void PreCraftController::ResetHeroHealthOnlyLocal()
    {
        NOT_BUILT;
    }
}
