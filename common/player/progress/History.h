#pragma once

#include <functional>
#include <string>
#include <vector>

#include "base/OrderedMap.h"
#include "common/player/IEntity.h"
#include "common/player/progress/EHistory.h"

namespace Trelvane::Common
{
    // One entry of a player's log.
    struct History
    {
        int A = 0; // the sub-type; its meaning depends on the kind
        int N = 0; // the count or amount
        int T = 0; // global second

        FIELDS(A, N, T)

        History() = default;
        History(int subtype, int count); // stamped with the current second

        std::string ToString() const;
    };

    // What a player has done, by the name of its EHistory kind, oldest first.
    struct BaseHistory : IEntity
    {
        OrderedMap<std::string, std::vector<Common::History>> History;

        FIELDS_AFTER(IEntity, History)

        const std::vector<Common::History>* Get(EHistory h) const;

        // The entries since a moment, newest first.
        std::vector<Common::History> GetLast(EHistory h, int after) const;
        int GetCount(EHistory h, int after) const;
        int GetSum(EHistory h, int after) const; // of the positive counts
        int GetSum(EHistory h, const std::function<bool(const Common::History&)>& filter, int after) const;
    };
}
