/*
 * Supplies the RECORDS entry for LotRequest, which is plain data.
 */
#include "common/player/shop/LotRequest.h"

#include "base/Records.h"

namespace Trelvane::Common
{
    RECORDS(LotRequest)
}
