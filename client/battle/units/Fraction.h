#pragma once

#include <string>
#include <vector>

#include "common/protocol/EFraction.h"
#include "platform/objects/Link.h"

namespace Trelvane::Client
{
    struct Person;

    // One side of the battles on a map.
    struct Fraction
    {
        EFraction Id{};
        std::vector<Link<Person>> Persons;
        std::vector<bool> Relations; // by the number of the other side; true: allied

        bool SetAlly(EFraction to, bool ally);
        bool IsAlly(EFraction to) const { return Relations[static_cast<size_t>(to)]; }
        std::string ToString() const;
    };

    struct FractionExt
    {
        static Fraction& GetFraction(const Person& person);
        static Fraction& GetFraction(EFraction id);
        static bool IsFriendOf(const Person& person, const Person& other);
    };
}
