/*
 * Holds the constructor and text of a History entry, and the BaseHistory queries that fetch, count
 * or sum entries of one EHistory kind. The constructor body is NOT_BUILT, the others are
 * NOT_BUILT_VALUE.
 */
#include "common/player/History.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    History::History(int subtype, int count)
    {
        NOT_BUILT;
    }

    std::string History::ToString() const
    {
        NOT_BUILT_VALUE;
    }

    const std::vector<Common::History>* BaseHistory::Get(EHistory h) const
    {
        NOT_BUILT_VALUE;
    }

    std::vector<Common::History> BaseHistory::GetLast(EHistory h, int after) const
    {
        NOT_BUILT_VALUE;
    }

    int BaseHistory::GetCount(EHistory h, int after) const
    {
        NOT_BUILT_VALUE;
    }

    int BaseHistory::GetSum(EHistory h, int after) const
    {
        NOT_BUILT_VALUE;
    }

    int BaseHistory::GetSum(EHistory h, const std::function<bool(const Common::History&)>& filter, int after) const
    {
        NOT_BUILT_VALUE;
    }
}
