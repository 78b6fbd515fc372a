#include "client/heroes/creation/ProgressToArmorControler.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(ProgressToArmorControler)

    void ProgressToArmorControler::SwichView(bool)
    {
        NOT_BUILT;
    }
}
