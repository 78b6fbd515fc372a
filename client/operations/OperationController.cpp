/*
 * Holds only the RECORDS entry of a component without fields or behaviour.
 */
#include "client/operations/OperationController.h"

#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(OperationController)
}
