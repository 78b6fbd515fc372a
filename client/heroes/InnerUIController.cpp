/*
 * Names InnerUIController in RECORDS, all the code it has here.
 */
#include "client/heroes/InnerUIController.h"

#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(InnerUIController)
}
