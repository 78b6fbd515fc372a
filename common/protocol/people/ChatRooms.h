#pragma once

#include <string>
#include <string_view>

namespace Trelvane::Common
{
    struct AnyItem;
    struct Player;
}

// The common chats. A room's id is the receiver of what is said in it.
namespace Trelvane::Common::ChatRooms
{
    // The room about a thing of the game: named by its kind, so that players of all languages meet. Empty for what has
    // none.
    std::string OfThing(const AnyItem& thing);

    // Whether the player may read and write there: the world, his location, his neighbours and their places, his
    // brigade, and all things. Who is at an encounter of an operation, the operations know.
    bool IsMember(const Player& player, std::string_view room);
}
