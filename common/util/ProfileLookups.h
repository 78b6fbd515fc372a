#pragma once

#include <string>

#include "common/player/heroes/PlaCha.h"
#include "common/player/progress/RatingParametr.h"

namespace Trelvane::Common
{
    enum class EMessageType : int;
    enum class ERatingOrder : int;
}

// What members of enumerations mean for one player.
namespace Trelvane::Common::EnumsExtensions
{
    // Reads the value by which a rating of that kind is ordered.
    using RatingOrder = RatingParametr (*)(const PlaCha&);
    RatingOrder GetOrder(ERatingOrder order);

    // The key under which a message of that kind reaches its readers.
    std::string GetReciver(EMessageType type, const Player& player);
}
