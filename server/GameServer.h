#pragma once

#include <chrono>
#include <string>
#include <unordered_map>

#include "common/player/goods/ECurrency.h"
#include "common/player/goods/ECurrencySource.h"
#include "platform/network/Server.h"
#include "server/Background.h"
#include "server/GameClock.h"
#include "server/Request.h"
#include "server/RequestTable.h"
#include "server/World.h"

namespace Trelvane::Server
{
    // Answers the requests of all clients. The rules library decides what they do; this class sees to it that each one
    // comes from somebody who may ask it, and that its changes are stored before anybody hears of them.
    class GameServer : public Network::Server
    {
    public:
        // Keys, settings and the database lie in the folder; what is missing there is made.
        GameServer(const std::string& folder, const Settings& settings);
        ~GameServer() override;

        void Run(int milliseconds); // one round: what has arrived, at most so long a wait

        // For tests, between two rounds.
        World& In() { return world_; }
        void DoChores();                             // as every second
        void Wake() { nextSecond_ = 0; }             // the clock was moved: what is due comes with the next turn
        void StopClock() { isClockStopped_ = true; } // only who moves it wakes him: no machine is too slow for that

    protected:
        bool IsWelcome(const Network::Table& authentication) override;
        void OnRequest(PeerId peer, const Network::Message& message) override;
        void OnEntered(PeerId peer) override;
        void OnReturned(PeerId peer, double secondsAway) override;
        void OnLeft(PeerId peer) override;
        void OnDropped(PeerId peer, const std::string& why) override;

    private:
        // A reply or an event that waits for the commit of its turn.
        struct Outgoing
        {
            PeerId To;
            Network::Message Message;
        };

        bool IsWithinRate(Session& session);
        double ShareOf(Network::Address address) const;
        bool IsCrowdedOut(const Session& session) const;
        void ForgiveWork();
        void Queue(PeerId peer, Network::Message message);
        void AnswerAndCharge(Request& request, Common::OperationCode code, bool keepsProfiles, const Handler& answer);
        void Answer(Request& request, Common::OperationCode code, bool keepsProfiles, const Handler& answer);
        Outcome Transact(Request& request, bool keepsProfiles, const Handler& answer, const std::string& name);
        void Deliver(Request& request);
        void Delay(Request& request, Common::OperationCode code);
        void Respond(PeerId peer, Common::OperationCode code, const Outcome& outcome, Network::Table answers = {});
        void GatherMore();
        void EndTurn();
        void FailTurn(const std::string& why);
        void ForgetPlayer(Session& session);
        void TellTime(PeerId peer);
        void SendAwayStrangers();
        void DoSharedChores();
        void DoChore(Session& session, const std::string& name, const Handler& run);
        void OnMoney(Common::Player& player, Common::ECurrency currency, int add, Common::ECurrencySource source);
        double Seconds() const;

        World world_;
        GameClock clock_;
        std::unordered_map<PeerId, Session> sessions_;
        std::optional<Database::Transaction> turn_; // all requests of one round are committed together
        double turnBegan_ = 0;                      // in seconds of this run
        std::vector<Outgoing> outgoing_;
        Request* answered_ = nullptr;                          // now
        std::unordered_map<std::string, double> failedChores_; // until when they rest, in seconds of this run
        std::chrono::steady_clock::time_point start_ = std::chrono::steady_clock::now();
        double nextSecond_ = 0;
        bool isClockStopped_ = false;
        int round_ = 0;
        std::unordered_map<Network::Address, double> work_; // seconds of the thread that each has taken lately
        bool isSharedDue_ = false;                          // more of what players share waits for its turn
        Background background_;
    };
}
