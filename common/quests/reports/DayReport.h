#pragma once

#include <array>
#include <span>
#include <string>
#include <vector>

#include "base/Fields.h"
#include "common/player/rewards/EWinResult.h"
#include "common/quests/dayliks/DaylikStata.h"
#include "common/quests/goals/EMainTarget.h"
#include "common/quests/reports/EDayReport.h"
#include "common/terra/EMob.h"
#include "common/terra/TerraBoss.h"

namespace Trelvane::Common
{
    struct BaseHistory;
    struct BaseTerra;
    struct History;
    struct TerraPlayer;

    // The nine numbers of a day, from Enemies to Items.
    struct ReportStats
    {
        std::array<int, 9> Stats{};

        FIELDS(Stats)

        int Get(EWinResult stat) const { return Stats.at(static_cast<size_t>(stat) - 1); }
        void Set(EWinResult stat, int n) { Stats.at(static_cast<size_t>(stat) - 1) = n; }
        void AddToRecords(const ReportStats& stats); // keeps the better of each
        EWinResult GetMaxStat() const;
    };

    // What was done for one main target.
    struct ReportResult
    {
        int Count = 0;      // the day's deeds by their weight
        float Progress = 1; // toward the next counted deed
        EMainTarget Type = EMainTarget::None;

        FIELDS(Count, Progress, Type)

        ReportResult() = default;
        ReportResult(EMainTarget target, std::span<const History> histories, const TerraPlayer& tp);

        std::string ToString() const;
    };

    // The player's standing against the boss of one target group.
    struct ReportSection
    {
        EMainTargetGroup Type = EMainTargetGroup::None;
        int TimeToNextBossProgress = 0; // seconds
        std::vector<ReportResult> Results;
        EAchiverBonus NextBonus = EAchiverBonus::None;
        EBossPlan BossPlan = EBossPlan::Hello;
        EMob Boss = EMob::No;
        int BossProgress = 0; // 0 to 100
        int HeroProgress = 0;

        FIELDS(Type, TimeToNextBossProgress, Results, NextBonus, BossPlan, Boss, BossProgress, HeroProgress)

        int GetTotalCount() const;
        float GetProgressCoef() const; // within the current step of the race
        ETargetPervee IsBossPervee() const;
        int GetMinutesToBossProgress() const { return TimeToNextBossProgress / 60; }
        std::string ToString() const;
    };

    // What a player achieved on a terra since the last report.
    struct DayReport
    {
        std::vector<ReportSection> Sections; // by group
        ReportStats Stats;
        int Day = 0; // of this run on the terra, from 1
        int Session = 0;
        std::vector<DaylikStata> DayliksStata;

        FIELDS(Sections, Stats, Day, Session, DayliksStata)

        DayReport() = default;

        // The history may be missing. Counts a new session of the holding when the last report is old.
        DayReport(const BaseHistory* h, TerraPlayer& tp, const BaseTerra& map);

        std::string ToString() const;
    };

    namespace ReportExt
    {
        int GoldCost(EWinResult e); // of one unit
    }
}
