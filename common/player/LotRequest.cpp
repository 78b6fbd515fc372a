/*
 * Applies the RECORDS macro of base/Records.h to LotRequest and adds no behaviour of its own.
 */
#include "common/player/LotRequest.h"

#include "base/Records.h"

namespace Trelvane::Common
{
    RECORDS(LotRequest)
}
