/*
 * Defines ToString of SubLocation and the members of PlayerLocations with the macros of
 * base/NotBuilt.h. Get and GetNextTask are const, while Open and Finish need a modifiable object.
 */
#include "common/terra/PlayerLocations.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    std::string SubLocation::ToString() const
    {
        NOT_BUILT_VALUE;
    }

    Ref<SubLocation> PlayerLocations::Get(ELocation id) const
    {
        NOT_BUILT_VALUE;
    }

    void PlayerLocations::Open(ELocation id)
    {
        NOT_BUILT;
    }

    Ref<SubLocation> PlayerLocations::Finish(ELocation finished, int rating)
    {
        NOT_BUILT_VALUE;
    }

    ETask PlayerLocations::GetNextTask(const Location& location) const
    {
        NOT_BUILT_VALUE;
    }
}
