#pragma once

#include <optional>

#include "base/Ref.h"
#include "base/Result.h"
#include "common/social/ESocialPacks.h"

namespace Trelvane::Common
{
    struct FriendList;
    struct PlayerParams;
    struct Trofeer;
}

// A player pays trophies, and another one gets a pack.
namespace Trelvane::Common::Gifts
{
    std::optional<Failure> Check(const PlayerParams& giver, const PlayerParams& receiver, ESocialPacks pack);
    void Give(const PlayerParams& giver, PlayerParams& receiver, ESocialPacks pack);

    // Enters the trophies into the list of one of the two; answers its entry for the other.
    Ref<Trofeer> Note(FriendList& list, const std::string& other, ESocialPacks pack, bool isGiver);
}
