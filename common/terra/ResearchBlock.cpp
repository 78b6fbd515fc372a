/*
 * Defines the members of ResearchBlock through the macros of base/NotBuilt.h; cost, time and text
 * are const queries, while Start and Speedup return nothing and need a modifiable block.
 */
#include "common/terra/ResearchBlock.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    int ResearchBlock::GetStartCost() const
    {
        NOT_BUILT_VALUE;
    }

    int ResearchBlock::GetResearchTime() const
    {
        NOT_BUILT_VALUE;
    }

    void ResearchBlock::Start()
    {
        NOT_BUILT;
    }

    void ResearchBlock::Speedup()
    {
        NOT_BUILT;
    }

    std::string ResearchBlock::ToString() const
    {
        NOT_BUILT_VALUE;
    }
}
