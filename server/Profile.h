#pragma once

#include <array>
#include <string>
#include <vector>

#include "base/Ref.h"

namespace Trelvane::Common
{
    struct Character;
    struct FriendList;
    struct Lootbox;
    struct Player;
    struct PlayerInventory;
    struct PlayerParams;
    template <class T>
    struct ListContainer;
}

namespace Trelvane::Server
{
    // All that the server keeps of one player. Whoever asks for a change changes it here; it is stored when the request
    // has succeeded.
    struct Profile
    {
        using BoxList = Common::ListContainer<Ref<Common::Lootbox>>;

        Ref<Common::Player> Player;
        Ref<Common::PlayerInventory> Inventory;
        Ref<Common::FriendList> Friends;
        Ref<BoxList> Boxes; // of loot, not opened yet

        std::array<size_t, 4> Stored{}; // what the store has of each part, as a fingerprint

        const std::string& Id() const;
        Common::PlayerParams Params() const; // for the rules; without a map
    };
}
