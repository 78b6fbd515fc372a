#include "client/ui/windows/SettingsController.h"

#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(SettingsController)
}
