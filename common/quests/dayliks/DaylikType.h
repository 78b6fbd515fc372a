#pragma once

#include <string>

#include "base/Ref.h"
#include "common/quests/dayliks/EDaylikState.h"
#include "common/quests/goals/EMainTarget.h"
#include "common/quests/tasks/ETask.h"
#include "common/terra/EMob.h"

namespace Trelvane::Common
{
    enum class EGerb : int;
    struct Daylik;
    struct DaylikTask;
    struct Lootbox;
    struct PlayerParams;
    struct TerraPlayer;

    // The rules of one kind of daily quest: what it may be about, how far the player is with it, how much is
    // asked and what that is worth.
    struct DaylikType
    {
        ETask Id = ETask::None;
        EDaylikType Type = EDaylikType::None; // none for kinds that are never drawn
        int NeedTrust = 0;                    // the giver's trust that it takes
        int Poleznostj = 100;                 // usefulness in percent: scales the worth of the reward box
        int MaxTaskCount = 1;                 // none for kinds that are never drawn
        EDuration Duration = EDuration::Any;
        int DopPolzunki = 0; // subtasks that complications may add
        bool NoDifficulter = false;
        EMob Fraction = EMob::No; // who gives it
        EMainTargetGroup MainTask = EMainTargetGroup::None;
        EGerb Gerb{};
        Ref<const Lootbox> Loot; // copied into each new quest that is not short
        int ShowPriority = 0;    // lower first; above 10 the guide never points to it, above 99 it is not considered

        virtual ~DaylikType() = default;

        virtual std::string ToString() const;

        // What a new subtask is to be about; below 0 when there is nothing.
        virtual int GetTaskType(const Daylik& d, const PlayerParams& p) const;
        virtual int GetCurrentCount(const PlayerParams& p, const DaylikTask& task) const;

        virtual int GetBaseCountShort(const Daylik& d, const TerraPlayer& tp) const;
        virtual int GetBaseCountLong(const Daylik& d, const TerraPlayer& tp) const;
        virtual int GetBaseCountQuest(const Daylik& d, const TerraPlayer& tp) const;

        // The worth of one unit of the first subtask, in combat power.
        virtual int GetBaseCost(const Daylik& d, const TerraPlayer& tp) const = 0;
        virtual std::string GetTaskName(const DaylikTask& t) const = 0;

    protected:
        // The combat power of the player's force, shared out over the target.
        static int ShareOfPotential(const Daylik& d, const TerraPlayer& tp);
    };
}
