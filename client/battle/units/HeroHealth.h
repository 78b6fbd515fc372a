#pragma once

#include <vector>

#include "base/Fields.h"

namespace Trelvane::Client
{
    // What is left of a hero's health when he leaves a map; kept on the device.
    struct HeroHealth
    {
        int Time = 0;                    // global second
        std::vector<int> HealthProcents; // of each part of the armour

        FIELDS(Time, HealthProcents)

        static HeroHealth Full() { return {0, std::vector<int>(6, 100)}; }
    };
}
