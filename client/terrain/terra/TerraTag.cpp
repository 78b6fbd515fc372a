/*
 * Holds the RECORDS line for TerraTag; its fields stand in the header.
 */
#include "client/terrain/terra/TerraTag.h"

#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(TerraTag)
}
