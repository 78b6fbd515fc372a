#pragma once

#include <string>

#include "platform/interface/Icons.h"

namespace Trelvane::Client
{
    constexpr int MostStars = 3;

    // Three stars as a text, those that are earned in gold.
    inline std::string StarRow(int earned)
    {
        std::string row;
        for (int star = 0; star < MostStars; ++star)
            row += std::string(star < earned ? "<color=Main>" : "<color=Off>") + Icons::Star + "</color>";
        return row;
    }
}
