#pragma once

#include "common/social/actions/SocialActor.h"

namespace Trelvane::Common
{
    struct SocialMapCommand;
}

// A player's persons travel between biomes, wait for a building, change places there and leave it.
namespace Trelvane::Common::SocialMoves
{
    Refusal Move(SocialActor& who, const SocialMapCommand& command);
}
