/*
 * Places the RECORDS entry of DetectorPlayer in one source file.
 */
#include "client/battle/DetectorPlayer.h"

#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(DetectorPlayer)

}
