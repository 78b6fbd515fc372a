#pragma once

#include <algorithm>

// What a fighter learns from killing another, by their combat potential.
namespace Trelvane::Common::KillExperience
{
    constexpr float Share = 0.1f; // of the foe's

    inline float ForSurplus(float foe, float killer)
    {
        return std::max(foe - killer, 0.0f);
    }
}
