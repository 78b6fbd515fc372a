#pragma once

#include <array>
#include <string>

#include "base/Enum.h"
#include "base/Fields.h"

namespace Trelvane::Common
{
    ENUM(EResearchBlock, int, None, Ally, Dron, Building)

    // A research of many levels that runs for a time: one for allies, one for drones, one for buildings.
    struct ResearchBlock
    {
        static constexpr std::array Levels{250, 500, 1000, 2000, 3000, 4000, 5000}; // start costs in gold

        EResearchBlock Id = EResearchBlock::None;
        int ToNext = 0; // global second at which the running research ends; 0: idle
        int Lvl = 0;

        FIELDS(Id, ToNext, Lvl)

        ResearchBlock() = default;
        explicit ResearchBlock(EResearchBlock id) : Id(id) {}

        int GetMaxLevel() const { return Lvl; }
        int GetMaxEffectivity() const { return Lvl * 10; } // percent
        int GetStartCost() const;                          // gold
        int GetSpeedupCost() const { return Lvl * 5 + 5; } // crystals
        int GetResearchTime() const;                       // seconds
        bool IsInProcess() const { return ToNext > 0; }
        void Start();
        void Speedup();
        std::string ToString() const;
    };
}
