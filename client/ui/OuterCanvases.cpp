/*
 * Holds only the RECORDS entry of OuterCanvases, whose code is in the header.
 */
#include "client/ui/OuterCanvases.h"

#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(OuterCanvases)
}
