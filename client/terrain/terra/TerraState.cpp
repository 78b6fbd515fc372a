/*
 * Holds the RECORDS line for TerraState; its fields stand in the header.
 */
#include "client/terrain/terra/TerraState.h"

#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(TerraState)
}
