/*
 * Tracks one player's progress on a location map in three groups and pays the bonuses of the
 * location's task as it grows. AddSubprogress gathers small deeds into whole ones, and AddProgress
 * moves a group's number. The location names the group that matters for its target, and the share
 * of that target reached decides how many bonuses are due. TakedBonuses marks how far bonuses are
 * settled, and both the count of open ones and the payment start from it.
 */
#include "common/quests/goals/PlayerTargets.h"

#include <algorithm>

#include "base/Records.h"
#include "base/Rounding.h"
#include "common/player/Player.h"
#include "common/quests/dayliks/LocationTask.h"
#include "common/quests/goals/MainTargetExt.h"
#include "common/terra/Location.h"
#include "common/terra/holding/PlayerLocations.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/util/CLog.h"
#include "common/util/CollectionsExtensions.h"

namespace Trelvane::Common
{
    RECORDS(PlayerTargets, TargetSubProgress)

    namespace
    {
        // A pointer to the member lets one switch serve reading and writing. Null marks a group
        // without a number, which the callers log and answer with 0.
        int PlayerTargets::* Field(EMainTargetGroup group)
        {
            switch (group)
            {
            case EMainTargetGroup::Main: return &PlayerTargets::TargetMain;
            case EMainTargetGroup::Save: return &PlayerTargets::TargetSave;
            case EMainTargetGroup::Explore: return &PlayerTargets::TargetExplore;
            default: return nullptr;
            }
        }
    }

    void PlayerTargets::SetNewTerra()
    {
        Targets = {EMainTarget::TCaptureTerra, EMainTarget::TAdd4Builds, EMainTarget::TAdd2Loyalists};
    }

    Ref<const Common::LocationTask> PlayerTargets::GetLocationTask() const
    {
        // One shared empty task answers both for no task and for an id without data, so callers
        // can read Id and Bonuses without a null check.
        static const auto none = MakeRef<const Common::LocationTask>();
        const auto task = LocationTask == ETask::None ? nullptr : LocationTasksData::GetLocationTask(LocationTask);
        return task ? task : none;
    }

    // ---- progress ----

    int PlayerTargets::GetProgress(EMainTargetGroup group) const
    {
        if (const auto field = Field(group))
            return this->*field;
        CLog::Error("GetProgress PlayerMainTarget group: " + NameOf(group));
        return 0;
    }

    int PlayerTargets::AddProgress(EMainTargetGroup group, int add)
    {
        // What the clamp cuts off is lost: 95 + 10 gives 100, and a loss of 10 then leaves 90, not
        // 95.
        if (const auto field = Field(group))
            return this->*field = std::clamp(this->*field + add, 0, MaxProgress);
        CLog::Error("AddProgress PlayerMainTarget group: " + NameOf(group));
        return 0;
    }

    int PlayerTargets::AddSubprogress(EMainTarget target, int add)
    {
        const int steps = MainTargetExt::GetSubProgress(target);
        // A deed that counts by itself passes through and gets no record in Progress.
        if (steps < 2)
            return add;
        auto& part = CollectionsExtensions::GetAdd(
            Progress, [&](const auto& p) { return p.Target == target; }, [&] { return TargetSubProgress{target}; });
        part.Count += add;
        if (part.Count < steps)
            return 0;
        // The rest is carried over: with 6 steps, 5 gathered and 8 added make 13, so 2 whole deeds
        // and 1 left.
        const int whole = part.Count / steps;
        part.Count %= steps;
        return whole;
    }

    int PlayerTargets::GetSubprogress(EMainTarget target) const
    {
        return CollectionsExtensions::Find(Progress, [&](const auto& p) { return p.Target == target; }).Count;
    }

    std::vector<EMainTarget> PlayerTargets::Get9Targets() const
    {
        constexpr int groupSize = 3;
        std::vector places(9, EMainTarget::None);
        for (const auto target : Targets)
        {
            // Groups are numbered from 1, so Main starts at place 0, Save at 3 and Explore at 6.
            // Targets must not hold None: its group is 0, and the range would start before the
            // vector. A fourth target of one group finds no free place and is left out.
            const auto begin = places.begin() + (ToNumber(MainTargetExt::GetGroup(target)) - 1) * groupSize;
            const auto free = std::find(begin, begin + groupSize, EMainTarget::None);
            if (free != begin + groupSize)
                *free = target;
        }
        return places;
    }

    // ---- the location's target ----

    int PlayerTargets::GetProgress(const Location& location) const
    {
        return GetProgress(location.GetTargetGroup());
    }

    int PlayerTargets::GetTargetCount(const Location& location) const
    {
        return location.GetTargetCount(GetLocationTask().get());
    }

    float PlayerTargets::GetProgressCoef(const Location& location) const
    {
        // Not capped: 60 of 50 gives 1.2, so code that turns it into a number of bonuses sets its
        // own limit.
        return static_cast<float>(GetProgress(location)) / static_cast<float>(GetTargetCount(location));
    }

    bool PlayerTargets::IsTargetCompleted(const Location& location) const
    {
        return GetProgress(location) >= GetTargetCount(location);
    }

    int PlayerTargets::GetTargetBonusesOpenCount(const Location& location, const SubLocation* oldResult) const
    {
        const auto task = GetLocationTask();
        if (task->Id == ETask::None)
            return 0;
        const int count = static_cast<int>(task->Bonuses.size()) - (task->IsTaskCompleted(oldResult) ? 1 : 0);
        if (count <= 0)
            return 0;
        // With 4 bonuses, progress 40 of 50 and 1 already taken: 0.8 * 4 = 3.2, cut to 3, less 1
        // leaves 2. A result of 0 or below means nothing is open.
        return std::min(3, ToIntTruncated(GetProgressCoef(location) * static_cast<float>(count))) - TakedBonuses;
    }

    int PlayerTargets::GetTargetBonusesOpenCount(const Player& player) const
    {
        return GetTargetBonusesOpenCount(player.GetLocation(), player.Locations->Get(player.Location).get());
    }

    std::vector<AnyItem> PlayerTargets::TakeBonuses(Player& player, const TerraPlayer& tp)
    {
        constexpr int finishing = 3; // whoever is paid this one has finished the location
        const auto& location = player.GetLocation();
        const auto task = GetLocationTask();
        const int count = static_cast<int>(task->Bonuses.size());
        const int due = std::min(ToIntTruncated(GetProgressCoef(location) * static_cast<float>(count)), count);
        const auto old = player.Locations->Get(location.Id);

        std::vector<AnyItem> paid;
        for (int i = TakedBonuses; i < due; ++i)
        {
            // A refused bonus is settled all the same: TakedBonuses moves past it below. If the
            // finishing one is refused, Finish is not called here.
            if (!task->IsCanTakeBonus(old.get(), i))
                continue;
            paid.push_back(task->Bonuses[static_cast<size_t>(i)]);
            // Compares the index, which starts at 0, so this is the fourth bonus.
            if (i == finishing)
                player.Locations->Finish(location.Id, tp.Targets->GetTargetCount(location));
        }
        TakedBonuses = std::max(TakedBonuses, due); // progress may fall and rise again: paid stays paid
        return paid;
    }
}
