#pragma once

#include <string>

// Where somebody stands in a rating, from 1. Nobody counts further than the last place here.
namespace Trelvane::Common::RatingPlace
{
    constexpr int LastCounted = 1000;

    inline std::string ToText(int place)
    {
        return place > LastCounted ? ">" + std::to_string(LastCounted) : std::to_string(place);
    }
}
