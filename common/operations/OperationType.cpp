/*
 * Builds an operation's graph from a text of steps such as "0-1-5,1-2-4". Each step becomes an
 * OperationPath, the points come from the catalogue behind a start point made here, and then the
 * two are linked, forward and back. The links are addresses of elements of Points, so that vector
 * must be complete and sorted before linking begins and must not grow or be reordered afterwards.
 */
#include "common/operations/OperationType.h"

#include <algorithm>
#include <stdexcept>

#include <fmt/format.h>

#include "common/operations/OperationTypeData.h"
#include "common/player/Times.h"
#include "common/terra/ELocation.h"
#include "common/util/CLog.h"
#include "common/util/MathExtensions.h"
#include "common/util/StringExtensions.h"

namespace Trelvane::Common
{
    namespace
    {
        template <class List>
        std::string Join(const List& list)
        {
            std::string text;
            for (const auto& item : list)
                text += (text.empty() ? "" : ", ") + item.ToString();
            return text;
        }
    }

    OperationPath::OperationPath(std::string_view item)
    {
        const auto parts = StringExtensions::SplitList(item, '-');
        // Parts after the third are ignored; with fewer than three the constructor throws, and so
        // does the OperationType being built.
        if (parts.size() < 3)
            throw std::invalid_argument("OperationPath not full: " + std::string(item));
        Prev = MathExtensions::TryParseToInt(parts[0], 0);
        Next = MathExtensions::TryParseToInt(parts[1], 0);
        Time = MathExtensions::TryParseToInt(parts[2], 0);
    }

    bool OperationPath::IsEqual(const OperationPath& p) const
    {
        // Direction does not matter, and Time and IsBack are not compared: 1-2-4 equals 2-1-9.
        return (p.Prev == Prev && p.Next == Next) || (p.Prev == Next && p.Next == Prev);
    }

    std::string OperationPath::ToString() const
    {
        return fmt::format("{0}-{1}-{2}{3}", Prev, Next, Time, IsBack ? "b" : "");
    }

    OperationType::OperationType(EOperation id, std::string_view path) : Id(id), Location(ELocation::L5Kovcheg)
    {
        // Highest Next among the steps, which is also the highest point number the path reaches;
        // an empty path leaves it at 0, the start alone.
        int last = 0;
        if (!path.empty())
            for (const auto& item : StringExtensions::SplitList(path, ','))
                last = std::max(last, Path.emplace_back(item).Next);

        // The start is filled in through this reference before the catalogue points are appended,
        // because growing Points may move its elements and leave the reference dangling.
        auto& start = Points.emplace_back();
        start.Operation = id;
        start.Type = EOperationPoint::Start;
        start.Encounters = {EOperationEncounter::Start};
        std::ranges::copy_if(OperationPonitsData::OperationsPoints(), std::back_inserter(Points),
                             [id](const auto& point) { return point.Operation == id; });
        // Steps use their numbers as indexes into Points, so the order by Pos must match the
        // numbering. The sort is stable: points with equal Pos stay in the order they were added,
        // the start ahead of the others.
        std::ranges::stable_sort(Points, {}, &OperationPoint::Pos);

        const auto count = static_cast<int>(Points.size());
        // For L5Kovcheg1 the highest Next is 6, so seven points are expected: the start and six
        // from the catalogue. A mismatch is only logged and linking goes on.
        if (last + 1 != count)
            CLog::Error(fmt::format("{0}: poins count {1} != links poss {2} ({3} | {4})", NameOf(id), count, last + 1,
                                    Join(Points), Join(Path)));
        for (auto& step : Path)
        {
            // Such a step stays in Path but gets no link and is not added to a point.
            if (step.Prev >= count || step.Next >= count)
            {
                CLog::Error(fmt::format("Path is out of Points {0}: {1}/{2}", NameOf(id), step.ToString(), count));
                continue;
            }
            // To is set before the step is copied into its point, so that the copy carries it too.
            step.To = &Points[step.Next];
            Points[step.Prev].Paths.push_back(step);
            // The way back exists only in the point's own list, not in Path. For 1-2-4 it runs
            // from 2 to 1 and takes 4 divided by OperationMoveTimeBack.
            auto& back = Points[step.Next].Paths.emplace_back(step.Next, step.Prev,
                                                              step.Time / Times::OperationMoveTimeBack, true);
            back.To = &Points[step.Prev];
        }
    }
}
