#include "client/socialmap/TerraWarInfosMover.h"

#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(TerraWarInfosMover)
}
