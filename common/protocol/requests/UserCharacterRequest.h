/*
 * Identifies the hero by owner and name together. Both are strings, so the compiler won't notice
 * swapped arguments: the player's id comes first.
 */
#pragma once

#include <string>

#include "base/Fields.h"

namespace Trelvane::Common
{
    // Asks for a hero of another player.
    struct UserCharacterRequest
    {
        std::string PlayerId;
        std::string CharName;

        FIELDS(PlayerId, CharName)

        UserCharacterRequest() = default;
        UserCharacterRequest(std::string playerId, std::string charName)
            : PlayerId(std::move(playerId)), CharName(std::move(charName))
        {
        }
    };
}
