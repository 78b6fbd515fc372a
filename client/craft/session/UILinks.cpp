/*
 * Holds the RECORDS entry of UILinks; its behaviour is in the header.
 */
#include "client/craft/session/UILinks.h"

#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(UILinks)
}
