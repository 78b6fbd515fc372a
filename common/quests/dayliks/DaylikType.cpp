/*
 * Fallback answers for a quest kind, so that a derived kind overrides only what sets it apart.
 * Without overrides a quest has subject 0, a target of 1 and the progress kept in its task. The
 * quest count goes through the virtual long count, so overriding the long one alone changes both.
 */
#include "common/quests/dayliks/DaylikType.h"

#include <fmt/format.h>

#include "common/player/rewards/ELootbox.h"
#include "common/player/rewards/Lootbox.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/terra/holding/TerraPlayer.h"

namespace Trelvane::Common
{
    std::string DaylikType::ToString() const
    {
        return fmt::format("{0}, {1}, {2}, {3}, {4}, {5}, {6}, {7}, {8}, {9}, {10}, {11}, {12}", NameOf(Id),
                           NameOf(Type), NeedTrust, Poleznostj, MaxTaskCount, NameOf(Duration), DopPolzunki,
                           NoDifficulter, NameOf(Fraction), NameOf(MainTask), NameOf(Gerb),
                           Loot ? Loot->ToString() : "", ShowPriority);
    }

    int DaylikType::GetTaskType(const Daylik&, const PlayerParams&) const
    {
        return 0;
    }

    int DaylikType::GetCurrentCount(const PlayerParams&, const DaylikTask& task) const
    {
        return task.Current;
    }

    int DaylikType::GetBaseCountShort(const Daylik&, const TerraPlayer&) const
    {
        return 1;
    }

    int DaylikType::GetBaseCountLong(const Daylik&, const TerraPlayer&) const
    {
        return 1;
    }

    int DaylikType::GetBaseCountQuest(const Daylik& d, const TerraPlayer& tp) const
    {
        return GetBaseCountLong(d, tp);
    }

    // Gives the worth of one unit, so that target times worth comes near the whole potential: 1000
    // over a target of 30 gives 33. A target of 0 gives 0 instead of a division by zero.
    int DaylikType::ShareOfPotential(const Daylik& d, const TerraPlayer& tp)
    {
        const int count = d.GetBaseCount(tp);
        return count == 0 ? 0 : tp.Counters.GetCombatPotential() / count;
    }
}
