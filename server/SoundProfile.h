#pragma once

#include <string>

#include "server/Profile.h"

namespace Trelvane::Server
{
    class Request;
    struct World;

    // Another player, for what concerns many. None when what is stored of him is damaged, too: the others go on.
    Ref<Profile> FindSound(Request& request, const std::string& id);

    // He is here, or has logged in during the last seconds: he still counts in what players share.
    bool StillPlays(World& world, const std::string& id, int seconds);
}
