#pragma once

#include <vector>

#include "common/equipment/abilities/Spell.h"

namespace Trelvane::Common
{
    // All spells, read from their table on first use.
    struct SpellList
    {
        static const std::vector<Spell>& List();
        static const Spell* Get(EAbility ability);   // nullptr when the ability is not cast
        static void FromCsv(const std::string& csv); // replaces the list
        static std::string ToCsv();
    };
}
