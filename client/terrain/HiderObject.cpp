/*
 * Places the RECORDS entry of HiderObject, which declares no methods itself.
 */
#include "client/terrain/HiderObject.h"

#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(HiderObject)

}
