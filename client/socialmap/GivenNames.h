#pragma once

#include <string>

#include "common/social/map/SocialMapSample.h"
#include "common/texts/FixedTexts.h"

namespace Trelvane::Client
{
    // Of a player of the map, or his hero: made-up neighbours are called so in every language, a real one as he wished.
    inline std::string NameOfPlayer(const std::string& playerId, const std::string& name)
    {
        return SocialMapSample::IsNeighbour(playerId) ? InLanguage(name) : name;
    }
}
