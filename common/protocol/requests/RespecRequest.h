#pragma once

#include <vector>

#include "base/Fields.h"
#include "base/Ref.h"
#include "common/equipment/abilities/EHeroClass.h"

namespace Trelvane::Common
{
    struct Character;
    struct CharacteristicsGroup;
    struct PreviousClasses;

    // A hero's classes, level and characteristics as the player wants them. The server checks them against the hero.
    struct RespecRequest
    {
        int Gold = 0;                              // the price paid
        Ref<CharacteristicsGroup> Characteristics; // the primary ones
        Ref<Common::PreviousClasses> PreviousClasses;
        std::vector<EHeroClass> Classes;
        int League = 0;
        int Level = 0;
        int Experience = 0; // never set by the client, nor is the next
        int CheatMode = 0;

        FIELDS(Gold, Characteristics, PreviousClasses, Classes, League, Level, Experience, CheatMode)

        RespecRequest() = default;
        RespecRequest(const Character& character, int gold);

        bool CanUpdateCharacter(const Character& oldCharacter) const;
        void UpdateCharacter(Character& character) const;
    };
}
