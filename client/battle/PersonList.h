#pragma once

#include <vector>

#include "client/battle/Fraction.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    struct Person;

    // Every battle unit alive in the scene, and each side's.
    struct PersonList
    {
        static PersonList& I();

        std::vector<Platform::Link<Person>> All;
        std::vector<Platform::Link<Person>> Enemies;
        std::vector<Fraction> Fractions; // each at the number of its id

        void Clear();
        void MobsGoHomeShield(); // enemies and the bosses that may leave
    };
}
