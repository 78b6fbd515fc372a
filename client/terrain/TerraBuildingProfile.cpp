/*
 * Places the RECORDS entry of TerraBuildingProfile, which adds no fields.
 */
#include "client/terrain/TerraBuildingProfile.h"

#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(TerraBuildingProfile)
}
