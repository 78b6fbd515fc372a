/*
 * Answers questions about a running operation: its times and rounds, its encounters and points,
 * the routes between them and the risk of being caught. The operation holds just its start, its Id
 * and its encounters; the points, paths and length are looked up through Type() at each call. The
 * overloads that take a party read its Prev and Target and pass them on to those that take
 * numbers.
 */
#include "common/operations/BaseOperation.h"

#include <algorithm>
#include <cmath>

#include <fmt/format.h>

#include "base/Records.h"
#include "base/Rounding.h"
#include "common/operations/OperationEncounter.h"
#include "common/operations/OperationParty.h"
#include "common/operations/OperationTypeData.h"
#include "common/player/MainConstants.h"
#include "common/player/Times.h"
#include "common/protocol/Serialization.h"
#include "common/util/CLog.h"

namespace Trelvane::Common
{
    RECORDS(BaseOperation)

    namespace
    {
        // A search in depth over the steps that are allowed.
        struct RouteSearch
        {
            // Number of the point to reach.
            int To;
            bool (*IsAllowed)(const OperationPath&);
            // By number of the point, so it needs one entry for each point of the type.
            std::vector<bool> Visited;
            std::vector<OperationPath> Route;

            // Adds the rest of the route behind a point; false when the target cannot be reached from there.
            bool Visit(const OperationPoint& point)
            {
                // A step straight to the target is taken before any deeper search, which could
                // otherwise wander through other points first.
                for (const auto& step : point.Paths)
                    if (step.Next == To && IsAllowed(step))
                    {
                        Route.push_back(step);
                        return true;
                    }
                // A search that starts at its target succeeds with an empty route.
                if (point.Pos == To)
                    return true;
                // Paths may form a circle; without this mark the recursion would not end.
                if (Visited[point.Pos])
                    return false;
                Visited[point.Pos] = true;
                for (const auto& step : point.Paths)
                    if (IsAllowed(step) && Visit(*step.To))
                    {
                        // The route is built from its end while the calls return. From 0 to 3 by
                        // way of 1 and 2: first 2-3 is pushed, then 1-2 and 0-1 go in front of it.
                        Route.insert(Route.begin(), step);
                        return true;
                    }
                return false;
            }
        };

        // The entry at a position, or the last one and a line in the log.
        template <class List>
        auto& AtOrLast(List& list, int pos, const char* operation)
        {
            // With 7 entries, position 7 logs "8/7" and gives entry 6. An empty list has no last
            // entry, and a negative position is not caught by the test: in both cases at() throws.
            const auto count = static_cast<int>(list.size());
            if (pos < count)
                return list.at(pos);
            CLog::Error(fmt::format("{0} out of range: {1}/{2}", operation, pos + 1, count));
            return list.at(count - 1);
        }
    }

    const OperationType& BaseOperation::Type() const
    {
        // Static, because the method returns a reference that must outlive the call.
        static const OperationType none(EOperation::None, "");
        const auto* type = OperationTypeData::Type(Id);
        return type ? *type : none;
    }

    int BaseOperation::GetEndTime() const
    {
        return Start + Type().GetTime();
    }

    int BaseOperation::GetRound() const
    {
        // Whole rounds that have passed: one and a half rounds after the start this is 1.
        return (Times::Now - Start) / Times::OperationRoundSeconds;
    }

    int BaseOperation::GetRounds() const
    {
        // A rest shorter than a round does not count.
        return Type().GetTime() / Times::OperationRoundSeconds;
    }

    bool BaseOperation::IsOpen() const
    {
        // At the very second of Start it is not open yet. The end plays no part here; compare
        // GetEndTime for that.
        return Start < Times::Now || MainConstants::IsUnlockOpers;
    }

    OperationEncounter& BaseOperation::GetEncounter(int pos) const
    {
        return *AtOrLast(Encounters, pos, "GetEncounter");
    }

    OperationEncounter& BaseOperation::GetEncounter(const OperationParty& party) const
    {
        return GetEncounter(party.Prev);
    }

    const OperationPoint& BaseOperation::GetEncounterPoint(int pos) const
    {
        return AtOrLast(Type().Points, pos, "GetEncounterPoint");
    }

    const OperationPoint& BaseOperation::GetEncounterPoint(const OperationParty& party) const
    {
        return GetEncounterPoint(party.Prev);
    }

    const std::vector<OperationPath>& BaseOperation::GetPath() const
    {
        return Type().Path;
    }

    std::vector<OperationPath> BaseOperation::FindPath(int from, int to) const
    {
        // Straight ahead or straight back before a route that does both. A party asks anew at every point: with
        // any other order it could be sent to and fro between two points for ever.
        constexpr bool (*orders[])(const OperationPath&){[](const OperationPath& step) { return !step.IsBack; },
                                                         [](const OperationPath& step) { return step.IsBack; },
                                                         [](const OperationPath&) { return true; }};
        for (const auto isAllowed : orders)
        {
            // Each order needs a search of its own, as the points that a failed one has visited
            // would be closed to the next.
            RouteSearch search{to, isAllowed, std::vector<bool>(Type().Points.size()), {}};
            if (search.Visit(GetEncounterPoint(from)))
                return search.Route;
        }
        return {};
    }

    std::vector<OperationPath> BaseOperation::FindPath(const OperationParty& party) const
    {
        return FindPath(party.Prev, party.Target);
    }

    int BaseOperation::GetMoveTime(const OperationParty& p, int pos) const
    {
        const auto route = FindPath(p.Prev, pos);
        // Just the first step counts, however long the route. 0 means that there is no route or
        // that the party is already there.
        return route.empty() ? 0 : route.front().Time;
    }

    int BaseOperation::GetEnemyAttackChance(const OperationParty& party) const
    {
        const auto& en = GetEncounter(party);
        const double force = static_cast<double>(party.GetSize()) * en.Force + 1;
        // Example: size 10, Force 3000 and 2 parties in give 30001 / 60, about 500, whose root is
        // cut to 22. The max keeps an encounter without parties from dividing by zero.
        const int chance = ToIntTruncated(std::sqrt(force / (std::max(1, en.PartiesIn) * 30)));
        // From those 22, a WinSeria of 2 takes 6 and a CountStealthCurrent of 1 takes 10, which
        // leaves 6. Just the upper end is limited.
        return std::min(100, chance - 3 * party.WinSeria - 20 * party.FirstBonusCount - 10 * party.CountStealthCurrent);
    }

    std::string BaseOperation::ToString() const
    {
        return Serialization::ToJsonMin(*this);
    }
}
