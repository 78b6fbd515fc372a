/*
 * Registers the records of ArmorPart4Add, whose field list stands in the header.
 */
#include "client/craft/ArmorPart4Add.h"

#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(ArmorPart4Add)
}
