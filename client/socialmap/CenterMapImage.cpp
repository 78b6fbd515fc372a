/*
 * Gives CenterMapImage its records; it has no fields of its own.
 */
#include "client/socialmap/CenterMapImage.h"

#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(CenterMapImage)
}
