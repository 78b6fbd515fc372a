/*
 * Holds the RECORDS entry of InfoImageController, which has no behaviour of its own.
 */
#include "client/ui/InfoImageController.h"

#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(InfoImageController)
}
