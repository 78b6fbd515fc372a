#pragma once

#include <string>

#include "base/Fields.h"

namespace Trelvane::Common
{
    // One value by which players or heroes are ranked.
    struct RatingParametr
    {
        int Value = 0;
        int Place = 0; // in the ranking, from 1; set by the server
        int Max = 0;   // the highest value ever

        FIELDS(Value, Place, Max)

        void Set(int current);
        void Add(int add) { Set(Value + add); }
        void Clear() { Value = 0; }

        std::string ToString() const; // "3: 10/25"
    };
}
