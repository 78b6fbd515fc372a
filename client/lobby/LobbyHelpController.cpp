/*
 * Holds the RECORDS entry of the help page, whose code is in its header.
 */
#include "client/lobby/LobbyHelpController.h"

#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(LobbyHelpController)
}
