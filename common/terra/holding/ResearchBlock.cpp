/*
 * Prices and times one research level: Start sets the end second from the current Lvl, and Speedup
 * clears it and raises Lvl, so the next run costs more.
 */
#include "common/terra/holding/ResearchBlock.h"

#include <algorithm>

#include <fmt/format.h>

#include "common/player/Times.h"

namespace Trelvane::Common
{
    int ResearchBlock::GetStartCost() const
    {
        const auto level = static_cast<size_t>(Lvl);
        // Past the table the price grows by 1000 a level: level 6 costs 5000, level 7 costs 6000.
        return level < Levels.size() ? Levels[level] : Lvl * 1000 - 1000;
    }

    int ResearchBlock::GetResearchTime() const
    {
        constexpr int longestPower = 10; // beyond it the limit holds anyway
        // The clamp keeps the shift count between 0 and 10; level 3 gives 8 times the base time,
        // if the limit allows it.
        return std::min(Times::ResearchBlockTime << std::clamp(Lvl, 0, longestPower), Times::ResearchBlockTimeMax);
    }

    void ResearchBlock::Start()
    {
        ToNext = Times::After(GetResearchTime());
    }

    void ResearchBlock::Speedup()
    {
        ToNext = 0;
        ++Lvl;
    }

    std::string ResearchBlock::ToString() const
    {
        return fmt::format("ResearchBlock {0}: lvl={1} t={2}", NameOf(Id), Lvl, ToNext);
    }
}
