/*
 * Holds just the component's RECORDS entry; its handlers are in the header.
 */
#include "client/dev/EnableDisableLoger.h"

#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(EnableDisableLoger)
}
