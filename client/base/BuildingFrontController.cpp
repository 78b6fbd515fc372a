/*
 * Places the RECORDS entry where Person, only declared in the header, is complete.
 */
#include "client/base/BuildingFrontController.h"

#include "base/Records.h"
#include "client/battle/Person.h"

namespace Trelvane::Client
{
    RECORDS(BuildingFrontController)

}
