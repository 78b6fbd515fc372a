#pragma once

#include <vector>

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

        void Clear();
        void MobsGoHomeShield(); // enemies and the bosses that may leave
    };
}
