#pragma once

#include "server/Request.h"

// The life of a player's map.
namespace Trelvane::Server
{
    // Gives a player who has a hero and no map the id of his next one, by which he can ask for it.
    void NameNextMap(Request& request);

    // A new map in place of the one that he has, with his capsule on its first cell. Nothing is sent.
    [[nodiscard]] std::optional<Failure> MakeMap(Profile& profile, Common::ELocation location, Common::ETask task);
}
