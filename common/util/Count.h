#pragma once

#include <string>

#include "base/Enum.h"
#include "base/Fields.h"

namespace Trelvane::Common
{
    // A member of an enumeration with an amount.
    template <class T>
    struct Count
    {
        T Id{};
        int N = 0;

        FIELDS(Id, N)

        bool operator==(const Count&) const = default;

        std::string ToString() const { return NameOf(Id) + ": " + std::to_string(N); }
    };
}
