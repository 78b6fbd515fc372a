/*
 * Serves players in turns of Run: follow the clock, do chores once a second, take requests, finish
 * background jobs, then commit and send. Requests and chores both go through Transact, where each
 * handler is a step of its own inside the one transaction of the turn. Replies and events wait in
 * outgoing_ until EndTurn has committed, and FailTurn turns them into refusals if that fails. What
 * a request costs is charged to its session and its address, and later requests are refused when
 * too much has come together.
 */
#include "server/GameServer.h"

#include <algorithm>
#include <limits>
#include <thread>

#include <fmt/format.h>

#include "common/player/CommonEvents.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/util/EnumsExtensions.h"
#include "server/KeyFile.h"
#include "server/LeagueScope.h"
#include "server/Log.h"
#include "server/Rounds.h"
#include "server/maps/Deeds.h"
#include "server/requests/Answers.h"
#include "server/requests/Career.h"

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        constexpr size_t MostHashingThreads = 2; // each takes 64 MB while it works
        constexpr size_t MostWaiting = 200;      // for a hash: some seconds
        constexpr int MostWaitingOfAnAddress = 4;

        constexpr double ChoreRest = 600; // seconds after a failure

        // What a request takes beyond a usual one, its player pays with those that he may still send.
        constexpr double SecondsOfARequest = 0.002, MostForOne = 50;
        constexpr size_t BytesOfARequest = 20'000, MostUnread = 4u << 20;

        // Of the thread, for each place that an address may have: who holds them all cannot fill it. Beyond that the
        // address has a reserve for those who have taken less than their own share.
        constexpr double ShareOfAPlace = 0.008, SecondsAtOnce = 8, WithReserve = 2;

        const Network::Table NoParameters;
        const Outcome CannotStore{EErrorCode::InternalServerError,
                                  "the server cannot store this: its disk may be full"};

        Network::Limits LimitsOf(const Settings& settings)
        {
            return {.Peers = static_cast<size_t>(settings.MostPeers),
                    .PeersOfAnAddress = static_cast<size_t>(settings.PeersOfAnAddress),
                    .PeersOfThisMachine = static_cast<size_t>(settings.PeersOfThisMachine),
                    .GreetingTakes = static_cast<uint32_t>(settings.SecondsToGreet) * 1000};
        }

        // Before the request counts: what could not be sent must not be taken for delivered.
        void CheckSendable(const Network::Table& values)
        {
            // Room left for the rest of the message. The exception ends up in Transact, which
            // undoes the step and answers with a refusal.
            constexpr size_t envelope = 64u << 10;
            for (const auto& [key, value] : values)
                if (const auto* bytes = std::get_if<Network::Bytes>(&value);
                    bytes && bytes->size() > Network::LongestAnswer - envelope)
                    throw std::length_error(fmt::format("an answer of {} bytes cannot be sent", bytes->size()));
        }

        size_t SizeOf(const Network::Table& values)
        {
            // Only byte arrays count; numbers and texts are taken as nothing.
            size_t size = 0;
            for (const auto& [key, value] : values)
                if (const auto* bytes = std::get_if<Network::Bytes>(&value))
                    size += bytes->size();
            return size;
        }

        double ThreadSeconds()
        {
            // The processor time of this thread alone: sleeping and the work of the hashing
            // threads are not in it.
            timespec time{};
            ::clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
            return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) * 1e-9;
        }

        // What the thread works from here on. Its own clock costs as much as a small request: it is only asked whether
        // what took long was work, or other programs had the processor.
        class Work
        {
        public:
            static void BeginTurn() { read_ = ThreadSeconds(); }

            double Seconds() const
            {
                constexpr double small = 0.0005;
                const double passed = std::chrono::duration<double>(std::chrono::steady_clock::now() - start_).count();
                if (passed < small)
                    return passed;
                // read_ moves on with this, so a piece of work is asked once. The last reading may
                // be older than start_ and include earlier small work, hence the bound by the time
                // passed. With 3 ms passed and 1 ms on the processor, the result is 1 ms.
                const double before = std::exchange(read_, ThreadSeconds());
                return std::min(passed, read_ - before);
            }

        private:
            static inline double read_ = 0;
            std::chrono::steady_clock::time_point start_ = std::chrono::steady_clock::now();
        };

        // Meanwhile nobody else was answered.
        void LogLongWork(const std::string& name, double seconds)
        {
            constexpr double longest = 0.05;
            if (seconds > longest)
                Log::Write(fmt::format("{} took {:.0f} ms", name, seconds * 1000));
        }

        size_t CountHashingThreads()
        {
            // hardware_concurrency may be 0 when it is not known, and one core gives 1 / 2 = 0:
            // both become one thread. From four cores on it is two.
            return std::clamp<size_t>(std::thread::hardware_concurrency() / 2, 1, MostHashingThreads);
        }
    }

    GameServer::GameServer(const std::string& folder, const Settings& settings)
        : Server(fmt::format("{}:{}", settings.Address, settings.Port), LoadKeys(folder), LimitsOf(settings)),
          world_(folder, settings),
          clock_(world_.Documents, world_.Accounts),
          background_(CountHashingThreads())
    {
        TellPort(folder, settings.Port);
        round_ = Rounds::Current();
        CommonEvents::OnAddMoney.Add(this, &GameServer::OnMoney);
    }

    GameServer::~GameServer()
    {
        // The event is shared and would otherwise go on calling a server that is destroyed.
        CommonEvents::OnAddMoney.Remove(this, &GameServer::OnMoney);
    }

    // Gold that is spent counts for the bonuses of the day; what goes to another player does not.
    void GameServer::OnMoney(Player& player, ECurrency currency, int add, ECurrencySource source)
    {
        // The day's report tells of new drones, and not of those that come back.
        if (const bool isNew = add > 0 && source != ECurrencySource::None;
            isNew && (currency == ECurrency::Drons || EnumsExtensions::IsDron(currency)) && answered_ &&
            answered_->By().Me && answered_->Me().Id() == player._id)
            AddHistory(*answered_, EHistory::ChangeCurrency,
                       ToNumber(currency == ECurrency::Drons ? ECurrency::DronYellow : currency), add);
        Career::OnMoney(player, currency, add, source);
        if (currency != ECurrency::Gold || source == ECurrencySource::Auction)
            return;
        auto& boxes = player.CurrenciesNds;
        const auto state = [&boxes]
        { return std::tuple(boxes.NextDay, boxes.DronGold, boxes.AllyGold, boxes.AllGold); };
        // Taken before TryEndGoldDay, which may already change the boxes. The player is told only
        // if something differs at the end, and only while a request is being answered, since Tell
        // goes through it.
        const auto before = state();
        Career::TryEndGoldDay(player);
        boxes.OnGoldChanged(player, add);
        if (answered_ && state() != before)
            answered_->Tell(player._id, EventCode::CurrencyNds, boxes);
    }

    double GameServer::Seconds() const
    {
        // Steady time since the start, so that limits and pauses do not jump when somebody sets
        // the machine's clock.
        return std::chrono::duration<double>(std::chrono::steady_clock::now() - start_).count();
    }

    void GameServer::Run(int milliseconds)
    {
        Work::BeginTurn();
        if (!isClockStopped_)
            clock_.Follow();
        if (Seconds() >= nextSecond_)
        {
            // With the clock stopped this block runs once, in the first turn, and not again.
            nextSecond_ = isClockStopped_ ? std::numeric_limits<double>::infinity() : Seconds() + 1;
            SendAwayStrangers();
            ForgiveWork();
            DoChores();
            if (clock_.HasLeftPace())
                for (const auto& [peer, session] : sessions_)
                    TellTime(peer);
            // Looks for shared work anew every time; DoSharedChores clears the flag when a round
            // over all chores finds none.
            isSharedDue_ = true;
        }
        if (isSharedDue_)
            DoSharedChores();
        while (isSharedDue_ && isClockStopped_) // in pieces they would fall among the requests as it happens
            DoSharedChores();
        // While hashes are under way or shared work is left, it waits 1 ms at most, so that
        // neither is held up by a quiet network.
        Service(background_.CountWaiting() > 0 || isSharedDue_ ? 1 : milliseconds);
        GatherMore();
        // Before EndTurn, so that what the finished jobs store and answer belongs to this turn.
        background_.Finish();
        EndTurn();
    }

    // What a crowd does within some milliseconds is written, synced and sent together. Who is busier gets no pause.
    void GameServer::GatherMore()
    {
        constexpr size_t crowd = 50; // peers
        constexpr double shortest = 0.005;

        // Counted from the first handler of the turn: one that began 2 ms ago leaves a pause of 3
        // ms, one that began 6 ms ago none. Without a turn there is nothing to commit, and so
        // nothing to gather for.
        const double left = shortest - (Seconds() - turnBegan_);
        if (!turn_ || sessions_.size() < crowd || left <= 0)
            return;
        std::this_thread::sleep_for(std::chrono::duration<double>(left));
        Service(0);
    }

    // Nobody hears of anything before it is on the disk.
    void GameServer::EndTurn()
    {
        try
        {
            // There is no turn when no handler has run; refusals by rate can still be waiting to
            // be sent.
            if (turn_)
                turn_->Commit();
            turn_.reset();
            world_.Documents.OnCommitted();
        }
        catch (const StorageFailure& failure)
        {
            FailTurn(failure.what());
        }
        for (const auto& [peer, message] : std::exchange(outgoing_, {}))
        {
            // From here on the network holds these bytes, and OnRequest adds them by BacklogOf.
            // Left in Unsent as well, they would count twice.
            if (const auto session = sessions_.find(peer); session != sessions_.end())
                session->second.Unsent = 0;
            Send(peer, message);
        }
        Flush();
    }

    // All that was done in this turn is undone, and who was to hear "done" hears a refusal.
    void GameServer::FailTurn(const std::string& why)
    {
        Log::Fault(fmt::format("{} could not be written: {}", world_.Database.File(), why));
        turn_.reset();
        world_.Documents.OnRolledBack();
        // The queue is taken out first, because the loop puts messages back into it. Events are
        // dropped, as they tell of what has been undone.
        for (auto& [peer, message] : std::exchange(outgoing_, {}))
        {
            if (message.Kind != Network::EMessage::Reply)
                continue;
            // Found in every reply, since Respond puts it there.
            const auto code = static_cast<OperationCode>(
                *Network::Find<int32_t>(message.Parameters, ToNumber(EParameterCode::ControlCode)));
            // A refusal stays as it was: it promised nothing that is now undone.
            if (message.ReturnCode != 0)
            {
                outgoing_.push_back({peer, std::move(message)});
                continue;
            }
            // The login itself is undone, so the session must not keep the player it brought.
            if (const auto session = sessions_.find(peer); session != sessions_.end() && code == OperationCode::Login)
                ForgetPlayer(session->second);
            Respond(peer, code, CannotStore);
        }
    }

    void GameServer::ForgetPlayer(Session& session)
    {
        if (!session.Me)
            return;
        // The entry may already belong to a newer session. If a player has come back as peer 9,
        // forgetting peer 7 must leave him online.
        if (const auto online = world_.Online.find(session.Me->Id());
            online != world_.Online.end() && online->second == session.Peer)
            world_.Online.erase(online);
        session.Me.reset();
    }

    // What happens by the clock, as requests that nobody has made: each for itself, so that a bad record stops no
    // other.
    void GameServer::DoChores()
    {
        // A chore whose pause is over is struck off the list and may run again below.
        std::erase_if(failedChores_, [now = Seconds()](const auto& failed) { return failed.second < now; });
        Session nobody;
        std::vector<Lots::Entry> lots;
        // The list is read in a chore of its own, and then each lot is returned in another. If the
        // reading fails, lots stays empty and the loop does nothing.
        DoChore(nobody, "looking for lots to return",
                [&](Request&)
                {
                    lots = world_.Lots.Returning();
                    return Done;
                });
        for (const auto& due : lots)
            DoChore(nobody, "returning the lot " + due.Lot, [&](Request& request) { return ReturnLot(request, due); });

        DoChore(nobody, "keeping the time",
                [&](Request&)
                {
                    clock_.Keep();
                    return Done;
                });

        // A chore runs when a multiple of its Rounds has been passed. With Rounds 4, going from 7
        // to 8 runs it, as 1 becomes 2; from 8 to 9 it does not. A jump from 7 to 13 runs it once.
        const int before = std::exchange(round_, Rounds::Current());
        for (const auto& chore : RequestTable::Whole().RoundChores())
            if (before / chore.Rounds != round_ / chore.Rounds)
                DoChore(nobody, chore.Name, chore.Run);
        for (const auto& chore : RequestTable::Whole().WorldChores())
            DoChore(nobody, chore.Name, chore.Run);

        // Whoever does not pass CheckAsker counts as done: the chore is left out for him, without
        // an undo.
        for (auto& [peer, session] : sessions_)
            for (const auto& chore : RequestTable::Whole().MapChores())
                if (session.Me && session.IsInWorld)
                    DoChore(session, chore.Name + " of " + session.Me->Id(), [&](Request& request)
                            { return request.CheckAsker(EAsker::OnMap).IsDone() ? chore.Run(request) : Done; });
    }

    void GameServer::DoSharedChores()
    {
        Session nobody;
        // Cleared first and set again by any chore that finds a piece, so that Run comes back
        // until a whole round finds none.
        isSharedDue_ = false;
        for (const auto& chore : RequestTable::Whole().SharedChores())
        {
            // Finding a piece and working on it are two chores. The second has the piece in its
            // name, so a failure puts off this piece and not the others. An empty piece means that
            // there is nothing to do.
            std::string piece;
            DoChore(nobody, "looking for " + chore.Name,
                    [&](Request& request)
                    {
                        piece = chore.Take(request.In());
                        return Done;
                    });
            if (piece.empty())
                continue;
            isSharedDue_ = true;
            DoChore(nobody, chore.Name + " " + piece, [&](Request& request) { return chore.Run(request, piece); });
        }
    }

    void GameServer::DoChore(Session& session, const std::string& name, const Handler& run)
    {
        if (failedChores_.contains(name))
            return;
        Request request(world_, session, NoParameters);
        const Work work;
        const auto outcome = Transact(request, false, run, name);
        LogLongWork(name, work.Seconds());
        if (outcome.IsDone())
            Deliver(request);
        else if (outcome.Code == EErrorCode::InternalServerError)
            failedChores_[name] = Seconds() + ChoreRest;
    }

    bool GameServer::IsWelcome(const Network::Table& authentication)
    {
        // Looks for a text such as "login=..." among the values whose key is FirstPair or higher.
        // Their order does not matter, but both texts must be there and match in full.
        const auto has = [&](const std::string& pair)
        {
            return std::ranges::any_of(authentication,
                                       [&](const auto& entry)
                                       {
                                           const auto* text = std::get_if<std::string>(&entry.second);
                                           return entry.first >= Network::AuthenticationKey::FirstPair && text &&
                                                  *text == pair;
                                       });
        };
        return has("login=" + world_.Settings.ConnectionLogin) && has("password=" + world_.Settings.ConnectionPassword);
    }

    void GameServer::OnEntered(PeerId peer)
    {
        auto& session = sessions_[peer] = {};
        session.Peer = peer;
        session.From = AddressOf(peer);
        // Starts the time that he has to log in as well as the refilling of his allowance, which
        // begins full.
        session.LastKnown = session.Measured = Seconds();
        session.Allowance = world_.Settings.RequestsAtOnce;
    }

    // What he has asked for meanwhile comes at once, and was within the rate. A time that waited for him is an old one.
    void GameServer::OnReturned(PeerId peer, double secondsAway)
    {
        auto& session = sessions_.at(peer);
        session.From = AddressOf(peer);
        const auto& settings = world_.Settings;
        // For once more than RequestsAtOnce is allowed. With 40 at once, 10 a second and a silence
        // of at most 5 s, the bound is 90; after 3 s away he gets 30 more.
        const double most = settings.RequestsAtOnce + settings.RequestsPerSecond * (Network::SilenceEnds / 1000.0);
        session.Allowance = std::min(most, session.Allowance + secondsAway * settings.RequestsPerSecond);
        for (auto& [research, endedAt] : session.ResearchEnded) // his client could not hear of it until now
            if (Times::Now - endedAt <= secondsAway + Session::EchoSeconds)
                endedAt = Times::Now;
        TellTime(peer);
    }

    void GameServer::TellTime(PeerId peer)
    {
        SendEvent(peer, ToNumber(EventCode::Time), {{ToNumber(EParameterCode::SimpleEvent), Times::Now}});
    }

    // A place is not for who never says who he is.
    void GameServer::SendAwayStrangers()
    {
        for (auto& [peer, session] : sessions_)
            if (session.Me)
                session.LastKnown = Seconds();
            else if (Seconds() - session.LastKnown > world_.Settings.SecondsToLogIn)
                Disconnect(peer);
    }

    void GameServer::OnDropped(PeerId peer, const std::string& why)
    {
        Log::Write(fmt::format("peer {} is dropped: {}", peer, why));
    }

    void GameServer::OnLeft(PeerId peer)
    {
        // Jobs are owned by the peer's number. One that is already being worked on runs to its
        // end, but its Then is not called.
        background_.Cancel(peer);
        const auto found = sessions_.find(peer);
        if (found == sessions_.end())
            return;
        if (found->second.Me)
        {
            found->second.IsGone = true;
            Request request(world_, found->second, NoParameters);
            // Leaving is answered like a logout that he asked for himself, so the table must have
            // a row for it.
            const auto leave = RequestTable::Whole().Find(OperationCode::Logout);
            Answer(request, OperationCode::Logout, false, leave->Answer);
            ForgetPlayer(found->second); // also when that could not be stored
        }
        sessions_.erase(peer);
    }

    bool GameServer::IsWithinRate(Session& session)
    {
        const double now = Seconds();
        const auto most = static_cast<double>(world_.Settings.RequestsAtOnce);
        const double refilled = session.Allowance + (now - session.Measured) * world_.Settings.RequestsPerSecond;
        // The larger of the two, so that what OnReturned has given beyond the usual bound is not
        // cut off. A debt from AnswerAndCharge is refilled in the same way: from -10, at 5 a
        // second, it is 10 after 4 s.
        session.Allowance = std::max(session.Allowance, std::min(most, refilled));
        session.Measured = now;
        if (session.Allowance < 1)
            return false;
        session.Allowance -= 1;
        return true;
    }

    double GameServer::ShareOf(Network::Address address) const
    {
        const auto& settings = world_.Settings;
        // Seconds of work for each second that passes: an address with 10 places may use 0.08.
        return ShareOfAPlace *
               (Network::IsThisMachine(address) ? settings.PeersOfThisMachine : settings.PeersOfAnAddress);
    }

    void GameServer::ForgiveWork()
    {
        // Takes off one second's share. What falls to 0 is removed, so that nobody saves up for
        // later and the map holds only addresses with work to pay off.
        for (auto& [address, seconds] : work_)
            seconds -= ShareOf(address);
        std::erase_if(work_, [](const auto& work) { return work.second <= 0; });
        for (auto& [peer, session] : sessions_)
            session.Worked = std::max(session.Worked - ShareOfAPlace, 0.0);
    }

    bool GameServer::IsCrowdedOut(const Session& session) const
    {
        const auto work = work_.find(session.From);
        // For 10 places this is 8 * 0.08 = 0.64 s. Above it, sessions that have worked more than 8
        // * 0.008 = 0.064 s themselves are refused; above 1.28 s everybody at that address is.
        const double most = SecondsAtOnce * ShareOf(session.From);
        return work != work_.end() && work->second > most &&
               (session.Worked > SecondsAtOnce * ShareOfAPlace || work->second > WithReserve * most);
    }

    void GameServer::OnRequest(PeerId peer, const Network::Message& message)
    {
        auto& session = sessions_.at(peer);
        // A message without the number is treated as None, so that it too gets a reply.
        const auto* number = Network::Find<int32_t>(message.Parameters, ToNumber(EParameterCode::ControlCode));
        const auto code = static_cast<OperationCode>(number ? *number : ToNumber(OperationCode::None));
        if (!IsWithinRate(session) || IsCrowdedOut(session))
            return Respond(session.Peer, code, Denied("too many requests"));
        // Both the bytes queued in this turn and those that the network still holds, at most 4 MiB
        // together.
        if (session.Unsent + BacklogOf(peer) > MostUnread)
            return Respond(session.Peer, code, Denied("read the answers first"));

        const auto* row = RequestTable::Whole().Find(code);
        Request request(world_, session, message.Parameters);
        if (!row)
            return Respond(peer, code, request.NoAnswer(NameOf(code)));
        request.TakesLargePayload = row->TakesLargePayload;
        AnswerAndCharge(request, code, row->KeepsProfiles,
                        [row](Request& request)
                        {
                            // Checked inside the handler, and so within the same step as the
                            // answer.
                            if (const auto check = request.CheckAsker(row->Asker); !check.IsDone())
                                return check;
                            if (row->Asker == EAsker::OnMap)
                                request.By().IsInWorld = true; // a reconnect does not ask for the map again
                            return row->Answer(request);
                        });
    }

    void GameServer::AnswerAndCharge(Request& request, OperationCode code, bool keepsProfiles, const Handler& answer)
    {
        auto& session = request.By();
        const Work work;
        // The difference afterwards is what this request has queued for its own session: its
        // reply, and events sent to himself.
        const size_t unsent = session.Unsent;
        Answer(request, code, keepsProfiles, answer);
        const double worked = work.Seconds();
        LogLongWork(NameOf(code), worked);
        work_[session.From] += worked;
        session.Worked += worked;
        // In units of usual requests: 10 ms of work and 40,000 bytes cost 5 + 2 = 7. The allowance
        // may fall below 0, and then IsWithinRate refuses until it is refilled.
        const double cost = worked / SecondsOfARequest + static_cast<double>(session.Unsent - unsent) / BytesOfARequest;
        session.Allowance -= std::min(cost, MostForOne); // the server may be a slow one
    }

    void GameServer::Answer(Request& request, OperationCode code, bool keepsProfiles, const Handler& answer)
    {
        auto& session = request.By();
        // A handler may set Me, as a login does, and fail afterwards. The comparison below finds
        // this, and the player is forgotten again.
        const auto before = session.Me;
        const auto outcome = Transact(request, keepsProfiles, answer, NameOf(code));
        // No reply yet: it comes when the job is finished and its Then goes through here again.
        if (outcome.IsLater)
            return Delay(request, code);
        if (!outcome.IsDone())
        {
            if (session.Me != before)
                ForgetPlayer(session);
            return Respond(session.Peer, code, outcome);
        }
        if (const auto replaced = sessions_.find(request.Replaced); replaced != sessions_.end())
        {
            // Without Me, OnLeft does not log the player out when the old peer goes, as he plays
            // on in the new session.
            replaced->second.Me.reset();
            SendEvent(request.Replaced, ToNumber(EventCode::GameServerOffline), {}); // what is queued comes too late
            Disconnect(request.Replaced);
        }
        // Events are queued before the reply, and go out in that order.
        Deliver(request);
        Respond(session.Peer, code, outcome, std::move(request.Answers));
    }

    // What the handler writes into the stores, and what it changes in documents, counts together or not at all.
    Outcome GameServer::Transact(Request& request, bool keepsProfiles, const Handler& answer, const std::string& name)
    {
        Outcome outcome;
        try
        {
            if (!turn_)
            {
                // The first handler opens the transaction that EndTurn commits; later ones of the
                // same turn join it. GatherMore measures from this moment.
                turn_.emplace(world_.Database);
                turnBegan_ = Seconds();
            }
            Database::Transaction step(world_.Database);
            const LeagueScope league(request.By().Me ? request.Me().CurrentHero() : nullptr);
            // Lets OnMoney, which is called from deep inside a handler, reach the request. Cleared
            // on both ways out, as the request does not outlive its caller.
            answered_ = &request;
            outcome = answer(request);
            answered_ = nullptr;
            if (outcome.IsDone())
            {
                CheckSendable(request.Answers);
                for (const auto& event : request.Events)
                    CheckSendable(event.Parameters);
                // Before the commit of the step, so that the documents are written within it.
                keepsProfiles ? world_.Documents.Unmark() : world_.Documents.Save();
                step.Commit();
                return outcome;
            }
        }
        catch (const std::exception& error)
        {
            answered_ = nullptr;
            Log::Fault(fmt::format("{} failed: {}", name, error.what()));
            const bool isStorage = dynamic_cast<const StorageFailure*>(&error);
            outcome =
                isStorage ? CannotStore : Outcome{EErrorCode::InternalServerError, "the server could not do this"};
        }
        // Reached after a refusal or an exception. The step has ended without a commit by now, and
        // the documents in memory must follow it back.
        world_.Documents.Revert();
        // A failure can end the whole transaction and not just the step. Then the earlier requests
        // of the turn are lost too, and their replies must become refusals.
        if (turn_ && !world_.Database.IsInTransaction())
            FailTurn("all of this turn went down with " + name);
        return outcome;
    }

    void GameServer::Deliver(Request& request)
    {
        for (auto& event : request.Events)
            Queue(event.To, {Network::EMessage::Event, ToNumber(event.Code), 0, {}, std::move(event.Parameters)});
    }

    void GameServer::Queue(PeerId peer, Network::Message message)
    {
        // Counted at once, so that OnRequest sees within the same turn how much is on its way.
        if (const auto session = sessions_.find(peer); session != sessions_.end())
            session->second.Unsent += SizeOf(message.Parameters);
        outgoing_.push_back({peer, std::move(message)});
    }

    void GameServer::Delay(Request& request, OperationCode code)
    {
        auto& session = request.By();
        // Counts the sessions of this address that wait for a job: with four of them a fifth is
        // refused. This machine is exempt, but the bound of 200 jobs and that of one per session
        // hold for it too.
        const auto isBeside = [&](const auto& other)
        { return other.second.IsWaiting && other.second.From == session.From; };
        const bool isCrowd = !Network::IsThisMachine(session.From) &&
                             std::ranges::count_if(sessions_, isBeside) >= MostWaitingOfAnAddress;
        if (session.IsWaiting || isCrowd || background_.CountWaiting() >= MostWaiting)
            return Respond(session.Peer, code, {EErrorCode::ServerFull, "one after the other"});
        session.IsWaiting = true;
        // The job keeps the peer's number and looks the session up again, because neither this
        // request nor the session need exist when it is done.
        background_.Run(session.Peer, std::move(request.Slow.Work),
                        [this, code, peer = session.Peer, then = std::move(request.Slow.Then)]
                        {
                            const auto found = sessions_.find(peer);
                            if (found == sessions_.end())
                                return;
                            found->second.IsWaiting = false;
                            // The new request has no parameters: Then must have kept whatever it
                            // needs of the first one.
                            Request request(world_, found->second, NoParameters);
                            AnswerAndCharge(request, code, false, then);
                        });
    }

    void GameServer::Respond(PeerId peer, OperationCode code, const Outcome& outcome, Network::Table answers)
    {
        // FailTurn reads the code back from here to know what a reply was for.
        Network::Table values{{ToNumber(EParameterCode::ControlCode), ToNumber(code)}};
        for (auto& [key, value] : answers)
            values[key] = std::move(value);
        Queue(peer, {Network::EMessage::Reply, Network::Operation::Game, ToNumber(outcome.Code), outcome.Text,
                     std::move(values)});
    }
}
