#include "server/GameServer.h"

#include <algorithm>
#include <thread>

#include <fmt/format.h>

#include "common/player/CommonEvents.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "server/KeyFile.h"
#include "server/Log.h"
#include "server/requests/Answers.h"

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        constexpr size_t MostHashingThreads = 4; // each takes 64 MB while it works
        constexpr size_t MostWaiting = 2000;

        size_t CountHashingThreads()
        {
            return std::clamp<size_t>(std::thread::hardware_concurrency() / 2, 1, MostHashingThreads);
        }
    }

    GameServer::GameServer(const std::string& folder, const Settings& settings)
        : Server(fmt::format("{}:{}", settings.Address, settings.Port), LoadKeys(folder),
                 static_cast<size_t>(settings.MostPeers)),
          world_(folder, settings),
          background_(CountHashingThreads())
    {
        Times::SetNow();
        CommonEvents::OnAddMoney.Add(this, &GameServer::OnMoney);
    }

    GameServer::~GameServer()
    {
        CommonEvents::OnAddMoney.Remove(this, &GameServer::OnMoney);
    }

    // Gold that is spent counts for the bonuses of the day; what goes to another player does not.
    void GameServer::OnMoney(Player& player, ECurrency currency, int add, ECurrencySource source)
    {
        if (currency != ECurrency::Gold || source == ECurrencySource::Auction)
            return;
        player.CurrenciesNds.TryEndGoldDay();
        player.CurrenciesNds.OnGoldChanged(player, add);
    }

    double GameServer::Seconds() const
    {
        return std::chrono::duration<double>(std::chrono::steady_clock::now() - start_).count();
    }

    void GameServer::Run(int milliseconds)
    {
        if (Seconds() >= nextSecond_)
        {
            Times::SetNow();
            nextSecond_ = Seconds() + 1;
            DoChores();
        }
        Service(background_.CountWaiting() > 0 ? 1 : milliseconds);
        background_.Finish();
    }

    // What happens by the clock, as a request that nobody has made.
    void GameServer::DoChores()
    {
        Session nobody;
        const Network::Table nothing;
        Request request(world_, nobody, nothing);
        if (Transact(request, false, &ReturnLots, "returning lots").Code == EErrorCode::Ok)
            Deliver(request);
    }

    bool GameServer::IsWelcome(const Network::Table& authentication)
    {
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

    void GameServer::OnLeft(PeerId peer)
    {
        const auto found = sessions_.find(peer);
        if (found == sessions_.end())
            return;
        if (found->second.Me)
        {
            Request request(world_, found->second, {});
            const auto leave = RequestTable::Whole().Find(OperationCode::Logout);
            Answer(request, OperationCode::Logout, false, leave->Answer);
        }
        sessions_.erase(peer);
    }

    bool GameServer::IsWithinRate(Session& session)
    {
        const double now = Seconds();
        const auto most = static_cast<double>(world_.Settings.RequestsAtOnce);
        session.Allowance += (now - session.Measured) * world_.Settings.RequestsPerSecond;
        session.Allowance = session.Measured == 0 ? most : std::min(most, session.Allowance);
        session.Measured = now;
        if (session.Allowance < 1)
            return false;
        session.Allowance -= 1;
        return true;
    }

    void GameServer::OnRequest(PeerId peer, const Network::Message& message)
    {
        auto& session = sessions_[peer];
        session.Peer = peer;
        const auto* number = Network::Find<int32_t>(message.Parameters, ToNumber(EParameterCode::ControlCode));
        const auto code = static_cast<OperationCode>(number ? *number : ToNumber(OperationCode::None));
        if (!IsWithinRate(session))
            return Refuse(session, code, Denied("too many requests"));

        const auto* row = RequestTable::Whole().Find(code);
        Request request(world_, session, message.Parameters);
        const auto check = row ? request.CheckAsker(row->Asker) : request.NoAnswer(NameOf(code));
        if (check.Code != EErrorCode::Ok)
            return Refuse(session, code, check);
        Answer(request, code, row->KeepsProfiles, row->Answer);
    }

    void GameServer::Answer(Request& request, OperationCode code, bool keepsProfiles, const Handler& answer)
    {
        const auto outcome = Transact(request, keepsProfiles, answer, NameOf(code));
        if (outcome.IsLater)
            return Delay(request, code);
        if (outcome.Code != EErrorCode::Ok)
            return Refuse(request.By(), code, outcome);
        if (const auto replaced = sessions_.find(request.Replaced); replaced != sessions_.end())
        {
            replaced->second.Me.reset();
            Disconnect(request.Replaced);
        }
        Deliver(request);
        Network::Table reply{{ToNumber(EParameterCode::ControlCode), ToNumber(code)}};
        for (auto& [key, value] : request.Answers)
            reply[key] = std::move(value);
        Reply(request.By().Peer, Network::Operation::Game, 0, {}, std::move(reply));
    }

    // What the handler writes into the stores, and what it changes in profiles, counts together or not at all.
    Outcome GameServer::Transact(Request& request, bool keepsProfiles, const Handler& answer, const std::string& name)
    {
        const auto changed = [&] { return keepsProfiles ? std::span<Ref<Profile>>() : std::span(request.Touched); };
        try
        {
            Database::Transaction transaction(world_.Database);
            auto outcome = answer(request);
            if (outcome.IsLater)
                return outcome;
            const bool isDone = outcome.Code == EErrorCode::Ok;
            for (const auto& profile : changed())
                isDone ? world_.Profiles.Save(*profile) : world_.Profiles.Restore(*profile);
            if (isDone)
                transaction.Commit();
            return outcome;
        }
        catch (const std::exception& error)
        {
            Log::Fault(fmt::format("{} failed: {}", name, error.what()));
            for (const auto& profile : changed())
                world_.Profiles.Reload(*profile); // also those whose Save went down with the transaction
            return {EErrorCode::InternalServerError, "the server could not do this"};
        }
    }

    void GameServer::Deliver(Request& request)
    {
        for (auto& event : request.Events)
            SendEvent(event.To, ToNumber(event.Code), std::move(event.Parameters));
    }

    void GameServer::Delay(Request& request, OperationCode code)
    {
        auto& session = request.By();
        if (session.IsWaiting || background_.CountWaiting() >= MostWaiting)
            return Refuse(session, code, Denied("one after the other"));
        session.IsWaiting = true;
        background_.Run(std::move(request.Slow.Work),
                        [this, code, peer = session.Peer, then = std::move(request.Slow.Then)]
                        {
                            const auto found = sessions_.find(peer);
                            if (found == sessions_.end())
                                return;
                            found->second.IsWaiting = false;
                            Request request(world_, found->second, {});
                            Answer(request, code, false, then);
                        });
    }

    void GameServer::Refuse(Session& session, OperationCode code, const Outcome& outcome)
    {
        Reply(session.Peer, Network::Operation::Game, ToNumber(outcome.Code), outcome.Text,
              {{ToNumber(EParameterCode::ControlCode), ToNumber(code)}});
    }
}
