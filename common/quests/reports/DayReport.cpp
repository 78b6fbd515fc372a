/*
 * Builds the report of what a player did on a terra since the previous report, from the history,
 * the holding and the map. The DayReport constructor finds the time of the last report, and that
 * time bounds all that CountStats and the deeds take from the history. MakeSection then compares
 * hero and boss for one target group, with a ReportResult for each target of that group. Building
 * a report may also raise the session counter of the holding, so it is not a pure read.
 */
#include "common/quests/reports/DayReport.h"

#include <algorithm>
#include <utility>

#include <fmt/format.h>

#include "base/Records.h"
#include "common/player/Times.h"
#include "common/player/progress/EHistory.h"
#include "common/player/progress/History.h"
#include "common/quests/goals/AchiverTargets.h"
#include "common/quests/goals/MainTargetExt.h"
#include "common/quests/goals/PlayerTargets.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/EMob.h"
#include "common/terra/TerraBoss.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/util/CLog.h"
#include "common/util/EnumsExtensions.h"
#include "common/util/StringExtensions.h"

namespace Trelvane::Common
{
    RECORDS(DayReport, ReportSection, ReportResult, ReportStats)

    int ReportExt::GoldCost(EWinResult e)
    {
        // The price depends on the kind only; a kind not listed costs nothing.
        switch (e)
        {
        case EWinResult::Enemies:
        case EWinResult::Citizens: return 30;
        case EWinResult::Allies:
        case EWinResult::Drones: return 100;
        case EWinResult::Collections: return 10;
        case EWinResult::Buildings:
        case EWinResult::Loyalists:
        case EWinResult::Elements:
        case EWinResult::Items: return 150;
        default: return 0;
        }
    }

    // ---- the nine numbers ----

    void ReportStats::AddToRecords(const ReportStats& stats)
    {
        // Each number is compared by itself, so the records can mix several days: 5 and 1 against
        // 2 and 4 gives 5 and 4.
        for (size_t i = 0; i < Stats.size(); ++i)
            Stats[i] = std::max(Stats[i], stats.Stats[i]);
    }

    EWinResult ReportStats::GetMaxStat() const
    {
        // Among equal numbers the first one wins. Index 0 holds the kind with value 1, hence the +
        // 1, the reverse of the - 1 in Get and Set. When no number is above 0, the answer is
        // Enemies.
        const auto best = std::ranges::max_element(Stats);
        return *best > 0 ? static_cast<EWinResult>(best - Stats.begin() + 1) : EWinResult::Enemies;
    }

    // ---- results and sections ----

    ReportResult::ReportResult(EMainTarget target, std::span<const History> histories, const TerraPlayer& tp)
        : Count(static_cast<int>(std::ranges::count(histories, ToNumber(target), &History::A)) *
                MainTargetExt::GetBonus(target)),
          Type(target)
    {
        // A target done in a single step keeps the default Progress of 1. Otherwise it is a share:
        // 2 of 4 steps gives 0.5, and without the casts the integer division would give 0.
        if (const int steps = MainTargetExt::GetSubProgress(target); steps > 1)
            Progress = static_cast<float>(tp.Targets->GetSubprogress(target)) / static_cast<float>(steps);
    }

    std::string ReportResult::ToString() const
    {
        return fmt::format("{0}: {1}", NameOf(Type), Count);
    }

    int ReportSection::GetTotalCount() const
    {
        int total = 0;
        for (const auto& result : Results)
            total += result.Count;
        return total;
    }

    float ReportSection::GetProgressCoef() const
    {
        // The remainder becomes a float before the division, or the result would always be 0. If
        // Step were 10, a progress of 37 would give 0.7.
        return static_cast<float>(HeroProgress % AchiverTargets::Step) / AchiverTargets::Step;
    }

    ETargetPervee ReportSection::IsBossPervee() const
    {
        // Whole steps are compared first, so a small lead within one step does not count. If Step
        // were 10, 31 against 39 would be Near, while a hero at 39 and a boss at 40 would give
        // Boss.
        if (BossProgress / AchiverTargets::Step == HeroProgress / AchiverTargets::Step)
            return ETargetPervee::Near;
        return HeroProgress < BossProgress ? ETargetPervee::Boss : ETargetPervee::Player;
    }

    std::string ReportSection::ToString() const
    {
        return fmt::format("{0}: {1}", NameOf(Type), GetTotalCount());
    }

    // ---- the report ----

    namespace
    {
        // Adds up gains only. Losses are skipped, not subtracted: entries of 5, -3 and 2 give 7.
        int SumOf(const std::vector<History>& entries)
        {
            int sum = 0;
            for (const auto& entry : entries)
                sum += std::max(0, entry.N);
            return sum;
        }

        ReportStats CountStats(const BaseHistory& h, int after)
        {
            // Each entry counts as one, whatever its N. Kinds where N carries an amount go through
            // SumOf instead.
            const auto count = [&](EHistory kind) { return static_cast<int>(h.GetLast(kind, after).size()); };
            // The entries cover currencies of every sort, with the currency in A, so all but the
            // drones are taken out before summing.
            auto drones = h.GetLast(EHistory::ChangeCurrency, after);
            std::erase_if(drones,
                          [](const auto& entry) { return !EnumsExtensions::IsDron(static_cast<ECurrency>(entry.A)); });

            // The main player's own deaths stand in the same history and must not count as
            // enemies.
            auto dead = h.GetLast(EHistory::MobDie, after);
            std::erase_if(dead, [](const auto& entry) { return entry.A == ToNumber(EMob::MainPlayer); });

            ReportStats stats;
            stats.Set(EWinResult::Enemies, static_cast<int>(dead.size()));
            stats.Set(EWinResult::Buildings, count(EHistory::BuildLand));
            stats.Set(EWinResult::Loyalists, count(EHistory::DaylikComplete));
            stats.Set(EWinResult::Allies, SumOf(h.GetLast(EHistory::AllyChangeCount, after)));
            stats.Set(EWinResult::Drones, SumOf(drones));
            stats.Set(EWinResult::Citizens, count(EHistory::CitizenAdd));
            stats.Set(EWinResult::Collections, count(EHistory::TriggerTake));
            stats.Set(EWinResult::Elements, SumOf(h.GetLast(EHistory::ElementBuy, after)));
            stats.Set(EWinResult::Items, count(EHistory::ItemAdd));
            return stats;
        }

        ReportSection MakeSection(EMainTargetGroup group, std::span<const History> deeds, const TerraPlayer& tp,
                                  const BaseTerra& map)
        {
            ReportSection section;
            section.Type = group;
            section.HeroProgress = tp.Targets->GetProgress(group);
            if (map.Targets)
            {
                const auto& race = std::as_const(*map.Targets).GetTargetGroup(group);
                // The bonus shown is that of the step after the current one. At the end of the
                // race the index is held at the last step: with 5 steps, index 4 would lead to 5
                // and is cut back to 4. Without targets on the map, NextBonus stays None.
                const int next = AchiverTargets::GetTargetIndex(section.HeroProgress) + 1;
                section.NextBonus = race.at(static_cast<size_t>(std::min(next, AchiverTargets::StepsCount - 1))).Bonus;
            }
            for (const auto target : tp.Targets->Targets)
                if (MainTargetExt::GetGroup(target) == group)
                    section.Results.emplace_back(target, deeds, tp);

            // Works on a copy, because the bosses of other groups are erased from it and the map
            // must keep them.
            auto bosses = map.Bosses;
            std::erase_if(bosses, [&](const auto& boss) { return boss->Target != group; });
            const auto nearest =
                std::ranges::min_element(bosses, {}, [](const auto& b) { return b->GetTimeToNextEvent(); });
            // A group without a boss keeps the defaults, so Boss is No and the hero is measured
            // against a progress of 0.
            if (nearest != bosses.end())
            {
                const auto& boss = **nearest;
                section.Boss = boss.Id;
                section.BossPlan = boss.GetPlan(tp.Counters.TerraForce);
                section.TimeToNextBossProgress = boss.GetTimeToNextEvent();
                section.BossProgress = boss.GetProgress(group);
            }
            return section;
        }
    }

    // Without a history the report is still made: Day 1, Session 0, empty Stats, and sections
    // whose results count 0.
    DayReport::DayReport(const BaseHistory* h, TerraPlayer& tp, const BaseTerra& map) : Day(1)
    {
        constexpr int sessionBreak = 3000; // seconds without a report after which a new session begins
        std::vector<History> deeds;
        if (h)
        {
            int last = 0;
            if (const auto* reports = h->Get(EHistory::DayReport); reports && !reports->empty())
            {
                // Only reports whose A equals the beginning of this run are counted, so earlier
                // runs do not raise the day. Two such reports make this day 3.
                Day += static_cast<int>(std::ranges::count(*reports, tp.Counters.Begin, &History::A));
                // Takes the last entry as the newest, whichever run it belongs to.
                last = reports->back().T;
            }
            // With the last report at 10000, the session goes on up to 13000 and a new one begins
            // at 13001. The counter must rise before Session copies it.
            if (last + sessionBreak < Times::Now)
                ++tp.Counters.Sesion;
            Session = tp.Counters.Sesion;
            Stats = CountStats(*h, last);
            deeds = h->GetLast(EHistory::MainTarget, last);
        }

        const auto& targets = tp.Targets->Targets;
        // Such a target is only logged; the report goes on without a section for it.
        if (std::ranges::find(targets, EMainTarget::None) != targets.end())
            CLog::Error("None section in DayReport: None");
        // The order of the sections is fixed here and does not follow the order of the targets. A
        // group without targets gets no section.
        for (const auto group : {EMainTargetGroup::Main, EMainTargetGroup::Save, EMainTargetGroup::Explore})
            if (std::ranges::any_of(targets, [&](auto target) { return MainTargetExt::GetGroup(target) == group; }))
                Sections.push_back(MakeSection(group, deeds, tp, map));
    }

    std::string DayReport::ToString() const
    {
        return StringExtensions::ToStringAll(*this);
    }
}
