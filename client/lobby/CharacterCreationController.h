#pragma once

#include <vector>

#include "common/player/EStartMapBonus.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // The hero screen of the lobby.
    struct CharacterCreationController : Platform::Component
    {
        static inline bool IsNewTerra = false;                          // a hero is made on a new terra
        static inline std::vector<Common::EStartMapBonus> StartBonuses; // chosen for the next terra

        FIELDS_AFTER(Component)
    };
}
