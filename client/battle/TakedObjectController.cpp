/*
 * Only registers the component's record; it has no behaviour of its own.
 */
#include "client/battle/TakedObjectController.h"

#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(TakedObjectController)
}
