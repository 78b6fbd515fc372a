/*
 * Names LeftPanelController in RECORDS, all the code it has here.
 */
#include "client/heroes/LeftPanelController.h"

#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(LeftPanelController)
}
