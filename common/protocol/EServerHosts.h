#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // The server environments that a client can connect to.
    ENUM(EServerHosts, int, Azure, LocalHost, Develop, Release, PublicTest, LocalOffice)
}
