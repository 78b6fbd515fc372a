#include "client/dev/Fps.h"

#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(Fps)

}
