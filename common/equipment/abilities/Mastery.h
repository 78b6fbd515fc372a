/*
 * Derives four stats and a rate of energy use from a hero, without keeping state between calls.
 */
#pragma once

#include "common/equipment/combat/Atribute.h"

namespace Trelvane::Common
{
    struct Character;

    // What a hero's level and boss points are worth.
    struct Mastery
    {
        static Atribute GetWillpower(const Character& character);
        static Atribute GetImprovements(const Character& character);
        static Atribute GetAdaptability(const Character& character);
        static Atribute GetEndurance(const Character& character);
        // CombatCommon::Init divides Autonomy by this, so it must not be 0.
        static float EnergyComsuption(const Character& character);
    };
}
