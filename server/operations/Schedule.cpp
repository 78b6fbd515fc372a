// The schedule of operations, and their rounds.

#include <chrono>

#include <fmt/format.h>

#include "common/operations/LocationWar.h"
#include "common/operations/Operation.h"
#include "common/operations/OperationEncounter.h"
#include "common/operations/OperationParty.h"
#include "common/operations/OperationPoint.h"
#include "common/operations/OperationTypeData.h"
#include "common/operations/PlayerOperation.h"
#include "common/operations/PlayerOperations.h"
#include "common/operations/PlayersCount.h"
#include "common/player/CommonEvents.h"
#include "common/player/Times.h"
#include "common/util/MathExtensions.h"
#include "server/RequestTable.h"
#include "server/Rounds.h"
#include "server/maps/Wars.h"
#include "server/operations/Operations.h"

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        constexpr int NewsASecond = 25; // players who hear of a round

        // Sums over the wars that are loaded in the world, so a player whose war is not among them
        // counts for nothing. CatchUp hands the result to Operation::Raund.
        PlayersCount CountPlayers(World& world)
        {
            PlayersCount count;
            for (const auto& war : world.Wars->Wars)
            {
                count.Players += static_cast<int>(war->Players.size());
                for (const auto& [id, player] : war->Players)
                    count.CP += player->CP; // of heroes: buildings stay at home
            }
            // With nobody there the round still reckons with one player, while CP stays at what no
            // heroes add up to.
            count.Players = std::max(count.Players, 1);
            return count;
        }

        // It has walked, and stands where one can leave.
        bool IsAtExit(const Operation& operation, const OperationParty& party)
        {
            // The order matters: the point and the encounter at Prev are looked up only once the
            // party is known to be in an encounter.
            return party.IsInEncounter() && operation.GetEncounterPoint(party.Prev).IsExit() &&
                   operation.GetEncounter(party.Prev).IsCaptured();
        }

        // The test comes last in the condition, so it is asked only about parties that could be
        // sent at all. CatchUp relies on that when it passes a test that looks at the clock.
        void SendAllHome(Request& request, Operation& operation, auto test)
        {
            for (const auto& [player, party] : operation.Parties)
                if (!party->IsDisable && party->State != EOperationPartyState::Init && test(*party))
                    SendHome(request, operation, *party);
        }

        // Their owners have had hours to look at them, and they are most of what a party takes in the store.
        void DropOldFights(const LocationOperations& schedule)
        {
            for (const auto& operation : schedule.Operations)
                for (const auto& [player, party] : operation->Parties)
                    if (party->IsDisable)
                        party->FightHistory = nullptr;
        }

        // ---- a round, one operation after the other: what goes wrong in one must not stop the rest ----

        constexpr std::string_view RoundEnd = "the schedule";

        // Rounds are queued by this text and not by reference. An operation that has gone before
        // its turn is simply not found by PlayRound.
        std::string KeyOf(const Operation& operation)
        {
            return fmt::format("{} {}", NameOf(operation.Id), operation.Start);
        }

        // Builds the list that TakeDue empties from the back. RoundEnd goes in first and so comes
        // out last, after the operations that have begun.
        Outcome BeginRound(Request& request)
        {
            // Counted in rounds: 36 of them make six hours when a round lasts ten minutes, so this
            // number depends on the length of a round.
            constexpr int sixHours = 36;

            if (Rounds::Current() % sixHours == 0)
                DropOldFights(*request.In().Operations);
            // Replaces whatever the last round has left undone. Nothing is lost by it: an
            // operation that was cut short has begun, so it is listed again, and CatchUp goes on
            // from its own Round.
            auto& due = request.In().OperationRounds.emplace();
            due.emplace_back(RoundEnd);
            for (const auto& operation : request.In().Operations.Read().Operations)
                if (operation->Start <= Times::Now)
                    due.push_back(KeyOf(*operation));
            return Done;
        }

        // What has passed while the server was stopped comes before anybody sends a party there.
        std::vector<std::string> ListMissed(const World& world)
        {
            // As in BeginRound, RoundEnd lies at the bottom. An operation whose Round is still 0
            // has never been played and has missed nothing; it waits for the next BeginRound.
            std::vector<std::string> missed{std::string(RoundEnd)};
            for (const auto& operation : world.Operations.Read().Operations)
                if (operation->Round > 0 && operation->Round < Rounds::Current())
                    missed.push_back(KeyOf(*operation));
            return missed;
        }

        // Gives out one key at a time; the empty text says that nothing is due.
        std::string TakeDue(World& world)
        {
            auto& due = world.OperationRounds;
            // No list at all means that none was made since the server started. An empty one means
            // that the round is finished, so the two must not be mixed up.
            if (!due)
                due = ListMissed(world);
            if (due->empty())
                return "";
            auto next = std::move(due->back());
            due->pop_back();
            return next;
        }

        // Comes when the operations of the round have been played, since its key lies at the
        // bottom of the list.
        Outcome EndRound(Request& request)
        {
            // One may have ended since its round was played.
            request.In().Operations->UpdateOperations(
                [&](const auto& ended) { SendAllHome(request, *ended, [](const auto&) { return true; }); });
            // Starts the list afresh from those online now. Somebody still waiting from the round
            // before is not told twice, because TellOfRound puts the message together only when it
            // sends it.
            auto& waiting = request.In().OperationNews;
            waiting.clear();
            for (const auto& [player, peer] : request.In().Online)
                waiting.push_back(player);
            return Done;
        }

        // Who has fought down the last point of an operation brings one of its super buildings home.
        void GiveSuperBuilding(const Operation& operation, const std::vector<Ref<OperationParty>>& winners)
        {
            // Each winning party draws for itself, so two parties at the final point may bring
            // home different prizes. A type without Bonuses gives none.
            const auto& prizes = operation.Type().Bonuses;
            for (const auto& party : winners)
                if (!prizes.empty() && party->State != EOperationPartyState::Defeat &&
                    operation.GetEncounterPoint(*party).Type == EOperationPoint::Final)
                    party->TakeHeroItems(AnyItem(MathExtensions::RandomS(prizes), 1));
        }

        // The present round, and before it those that have passed while the server was stopped. Everybody waits
        // meanwhile, so it does a part at a time. True when that was the last one.
        bool CatchUp(Request& request, Operation& operation)
        {
            using Clock = std::chrono::steady_clock;
            constexpr std::chrono::milliseconds longest(10);

            // Counted once for the whole call: rounds made up for are played with the players of
            // today, not with those of their own time.
            const auto players = CountPlayers(request.In());
            const int now = Rounds::Current();
            const auto isLate = [until = Clock::now() + longest] { return Clock::now() >= until; };
            // The clock is asked after a round and not before it, so each call plays at least one,
            // however slow it is, and the catching up cannot stand still.
            do
            {
                // With Round 100 and 103 as the present one, the loop plays 101, 102 and 103. An
                // operation that was never played, with Round 0, begins at 103 and makes up for
                // nothing.
                const int round = operation.Round > 0 ? std::min(operation.Round + 1, now) : now;
                // Measured by the time of the round being played and not by the present, so an
                // operation that ended during the pause still gets its rounds up to that end.
                if (operation.GetEndTime() <= round * Rounds::Seconds)
                {
                    // Once the time is up the test fails for the remaining parties, and they stay
                    // for the next call. Round is left as it was, so that call arrives here again.
                    SendAllHome(request, operation, [&](const auto&) { return !isLate(); });
                    return !isLate();
                }
                // Captures are reported from within Raund, and the handler refers to this one
                // operation. It is set anew before each Raund, so that the prizes come from the
                // operation being played.
                CommonEvents::OnOperationEncounterCapture.Set([&operation](const auto&, const auto& winners)
                                                              { GiveSuperBuilding(operation, winners); });
                operation.Raund(players);
                CommonEvents::OnOperationEncounterCapture.Clear();
                // After the round, since only then is it known who has nothing left and who has
                // taken the exit he stands at.
                SendAllHome(request, operation,
                            [&](const OperationParty& party) { return !party.IsAny() || IsAtExit(operation, party); });
                // Written when the round is over; the loop, the next call and ListMissed go on
                // from this number.
                operation.Round = round;
            } while (operation.Round < now && !isLate());
            return operation.Round >= now;
        }

        // Plays one entry of the list: either the end of the round or a part of one operation.
        Outcome PlayRound(Request& request, const std::string& key)
        {
            if (key == RoundEnd)
                return EndRound(request);
            const auto& all = request.In().Operations->Operations;
            const auto found = std::ranges::find(all, key, [](const auto& operation) { return KeyOf(*operation); });
            // The operation may have ended or been replaced since the list was made; that is no
            // failure.
            if (found == all.end())
                return Done;
            // Put back at the end of the list, it is the next to be taken. So one operation is
            // finished before another begins, and RoundEnd keeps its place at the bottom.
            if (!CatchUp(request, **found))
                request.In().OperationRounds->push_back(key);
            return Done;
        }

        PlayerOperations OperationsOf(World& world, const std::string& player)
        {
            auto all = world.Operations.Read().GetPlayerOperations(player);
            all.NextRound = Rounds::Next();
            return all;
        }

        // Spreads the news over several calls: 60 waiting players are told in groups of 25, 25 and
        // 10.
        Outcome TellOfRound(Request& request)
        {
            auto& waiting = request.In().OperationNews;
            for (int told = 0; told < NewsASecond && !waiting.empty(); ++told)
            {
                // The name is read from the list twice here, so it may be taken off only
                // afterwards.
                request.Tell(waiting.back(), EventCode::Operations, OperationsOf(request.In(), waiting.back()));
                waiting.pop_back();
            }
            return Done;
        }

        // A new schedule: its first operation begins at once, so that there is something to play.
        void Lay(LocationOperations& schedule)
        {
            // UpdateOperations has to fill the list before the earliest start can be looked for.
            schedule.UpdateOperations();
            const auto first = std::ranges::min_element(schedule.Operations, {}, &Operation::Start);
            // An empty schedule has no first operation, and one that is open already keeps its
            // start.
            if (first != schedule.Operations.end() && !(*first)->IsOpen())
                (*first)->Start = Times::Now - 60; // also by a clock that is behind
        }

        Outcome AskForOperations(Request& request)
        {
            SendOperations(request);
            return Done;
        }
    }

    // Lay is the maker here and also serves RenewOperations, so both kinds of new schedule begin
    // with an open operation.
    Stored<LocationOperations> OpenSchedule(Documents& documents)
    {
        return {documents, "world", "operations", {.Make = &Lay}};
    }

    // Gives the first match in the order of the schedule, or null when no operation of this kind
    // is open and still running.
    Ref<Operation> FindOpen(const LocationOperations& schedule, EOperation kind)
    {
        for (const auto& operation : schedule.Operations)
            if (operation->Id == kind && operation->IsOpen() && operation->GetEndTime() > Times::Now)
                return operation;
        return nullptr;
    }

    // The result is 0 when nothing is running, so callers must not take it for a time without
    // looking.
    int GetLastEnd(const LocationOperations& schedule)
    {
        int last = 0;
        for (const auto& operation : schedule.Operations)
            if (operation->IsOpen() && operation->GetEndTime() > Times::Now)
                last = std::max(last, operation->GetEndTime());
        return last;
    }

    void SendOperations(Request& request)
    {
        request.Send(EventCode::Operations, OperationsOf(request.In(), request.Me().Id()));
    }

    // Replaces the whole schedule. Only the asker is told at once; the others hear of it with the
    // news of a round.
    Outcome RenewOperations(Request& request)
    {
        auto& schedule = *request.In().Operations;
        for (const auto& operation : schedule.Operations)
            SendAllHome(request, *operation, [](const auto&) { return true; });
        // The parties belong to the operations, so they must have been sent home before the list
        // is cleared.
        schedule.Operations.clear();
        Lay(schedule);
        SendOperations(request);
        return Done;
    }

    // The chores pass work on through the world: BeginRound writes OperationRounds, TakeDue gives
    // its keys to PlayRound, and the last key fills OperationNews, which TellOfRound empties.
    void AddOperationRequests(RequestTable& table)
    {
        table.Add<>(OperationCode::GetOperations, EAsker::Player, &AskForOperations);
        table.RoundChore("the operations", 1, &BeginRound);
        table.SharedChore("the operations' round", &TakeDue, &PlayRound);
        table.WorldChore("news of the operations", &TellOfRound);
        table.MapChore("the parties that come home", &Welcome);
    }
}
