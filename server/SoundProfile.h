#pragma once

#include <string>

#include "server/Profile.h"

namespace Trelvane::Server
{
    class Request;

    // Another player, for what concerns many. None when what is stored of him is damaged, too: the others go on.
    Ref<Profile> FindSound(Request& request, const std::string& id);
}
