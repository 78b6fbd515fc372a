// The change of day on a map.

#include "common/player/MainConstants.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/quests/goals/PlayerGoals.h"
#include "common/quests/reports/DayReport.h"
#include "common/terra/Location.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/util/Util.h"
#include "server/RequestTable.h"
#include "server/battle/Bosses.h"
#include "server/maps/Deeds.h"
#include "server/maps/FallenLand.h"
#include "server/maps/Wars.h"
#include "server/requests/Answers.h"
#include "server/requests/Career.h"
#include "server/requests/Feats.h"
#include "server/requests/Ratings.h"

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        constexpr int Day = 600;         // seconds of the client's
        // A report asked for up to a minute early still counts as a day of its own: 545 seconds
        // after the last one it is given, at 530 it has to wait.
        constexpr int ShortestDay = 540; // its clock may run a little ahead
        constexpr int FirstDay = 450;    // that begins in the morning and ends with the next dawn

        // Report calls this once the history has been emptied, and before the report is sent.
        void CountDay(Request& request, const DayReport& report)
        {
            auto& player = request.Player();
            auto& holding = request.Holding();
            player.Rating.Days.Set(report.Day);
            Ratings::Send(request);
            request.Hero().Rating.Days.Add(1); // his client does so, too, with the report
            ++player.Results.TotalDays;
            // Paid for the fixed 600 seconds, even if the report came after 540.
            player.Currencies.Likes += Day / MainConstants::TimeByLike;
            SendCurrencies(request);
            if (!holding.Records)
                holding.Records = MakeRef<ReportStats>();
            holding.Records->AddToRecords(report.Stats);
            holding.Dayliks->AddToRecords();
            DrawGoals(request);
            Career::CountDay(request);
            Career::GiveFlagBox(request);
            // Counted after DrawGoals, so that a GoalSurvive drawn just now already gets the
            // points of this day.
            CountDeed(request, EDeed::Day);
        }

        // A cell falls only if the roll, the number of enemy neighbours and the map itself all
        // allow it. With two of the bonuses the roll alone keeps the land whole on about 40 days
        // of 100; without one it holds nothing.
        void LetACellFall(Request& request)
        {
            constexpr int chance = 20; // percent, for each start bonus that holds the land together
            constexpr int fewest = 4;  // neighbours: on an island he would have nobody left to fight

            const int held = request.ReadPlayer().Achivements.GetCount(EStartMapBonus::SurfaceStabilization);
            if (request.ReadTerra().IsChapter() || Util::Rand100() < chance * held ||
                std::ssize(request.ReadTerra().Map.GetEnemyTerrasNearPlayer(request.Me().Id())) < fewest)
                return;
            const auto next = request.ReadTerra().GetTerraForDestroy();
            if (!next || !request.ReadTerra().CanBeDestroyed(*next->Terra))
                return;
            request.Terra().DestroyTerra(next->Terra, next->Player.get());
            SendFallen(request, next->Terra);
            request.Send(EventCode::Counters, request.ReadHolding().Counters);
        }

        // The first test relies on the DayReport entries that Report carries over. The second
        // covers a map too young to have one: 400 seconds after Begin no report is due, after 460
        // it is.
        bool HasReport(Request& request)
        {
            return request.Me().History.Read().GetCount(EHistory::DayReport, Times::Now - ShortestDay) > 0 ||
                   request.ReadHolding().Counters.Begin > Times::Now - FirstDay;
        }

        Outcome Report(Request& request)
        {
            if (request.ReadTerra().GetLocation().NoReports)
                return Failed("there are no reports here");
            // The flag remembers a request that came too early. It is answered with Done and
            // without a report, and ReportLate makes up for it.
            request.By().IsDayOver = HasReport(request);
            if (request.By().IsDayOver)
                return Done;
            auto& history = *request.Me().History;
            Bosses::SetTimes(request);
            // Must be built while the history is still full, since the report is drawn from it and
            // the lines below empty it.
            DayReport report(&history, request.Holding(), request.ReadTerra());
            report.DayliksStata = request.ReadHolding().Dayliks->Stata;
            Feats::Keep(request.Me());
            // These entries are taken out and put back around the clearing. Without them HasReport
            // would find no earlier report, and each request after the first 450 seconds would
            // count another day.
            auto days = std::move(history.History[NameOf(EHistory::DayReport)]);
            history.History.clear(); // all that was in it is reported now
            history.History[NameOf(EHistory::DayReport)] = std::move(days);
            AddHistory(request, EHistory::DayReport, request.ReadHolding().Counters.Begin);
            Feats::ReckonFights(request);
            CountDay(request, report);
            UpdateWar(request);
            request.Send(EventCode::DayReport, report);
            // Comes last, so that the news of the fallen cell follows the report of the day that
            // has ended.
            LetACellFall(request);
            return Done;
        }

        // Asked at 530 seconds, Report only sets the flag; the first run of this chore after 540
        // gives the report. Report then finds HasReport false and clears the flag, so it is given
        // once.
        Outcome ReportLate(Request& request)
        {
            return request.By().IsDayOver && !HasReport(request) ? Report(request) : Done;
        }
    }

    void AddDayRequests(RequestTable& table)
    {
        table.Add<>(OperationCode::GetDayReport, EAsker::OnMap, &Report);
        table.MapChore("a day's report", &ReportLate);
    }
}
