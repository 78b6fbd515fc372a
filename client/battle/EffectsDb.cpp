/*
 * Places the RECORDS entry of EffectsDb in one source file.
 */
#include "client/battle/EffectsDb.h"

#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(EffectsDb)

}
