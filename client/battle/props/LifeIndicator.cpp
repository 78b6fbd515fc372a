#include "client/battle/props/LifeIndicator.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(LifeIndicator)

    void LifeIndicator::SetSelector(Person*)
    {
        NOT_BUILT;
    }

    void LifeIndicator::UnsetSelector()
    {
        NOT_BUILT;
    }

    void LifeIndicator::ShowHealth()
    {
        NOT_BUILT;
    }

    void LifeIndicator::OnLateFrame()
    {
        NOT_BUILT;
    }
}
