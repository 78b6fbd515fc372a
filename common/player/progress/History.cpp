/*
 * Builds log entries and answers questions about a player's log. Both counting and summing go
 * through GetLast, which reads one kind's list from its end, so all of them share its rule for
 * what is recent.
 */
#include "common/player/progress/History.h"

#include <fmt/format.h>

#include "base/Records.h"
#include "common/player/Times.h"

namespace Trelvane::Common
{
    RECORDS(History, BaseHistory)

    History::History(int subtype, int count) : A(subtype), N(count), T(Times::Now) {}

    std::string History::ToString() const
    {
        return fmt::format("Type={0}, Count={1}, T={2}", A, N, Times::GlobalSecondToDateTime(T).ToText());
    }

    const std::vector<History>* BaseHistory::Get(EHistory h) const
    {
        return History.TryGet(NameOf(h));
    }

    // Walks back from the newest entry and stops at the first one older than `after`, so entries
    // must stay in ascending T. An entry exactly at `after` is included, and a kind without a list
    // gives an empty result.
    std::vector<History> BaseHistory::GetLast(EHistory h, int after) const
    {
        std::vector<Common::History> last;
        if (const auto* all = Get(h))
            for (auto entry = all->rbegin(); entry != all->rend() && entry->T >= after; ++entry)
                last.push_back(*entry);
        return last;
    }

    int BaseHistory::GetCount(EHistory h, int after) const
    {
        return static_cast<int>(GetLast(h, after).size());
    }

    // Spending does not reduce this sum: counts of 5, -3 and 2 give 7.
    int BaseHistory::GetSum(EHistory h, int after) const
    {
        return GetSum(h, [](const Common::History& entry) { return entry.N > 0; }, after);
    }

    int BaseHistory::GetSum(EHistory h, const std::function<bool(const Common::History&)>& filter, int after) const
    {
        int sum = 0;
        for (const auto& entry : GetLast(h, after))
            if (filter(entry))
                sum += entry.N;
        return sum;
    }
}
