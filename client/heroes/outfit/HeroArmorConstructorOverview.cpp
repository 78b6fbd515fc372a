#include "client/heroes/outfit/HeroArmorConstructorOverview.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(HeroArmorConstructorOverview)

    void HeroArmorConstructorOverview::SetRariry(Common::ERarety)
    {
        NOT_BUILT;
    }
}
