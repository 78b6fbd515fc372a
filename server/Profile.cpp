#include "server/Profile.h"

#include "common/player/Player.h"
#include "common/player/PlayerParams.h"
#include "common/player/goods/PlayerInventory.h"

namespace Trelvane::Server
{
    const std::string& Profile::Id() const
    {
        return Player->_id;
    }

    Common::PlayerParams Profile::Params() const
    {
        return {Player, nullptr, nullptr, Inventory};
    }
}
