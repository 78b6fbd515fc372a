#include "client/battle/allies/NewHeroesController.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(NewHeroesController)

    void NewHeroesController::NewHero()
    {
        NOT_BUILT;
    }
}
