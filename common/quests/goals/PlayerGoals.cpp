/*
 * Keeps a player's long-running goals: deals out kinds not held yet, counts deeds and takes over
 * the server's figures. A goal stores its count and state, while level, flags and fraction are
 * worked out on each call from the ladder of its kind. Completed is a running total kept by
 * Complete and Change, so a count written past them leaves it as it was.
 */
#include "common/quests/goals/PlayerGoals.h"

#include <algorithm>

#include "base/Records.h"
#include "common/player/Player.h"
#include "common/player/heroes/Character.h"
#include "common/quests/goals/GoalType.h"
#include "common/util/CollectionsExtensions.h"
#include "common/util/MathExtensions.h"
#include "common/util/StringExtensions.h"

namespace Trelvane::Common
{
    RECORDS(Goal, PlayerGoals)

    const GoalType* Goal::Type() const
    {
        return GoalTypeData::GoalType(Id);
    }

    int Goal::GetLevel() const
    {
        const auto* type = Type();
        return type ? type->GetLevel(Count) : 0;
    }

    int Goal::GetFlags() const
    {
        const auto* type = Type();
        return type ? type->GetFlags(Count) : 0;
    }

    int Goal::GetNext() const
    {
        const auto* type = Type();
        return type ? type->GetNextCount(Count) : 0;
    }

    float Goal::GetProgress() const
    {
        const auto* type = Type();
        // A straight share of the last threshold with no cap: a count of 108 on a ladder ending at
        // 54 gives 2, where GoalType::GetProgress stops at 1.
        return type ? static_cast<float>(Count) / static_cast<float>(type->Levels.back()) : 0;
    }

    bool Goal::Complete(int count)
    {
        const int before = GetLevel();
        Count += count;
        // Taked is left alone, so a goal whose reward is paid does not turn to Completed again as
        // its count grows.
        if (State != EDaylikState::Taked && GetFlags() == MaxFlags)
            State = EDaylikState::Completed;
        return GetLevel() > before;
    }

    std::string Goal::ToString() const
    {
        return StringExtensions::ToStringAll(*this);
    }

    void PlayerGoals::Add(int count)
    {
        std::vector<ETask> missing;
        for (const auto& type : GoalTypeData::Goals())
            if (!Get(type.Id))
                missing.push_back(type.Id);
        // Ends early when no kind is missing. One of a kind rests on PeekRandom taking its pick
        // out of the list.
        for (; count > 0 && !missing.empty(); --count)
            Goals.push_back(MakeRef<Goal>(Goal{.Id = MathExtensions::PeekRandom(missing)}));
    }

    bool PlayerGoals::TryAdd(const Player& p, const Character& cha)
    {
        // Ranks 1 and 2 allow (1 + 2) * 2 + 4 = 10 goals; with 7 held, 3 are asked of Add.
        const int allowed = (p.Rating.GetZvanieColor() + cha.Rating.GetZvanieLich()) * 2 + 4;
        const int held = static_cast<int>(Goals.size());
        if (held >= allowed)
            return false;
        Add(allowed - held);
        return true;
    }

    Ref<Goal> PlayerGoals::Get(ETask goal) const
    {
        return CollectionsExtensions::Find(Goals, [&](const auto& held) { return held->Id == goal; });
    }

    int PlayerGoals::GetFlags() const
    {
        int flags = 0;
        for (const auto& goal : Goals)
            flags += goal->GetFlags();
        return flags;
    }

    Ref<Goal> PlayerGoals::Complete(ETask goal, int count)
    {
        auto held = Get(goal);
        // Null has two meanings: the goal is not held, or the deed was counted but reached no new
        // level.
        if (!held || !held->Complete(count))
            return nullptr;
        ++Completed;
        return held;
    }

    void PlayerGoals::Change(const Goal& goal)
    {
        const auto held = Get(goal.Id);
        if (!held)
        {
            Goals.push_back(MakeRef<Goal>(goal));
            Completed += goal.GetLevel();
            return;
        }
        // Must come before Count is overwritten, as GetLevel reads it. Going from level 2 to 4
        // adds 2, and a lower level from the server takes some away.
        Completed += goal.GetLevel() - held->GetLevel();
        held->State = goal.State;
        held->Count = goal.Count;
    }
}
