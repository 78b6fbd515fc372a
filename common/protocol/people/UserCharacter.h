#pragma once

#include <string>
#include <vector>

#include "base/Fields.h"
#include "base/Ref.h"

namespace Trelvane::Common
{
    struct Character;

    // A hero of another player.
    struct UserCharacter
    {
        std::vector<std::string> AllCharacters; // names of all his heroes
        Ref<Common::Character> Character;

        FIELDS(AllCharacters, Character)
    };
}
