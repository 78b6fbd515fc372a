/*
 * Holds the RECORDS entry for three button types that have no methods.
 */
#include "client/ui/widgets/TextButtonController.h"

#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(TextButtonController, TwoTextButtonController, LineControl)
}
