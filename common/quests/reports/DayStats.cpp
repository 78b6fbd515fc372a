/*
 * Collects the counters of a day, closes the day with a snapshot of the player, and turns two such
 * days into a report. Some counters grow through Add during play, while SetStats overwrites others
 * with totals. Calc therefore reports some values as they stand and others as the difference from
 * the older day. The currencies are kept apart from Stats and are compared between the two closes.
 */
#include "common/quests/reports/DayStats.h"

#include <algorithm>

#include "common/player/Player.h"
#include "common/player/PlayerParams.h"
#include "common/player/Times.h"
#include "common/quests/goals/PlayerTargets.h"
#include "common/quests/reports/DayReport.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/util/CLog.h"

namespace Trelvane::Common
{
    // Starts with a currencies object in place, since Calc dereferences it on both days, even on
    // one that was never closed.
    DayStats::DayStats() : currencies_(MakeRef<PlayerCurrencies>()) {}

    void DayStats::SetStats(const DayReport& report)
    {
        (*this)[EAnalit::Mercenaries] = report.Stats.Get(EWinResult::Allies);
    }

    void DayStats::SetStats(const PlayerParams& pp)
    {
        const auto& player = *pp.Player;
        const auto& tp = *pp.TerraPlayer;
        DayEnd = Times::Now;
        // Makes a new object from the player's currencies, so that later earning or spending does
        // not alter the figures of the close.
        currencies_ = MakeRef<PlayerCurrencies>(player.Currencies);

        // One figure covers all characters: 300 and 450 give an XP of 750.
        int experience = 0;
        for (const auto& hero : player.Characters)
            experience += hero->Experience;
        (*this)[EAnalit::Terras] = tp.Counters.TerraCount;
        (*this)[EAnalit::Lifes] = player.Currencies.GetLifes();
        (*this)[EAnalit::XP] = experience;
        (*this)[EAnalit::TerraForce] = tp.Counters.TerraForce;
        (*this)[EAnalit::Goal] = player.Rating.Goals.Value;
        (*this)[EAnalit::Expansion] = tp.Targets->TargetMain;
        (*this)[EAnalit::Development] = tp.Targets->TargetSave;
        (*this)[EAnalit::Infuence] = tp.Targets->TargetExplore;
        (*this)[EAnalit::CP] = player.Rating.TerraCP.Value;
    }

    namespace
    {
        // How a currency is called in the reports; empty for one that is left out.
        std::string ReportName(ECurrency currency)
        {
            using enum ECurrency;
            static constexpr std::array leftOut{None,     Life, Drons,  DronYellow, DronRed, DronBlue, Time,
                                                BossKeys, Flag, Silver, hero2,      hero4,   hero6};
            if (std::ranges::find(leftOut, currency) != leftOut.end())
                return "";
            // These two are reported under keys that differ from their enum names.
            return currency == Crystal ? "Crystall" : currency == Trofey ? "Trofee" : NameOf(currency);
        }
    }

    OrderedMap<std::string, DayStats::Section> DayStats::Calc(const DayStats& old) const
    {
        CLOG(Info, "Calc Stats");
        // Walks the enum from first to last, both included, so the order of EAnalit decides which
        // counters a section holds. A value inserted between Reports and DayliksShort would appear
        // in the economy by itself.
        const auto current = [&](Section& section, EAnalit first, EAnalit last)
        {
            for (int i = ToNumber(first); i <= ToNumber(last); ++i)
                section[NameOf(static_cast<EAnalit>(i))] = Stats[static_cast<size_t>(i)];
        };
        // For running totals, where only the change says something about the day: an XP of 1200
        // against 1000 is reported as 200.
        const auto delta = [&](Section& section, EAnalit first, EAnalit last)
        {
            for (int i = ToNumber(first); i <= ToNumber(last); ++i)
                section[NameOf(static_cast<EAnalit>(i))] =
                    Stats[static_cast<size_t>(i)] - old.Stats[static_cast<size_t>(i)];
        };

        OrderedMap<std::string, Section> report;
        using enum EAnalit;
        auto& economy = report["Economy"];
        current(economy, Reports, DayliksShort);
        delta(economy, Terras, XP);
        // Citizens follows XP in the enum but is reported as it stands, so it cannot join the
        // range above.
        current(economy, Citizens, Citizens);

        auto& strategy = report["Startegy"];
        current(strategy, Mercenaries, TerraForce);
        delta(strategy, Goal, Goal);
        current(strategy, Quest, Officer);
        delta(strategy, Expansion, CP);
        current(strategy, Help, Help);

        current(report["Meta"], Sharpen, Titan);

        auto& money = report["Currencies"];
        // A negative figure means that more was spent than earned: 30 now against 50 before gives
        // -20.
        for (const auto currency : ValuesOf<ECurrency>())
            if (const auto name = ReportName(currency); !name.empty())
                money[name] = currencies_->GetMoney(currency) - old.currencies_->GetMoney(currency);
        return report;
    }

    // Changes the counters only; DayEnd and the currencies stay those of this day. Results may
    // fall below 0.
    void DayStats::Sub(const DayStats& sub)
    {
        for (size_t i = 0; i < Stats.size(); ++i)
            Stats[i] -= sub.Stats[i];
    }
}
