/*
 * Supplies the records of s_MeltController through the RECORDS macro.
 */
#include "client/craft/s_MeltController.h"

#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(s_MeltController)
}
