/*
 * Holds only the RECORDS entry of SettingsController.
 */
#include "client/ui/SettingsController.h"

#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(SettingsController)
}
