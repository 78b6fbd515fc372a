#pragma once

#include <string>
#include <vector>

#include "base/Fields.h"
#include "base/Ref.h"
#include "common/quests/dayliks/EDaylikState.h"
#include "common/quests/tasks/ETask.h"

namespace Trelvane::Common
{
    struct Character;
    struct GoalType;
    struct Player;

    // One kind of deed that is counted over many days.
    struct Goal
    {
        static constexpr int MaxFlags = 3;

        ETask Id = ETask::None;
        int Count = 0;
        EDaylikState State = EDaylikState::Started; // Completed at the last threshold, Taked after the reward

        FIELDS(Id, Count, State)

        const GoalType* Type() const;
        int GetLevel() const;
        int GetFlags() const;
        int GetNext() const;
        float GetProgress() const; // of the last threshold; goes on beyond 1

        bool Complete(int count); // true when a new level was reached
        std::string ToString() const;
    };

    struct PlayerGoals
    {
        std::vector<Ref<Goal>> Goals; // one of a kind
        int Completed = 0;            // levels earned

        FIELDS(Goals, Completed)

        void Add(int count); // goals of kinds that are not there yet

        // As many as the ranks of player and hero allow; true when some were added.
        bool TryAdd(const Player& p, const Character& cha);

        Ref<Goal> Get(ETask goal) const;
        int GetFlags() const;

        // Counts a deed. The goal when it reached a new level, else none.
        Ref<Goal> Complete(ETask goal, int count);

        void Change(const Goal& goal); // what the server tells
    };
}
