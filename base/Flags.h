#pragma once

#include <type_traits>

#include "base/Enum.h"

// Lets the members of an enumeration of bits be joined. Below its ENUM:
//     FLAGS(EPersonTarget)
#define FLAGS(Name)                                                                  \
    constexpr Name operator|(Name a, Name b)                                         \
    {                                                                                \
        return static_cast<Name>(::Trelvane::ToNumber(a) | ::Trelvane::ToNumber(b)); \
    }

namespace Trelvane
{
    // Tells whether the two sets share a bit.
    template <class E>
    constexpr bool HasAny(E value, E bits)
    {
        return (ToNumber(value) & ToNumber(bits)) != 0;
    }

    // Tells whether all of the given bits are set.
    template <class E>
    constexpr bool HasAll(E value, E bits)
    {
        return (ToNumber(value) & ToNumber(bits)) == ToNumber(bits);
    }

    // A member's name; for a combination without one the names of its parts, "Mob, Wall"; else the digits.
    std::string FlagsText(const EnumNames& names, uint64_t bits);

    template <class E>
    std::string FlagsNameOf(E value)
    {
        return FlagsText(NamesOf(value), static_cast<uint64_t>(ToNumber(value)));
    }
}
