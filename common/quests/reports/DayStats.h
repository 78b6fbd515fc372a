#pragma once

#include <array>
#include <string>

#include "base/OrderedMap.h"
#include "base/Ref.h"
#include "common/quests/reports/EDayReport.h"

namespace Trelvane::Common
{
    struct DayReport;
    struct PlayerCurrencies;
    struct PlayerParams;

    // The counters of one day of play. They stay on the device and are compared with the day before.
    struct DayStats
    {
        using Section = OrderedMap<std::string, int>;

        int DayEnd = 0; // global second of the close
        std::array<int, static_cast<size_t>(EAnalit::End)> Stats{};

        DayStats();

        int& operator[](EAnalit stat) { return Stats.at(static_cast<size_t>(stat)); }
        void Add(EAnalit stat, int val) { (*this)[stat] += val; }
        void SetStats(const DayReport& report);
        void SetStats(const PlayerParams& pp); // closes the day

        // What to report, by section and counter.
        OrderedMap<std::string, Section> Calc(const DayStats& old) const;
        void Sub(const DayStats& sub);

    private:
        Ref<const PlayerCurrencies> currencies_; // as they were at the close
    };
}
