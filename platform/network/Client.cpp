/*
 * Keeps a client's connection to a server on a thread of its own, and hands what happens there to
 * the program. Requests go from SendOperation through the Outgoing queue to the worker, which
 * seals and sends them; what arrives is unsealed there and waits in Incoming until Service passes
 * it to the handlers on the caller's thread. When a link is lost after the greeting, the worker
 * calls again over a new one and repeats what the server has not confirmed. The client's state
 * changes only on the program's side, in Connect, Disconnect and Service, so it can lag behind the
 * thread.
 */
#include "platform/network/Client.h"

#include <algorithm>
#include <atomic>
#include <deque>
#include <mutex>
#include <thread>

#include <sys/eventfd.h>
#include <unistd.h>

#include "platform/network/Conversation.h"
#include "platform/network/Host.h"
#include "platform/network/Silence.h"
#include "platform/network/Traffic.h"

namespace Trelvane::Network
{
    namespace
    {
        constexpr int64_t ConnectingEnds = 8'000, LinkEnds = 4'000; // milliseconds
        constexpr int BusyRound = 20;                               // while something may have to be sent again
        constexpr int QuietRound = 250;

        // Wakes the thread when the program has something for it.
        class Bell
        {
        public:
            Bell() = default;
            Bell(const Bell&) = delete;
            ~Bell() { ::close(descriptor_); }

            int Descriptor() const { return descriptor_; }

            // Rings add up in the descriptor's counter, so one that comes before the thread waits
            // is not lost, and several wake it once.
            void Ring() { ::eventfd_write(descriptor_, 1); }

            void Silence()
            {
                // One read takes all rings together. The descriptor doesn't block, so reading
                // without a ring returns at once.
                eventfd_t rings = 0;
                ::eventfd_read(descriptor_, &rings);
            }

        private:
            int descriptor_ = ::eventfd(0, EFD_NONBLOCK | EFD_CLOEXEC);
        };

        // What the thread tells the program.
        struct Notice
        {
            enum EKind
            {
                Opened,
                Received,
                Closed,
                Problem
            } Kind;
            // Filled for Received alone, as Text is for Problem.
            Message Received_{};
            std::string Text{};
        };
    }

    namespace
    {
        // Requests without an answer, summed over the connections of the whole program. It is
        // atomic, so that CountUnanswered needs no lock.
        std::atomic<int> allUnanswered = 0;

        // One connection's share of them.
        class Unanswered
        {
        public:
            // Gives back what is still open: with three requests sent and one answered, the total
            // falls by two when the connection is dropped. Otherwise it would never return to
            // zero.
            ~Unanswered() { allUnanswered -= count_; }

            void Add(int change)
            {
                count_ += change;
                allUnanswered += change;
            }

        private:
            int count_ = 0;
        };
    }

    int CountUnanswered()
    {
        return allUnanswered;
    }

    // Runs the conversation on its own thread. Only the queues are shared.
    struct Client::Worker
    {
        std::mutex Lock;
        std::deque<Bytes> Outgoing;
        Unanswered Asked; // for the main thread
        std::deque<Notice> Incoming;
        std::atomic<bool> IsAskedToStop = false;
        std::atomic<bool> IsAskedToClose = false;
        Bell News;
        Network::Silence Silence;
        std::thread Thread; // begins at once, so it is the last

        Worker(Endpoint server, int silenceEnds)
            : Silence(silenceEnds), Thread([this, server = std::move(server)] { Run(server); })
        {
        }

        ~Worker() { Stop(); }

        // May be called twice, by StopThread and then by the destructor: the second time there is
        // no thread left to join. The flag is set before the ring, so that the thread finds it
        // when it wakes. Joining here also keeps the members alive for as long as Run uses them.
        void Stop()
        {
            IsAskedToStop = true;
            News.Ring();
            if (Thread.joinable())
                Thread.join();
        }

        void Tell(Notice notice)
        {
            const std::lock_guard guard(Lock);
            Incoming.push_back(std::move(notice));
        }

        void Run(const Endpoint& server)
        {
            try
            {
                Talk(server);
            }
            catch (const std::exception& error)
            {
                // An exception must not leave the thread's function, as that would end the
                // program. It becomes a notice instead.
                Tell({Notice::Problem, {}, error.what()});
            }
            // Comes last on every way out of Talk, so the program learns of the end after all that
            // was received before it.
            Tell({Notice::Closed});
        }

        // Over one link after the other, each from a port of its own: a router may have forgotten the last one.
        void Talk(const Endpoint& server)
        {
            const auto address = Host::Find(server.Address); // once: just after waking that can take long
            if (!address)
                return Tell({Notice::Problem, {}, "no such address: " + server.Address});
            Bytes first;
            auto talk = Conversation::Open(server.PublicKey, first);
            Silence.BeginLink(ConnectingEnds);
            // The first link carries the greeting, each later one a call that names the
            // conversation. The cipher and its counts live on in talk from link to link.
            while (TalkOver(*address, first, talk) && !Silence.IsOver())
            {
                first = talk.Call();
                Silence.BeginLink(LinkEnds);
            }
        }

        // True when the link was lost, and the conversation is to go on over another one.
        bool TalkOver(const ENetAddress& address, const Bytes& first, Conversation& talk)
        {
            auto host = Host::ToServer(LongestAnswer, SilenceEnds);
            ENetPeer* link = host.Call(address);
            bool isUp = false; // the server has answered the first message
            while (!IsAskedToStop && !IsAskedToClose)
            {
                // Nothing new is said before the server has answered on this link. Messages are
                // unsealed strictly by number, so the kept ones have to go out before those still
                // in the queue.
                if (isUp)
                    SayAll(link, talk);
                const auto event = host.Next(0);
                // On a slow line confirmations queue behind a long answer: its parts are signs of life, too.
                Silence.Listen(link->lastReceiveTime + link->incomingDataTotal);
                if (event.Kind == ENET_EVENT_TYPE_CONNECT)
                    Host::Send(link, first);
                // A cut link is replaced only when there is a conversation to go on with and the
                // server has not declared it over.
                if (event.Kind == ENET_EVENT_TYPE_DISCONNECT)
                    return talk.IsOpen() && !event.IsOver;
                if (event.Kind == ENET_EVENT_TYPE_RECEIVE && !(isUp ? Take(event.Data, talk) : Begin(event.Data, talk)))
                    break;
                // True for the first message on this link alone, as the exchange sets isUp. The
                // kept messages go out in their old order, sealed as they were; on the very first
                // link there are none.
                if (event.Kind == ENET_EVENT_TYPE_RECEIVE && !std::exchange(isUp, true))
                {
                    Silence.BeginLink(LinkEnds);
                    for (const auto& kept : talk.Kept())
                        Host::Send(link, kept);
                }
                // Takes all waiting events before it looks at the silence or sleeps, so that a
                // link isn't given up while its data lies unread.
                if (event.Kind != ENET_EVENT_TYPE_NONE)
                    continue;
                if (Silence.IsLinkLost() && !talk.IsOpen())
                    Tell({Notice::Problem, {}, "the server does not answer"});
                // While the conversation is open this asks for another link, and Talk then ends it
                // if the whole silence has lasted too long. Before the greeting is answered there
                // is nothing to resume, and the result is false.
                if (Silence.IsLinkLost() || (talk.IsOpen() && Silence.IsOver()))
                    return talk.IsOpen();
                // ENet repeats unconfirmed packets only while it is served, hence the short rounds
                // as long as some are on the way. The bell cuts either round short.
                host.Wait(News.Descriptor(), !isUp || link->reliableDataInTransit > 0 ? BusyRound : QuietRound);
                // Silenced before SayAll empties the queue: a request that comes in between is
                // taken at once, and its ring costs only one idle round. The other way round, its
                // ring could be swallowed and the request left waiting.
                News.Silence();
            }
            // What the program queued before it asked to close still goes out, ahead of the
            // goodbye. Without an answer on this link the server could not place either.
            if (isUp)
            {
                SayAll(link, talk);
                Host::Send(link, talk.SayGoodbye());
            }
            host.Leave(link);
            return false;
        }

        // The server's first message. False when he is not the one that was meant, or can't go on.
        bool Begin(const Bytes& answer, Conversation& talk)
        {
            // On a later link the answer belongs to a call, not to the greeting, and the program
            // isn't told of it.
            if (talk.IsOpen())
                return talk.Resume(answer);
            const bool isOpen = talk.Finish(answer);
            isOpen ? Tell({Notice::Opened}) : Tell({Notice::Problem, {}, "the server's greeting is none"});
            return isOpen;
        }

        // False when nothing can follow.
        bool Take(const Bytes& data, Conversation& talk)
        {
            const auto plain = talk.Hear(data, enet_time_get());
            // An empty text is a mere confirmation, which Hear has already dealt with.
            if (plain && plain->empty())
                return true;
            // Asked before Read, because a goodbye is no message and would be reported as a
            // damaged one.
            if (plain && Conversation::IsGoodbye(*plain))
                return false;
            auto message = plain ? Read(*plain) : std::nullopt;
            if (!message)
            {
                Tell({Notice::Problem, {}, "a message of the server was damaged or not his"});
                return false;
            }
            Tell({Notice::Received, *std::move(message)});
            return true;
        }

        void SayAll(ENetPeer* link, Conversation& talk)
        {
            // The queue is swapped out under the lock and sealed without it, so SendOperation
            // never waits for encryption or the network.
            std::deque<Bytes> messages;
            {
                const std::lock_guard guard(Lock);
                messages.swap(Outgoing);
            }
            for (const auto& message : messages)
                Host::Send(link, talk.Say(message));
            // Follows the messages, since each of them carries the count as well: if any was said
            // just now, there is nothing left to confirm.
            if (const auto confirmation = talk.Confirm(enet_time_get()))
                Host::Send(link, confirmation);
        }
    };

    Client::Client() = default;
    Client::~Client() = default;

    void Client::Connect(const Endpoint& server, const std::string& appVersion, const std::string& nickName,
                         const Authentication& authentication)
    {
        // Joins the old thread and drops its notices, so that none of them is taken for news of
        // the new connection.
        worker_.reset();
        serverAddress_ = server.Address;
        authentication_ = {{AuthenticationKey::UserId, authentication.UserId},
                           {AuthenticationKey::NickName, nickName},
                           {AuthenticationKey::AppVersion, appVersion}};
        // The pairs get the keys 10, 11 and so on, in their given order.
        uint8_t key = AuthenticationKey::FirstPair;
        for (const auto& [name, value] : authentication.Parameters)
            authentication_[key++] = name + "=" + value;
        worker_ = std::make_unique<Worker>(server, DisconnectTimeout);
        Change(EClientState::Connecting);
    }

    void Client::Disconnect()
    {
        if (!worker_ || !IsConnected())
            return;
        // The thread says goodbye by itself, and Disconnected follows when Service meets its last
        // notice. The ring spares it the rest of a quiet round.
        worker_->IsAskedToClose = true;
        worker_->News.Ring();
        Change(EClientState::Disconnecting);
    }

    // The worker stays for its last notice: the next Service tells that the connection has ended.
    void Client::StopThread()
    {
        if (worker_)
            worker_->Stop();
    }

    bool Client::IsAway() const
    {
        constexpr int64_t longestPause = 3000; // milliseconds
        return worker_ && state_ == EClientState::JoinedLobby && worker_->Silence.Now() > longestPause;
    }

    bool Client::SendOperation(uint8_t code, Table parameters)
    {
        if (!worker_ || !IsConnected())
            return false;
        if (code == Operation::Game && state_ != EClientState::JoinedLobby) // the server would hang up
            return false;
        // Written before the lock is taken, to hold it only briefly. True means queued: the
        // request leaves once the link is up.
        auto bytes = Write({EMessage::Request, code, 0, {}, std::move(parameters)});
        worker_->Asked.Add(1);
        const std::lock_guard guard(worker_->Lock);
        worker_->Outgoing.push_back(std::move(bytes));
        worker_->News.Ring();
        return true;
    }

    // One notice at a time: what a handler throws leaves here, and the rest waits for the next call.
    void Client::Service()
    {
        // Takes one notice and lets go of the lock before it is handled. A handler may call
        // SendOperation, which takes the same lock. The worker is looked up anew each time, as a
        // handler may also have replaced it with Connect.
        const auto take = [this]() -> std::optional<Notice>
        {
            if (!worker_)
                return std::nullopt;
            const std::lock_guard guard(worker_->Lock);
            if (worker_->Incoming.empty())
                return std::nullopt;
            auto notice = std::move(worker_->Incoming.front());
            worker_->Incoming.pop_front();
            return notice;
        };
        while (auto notice = take())
            switch (notice->Kind)
            {
            case Notice::Opened:
                Change(EClientState::Connected);
                // Authentication is queued before OnStatusChanged runs, so what that handler sends
                // comes after it.
                Authenticate();
                OnStatusChanged(EStatusCode::Connect);
                break;
            case Notice::Received: Handle(std::move(notice->Received_)); break;
            case Notice::Problem: DebugReturn(EDebugLevel::Error, notice->Text); break;
            case Notice::Closed:
                // The state changes first: a handler that asks finds the client disconnected and
                // can connect again at once.
                Change(EClientState::Disconnected);
                OnStatusChanged(EStatusCode::Disconnect);
                break;
            }
    }

    void Client::Change(EClientState state)
    {
        if (state_ == state)
            return;
        // Set before the handler is called, so State already tells the new one there. A change to
        // the same state is not reported.
        state_ = state;
        if (OnStateChange)
            OnStateChange(state);
    }

    void Client::Authenticate()
    {
        Change(EClientState::Authenticating);
        SendOperation(Operation::Authenticate, authentication_);
    }

    void Client::Handle(Message message)
    {
        if (message.Kind == EMessage::Event)
            return OnEvent(message);
        // Whatever is not an event answers a request, also when it reports a failure.
        worker_->Asked.Add(-1);
        const bool isDone = message.ReturnCode == 0;
        if (message.Code == Operation::Authenticate && isDone)
        {
            Change(EClientState::Authenticated);
            // Queued before the program sees the reply to the authentication, which is handed over
            // at the end.
            if (AutoJoinLobby)
                SendOperation(Operation::JoinLobby, {});
        }
        else if (message.Code == Operation::Authenticate)
            worker_->IsAskedToClose = true;
        else if (message.Code == Operation::JoinLobby && isDone)
            Change(EClientState::JoinedLobby);
        OnOperationResponse(message);
    }

    void Client::DebugReturn(EDebugLevel, const std::string&) {}
    void Client::OnOperationResponse(const Message&) {}
    void Client::OnStatusChanged(EStatusCode) {}
    void Client::OnEvent(const Message&) {}

    bool Answers(const std::string& address, int milliseconds)
    {
        auto host = Host::ToServer(LongestAnswer, SilenceEnds);
        const auto at = Host::Find(address);
        ENetPeer* peer = at ? host.Call(*at) : nullptr;
        // Only ENet's own connecting is tried. No greeting is sent, so the result says nothing
        // about the server's key.
        const bool answers = peer && host.Next(static_cast<uint32_t>(milliseconds)).Kind == ENET_EVENT_TYPE_CONNECT;
        // Tells the other end at once and doesn't wait for it to confirm.
        if (peer)
            enet_peer_disconnect_now(peer, 0);
        return answers;
    }
}
