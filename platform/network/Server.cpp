/*
 * Serves many peers over one ENet host, and keeps a lobby peer's conversation when his link is
 * lost, so that he can come back over a new one. Service drives it: what a link brings goes
 * through Receive, which unseals it, to Handle, which passes requests on only after authentication
 * and entry to the lobby. Send seals what goes out, and Transmit puts it on the link. Peers closed
 * by End stay in the table, marked as over, until the next Service, so references to them hold
 * meanwhile.
 */
#include "platform/network/Server.h"

#include <algorithm>
#include <chrono>
#include <optional>
#include <stdexcept>
#include <type_traits>
#include <unordered_map>
#include <utility>

#include "platform/network/Conversation.h"
#include "platform/network/Host.h"

namespace Trelvane::Network
{
    // A peer's id is his conversation's as well: Accept is given it, and CallerOf returns it as
    // the key to find him by.
    static_assert(std::is_same_v<Server::PeerId, Conversation::Id>);

    struct Server::Peer
    {
        PeerId Id = 0;
        ENetPeer* Link = nullptr; // none while he is away
        Address From = 0;
        uint32_t Came = 0;  // his link
        uint32_t Heard = 0; // his last sign of life
        uint32_t Taken = 0; // bytes of the link at that time
        std::optional<Conversation> Talk;
        bool IsAuthenticated = false;
        bool IsInLobby = false;
        bool IsLeaving = false; // has been told goodbye, and is to answer it soon
        bool IsOver = false;    // is forgotten with the next turn
    };

    struct Server::State
    {
        Host Port;
        ServerKeys Keys;
        Network::Limits Limits;
        std::unordered_map<PeerId, Peer> Peers;
        std::vector<PeerId> Ended;
        uint32_t LastSweep = enet_time_get();
        bool HasMore = false; // than the last turn had time for
        PeerId Last = 0;
    };

    namespace
    {
        Server::PeerId PeerOf(const ENetPeer* link)
        {
            return reinterpret_cast<Server::PeerId>(link->data);
        }

        void Attach(ENetPeer* link, Server::PeerId peer)
        {
            link->data = reinterpret_cast<void*>(peer);
        }
    }

    Server::Server(const std::string& address, const ServerKeys& keys, const Limits& limits)
        : state_(new State{Host::AtPort(address, limits), keys, limits})
    {
        if (!state_->Port)
            throw std::runtime_error("nobody can listen at " + address +
                                     ": it is taken, or no address of this machine");
    }

    Server::~Server()
    {
        for (const auto& [id, peer] : state_->Peers)
            if (peer.Link)
                enet_peer_disconnect_now(peer.Link, Over);
    }

    void Server::Service(int milliseconds)
    {
        Sweep();
        // The list is taken out first: a peer ended from within OnLeft goes to the new list and
        // waits for the next turn. Whom Sweep has just ended is forgotten in this one.
        for (const auto ended : std::exchange(state_->Ended, {}))
            Forget(ended);
        if (std::exchange(state_->HasMore, false))
            state_->Port.TakeIn();
        // A crowd that never pauses does not keep the caller from his other work.
        constexpr auto longest = std::chrono::milliseconds(20);
        // The clock starts with the first event, so the time spent waiting for that is not taken
        // from the 20 milliseconds.
        std::optional<std::chrono::steady_clock::time_point> first;
        while (!first || std::chrono::steady_clock::now() - *first < longest)
        {
            const auto event = state_->Port.Next(first ? 0 : static_cast<uint32_t>(milliseconds));
            if (event.Kind == ENET_EVENT_TYPE_NONE)
                return;
            if (!first)
                first = std::chrono::steady_clock::now();
            if (event.Kind == ENET_EVENT_TYPE_CONNECT)
            {
                const auto id = ++state_->Last;
                Attach(event.Peer, id);
                const auto now = enet_time_get();
                state_->Peers.emplace(
                    id,
                    Peer{.Id = id, .Link = event.Peer, .From = event.Peer->address.host, .Came = now, .Heard = now});
                continue;
            }
            const auto found = state_->Peers.find(PeerOf(event.Peer));
            if (found == state_->Peers.end() || found->second.Link != event.Peer)
                continue;
            auto& peer = found->second;
            // A lost link only makes a lobby peer away: his entry and conversation stay for
            // TakeBack. Who has not entered yet, or is leaving, is forgotten with his link.
            if (event.Kind == ENET_EVENT_TYPE_RECEIVE)
                Receive(peer, event.Data);
            else if (peer.IsInLobby && !peer.IsLeaving)
                peer.Link = nullptr;
            else
                Forget(peer.Id);
        }
        state_->HasMore = true;
    }

    void Server::Forget(PeerId id)
    {
        // He is out of the table before OnLeft runs, so a lookup from there finds nobody. An id
        // already gone gives an empty node.
        const auto gone = state_->Peers.extract(id);
        if (gone && gone.mapped().IsInLobby)
            OnLeft(id);
    }

    // His place is free at once: who does not read would not answer a goodbye either.
    void Server::End(Peer& peer)
    {
        if (std::exchange(peer.IsOver, true))
            return;
        if (auto* link = std::exchange(peer.Link, nullptr))
            enet_peer_disconnect_now(link, Over);
        // Only noted, not erased: Sweep calls this while it walks the table, and others still hold
        // the reference. The check of IsOver above keeps an id from being noted twice.
        state_->Ended.push_back(peer.Id);
    }

    void Server::Drop(Peer& peer, const std::string& why)
    {
        End(peer);
        OnDropped(peer.Id, why);
    }

    // Ends whom nobody hears any more, and confirms what the others have said.
    void Server::Sweep()
    {
        constexpr uint32_t interval = 100, standstill = 1000;

        const auto now = enet_time_get();
        const auto passed = now - state_->LastSweep;
        if (passed < interval)
            return;
        state_->LastSweep = now;
        // After a long pause the silence is not held against the peers. If the last sweep was 5000
        // ms ago, a peer last heard 5200 ms ago counts as silent for 200, and one heard 300 ms ago
        // for 0.
        const uint32_t deaf = passed > standstill ? passed : 0; // this server itself: they may have called all the time
        const auto excuse = [&](uint32_t& moment) { moment += std::min(deaf, now - moment); }; // never beyond now
        for (auto& [id, peer] : state_->Peers)
        {
            excuse(peer.Came);
            excuse(peer.Heard);
            if (peer.Link && std::exchange(peer.Taken, peer.Link->incomingDataTotal) != peer.Link->incomingDataTotal)
                peer.Heard = now;
            const bool isStaying = peer.IsInLobby && !peer.IsLeaving;
            // A lobby peer may stay as long as he shows signs of life. For the others the time
            // runs from Came whatever they send, so nobody holds a place by merely staying
            // connected.
            if (isStaying ? now - peer.Heard > SilenceEnds : now - peer.Came > state_->Limits.GreetingTakes)
                End(peer);
            else if (peer.Link && peer.Talk)
                if (const auto confirmation = peer.Talk->Confirm(now))
                    Transmit(peer, confirmation);
        }
    }

    Address Server::AddressOf(PeerId peer) const
    {
        const auto found = state_->Peers.find(peer);
        return found != state_->Peers.end() ? found->second.From : 0;
    }

    size_t Server::BacklogOf(PeerId peer) const
    {
        const auto found = state_->Peers.find(peer);
        return found != state_->Peers.end() && found->second.Talk ? found->second.Talk->Backlog() : 0;
    }

    // Whoever sends something that is not sealed with the agreed key is not the peer that greeted, and is dropped.
    void Server::Receive(Peer& peer, const std::vector<uint8_t>& data)
    {
        if (!peer.Talk)
            return Greet(peer, data);
        const auto plain = peer.Talk->Hear(data, enet_time_get());
        if (!plain)
            return End(peer);
        if (plain->empty() || (peer.IsLeaving && !Conversation::IsGoodbye(*plain)))
            return;
        const auto message = Read(*plain);
        if (!message || message->Kind != EMessage::Request)
            return End(peer); // a goodbye as well
        Handle(peer, *message);
    }

    // The first message of a link opens a conversation, or goes on with one.
    void Server::Greet(Peer& peer, const std::vector<uint8_t>& data)
    {
        if (const auto known = Conversation::CallerOf(data))
            return TakeBack(peer, *known, data);
        Bytes answer;
        peer.Talk = Conversation::Accept(state_->Keys, data, peer.Id, answer);
        // Talk is set by now, so MakeRoom counts the newcomer too.
        if (!peer.Talk || !MakeRoom(peer.From))
            return End(peer);
        Host::Send(peer.Link, std::move(answer));
    }

    // Who was away takes the link of the caller, and hears all that he has missed.
    void Server::TakeBack(Peer& caller, PeerId known, const std::vector<uint8_t>& call)
    {
        // Only who has entered the lobby can be taken back. The caller has not, so he can't name
        // himself, and the two entries below are different ones.
        const auto found = state_->Peers.find(known);
        if (found == state_->Peers.end() || !found->second.IsInLobby || found->second.IsOver)
            return End(caller);
        auto& peer = found->second;
        Bytes answer;
        const auto result = peer.Talk->Answer(call, answer);
        if (result == Conversation::ECall::Foreign)
            return End(caller);
        // The link is saved before the caller's entry goes, for the reference to him is dead after
        // the erase. The one to the returning peer stays valid.
        auto* link = std::exchange(caller.Link, nullptr);
        state_->Peers.erase(caller.Id);
        if (result == Conversation::ECall::Known)
            return enet_peer_disconnect_now(link, CallAgain);

        if (peer.Link)
            enet_peer_disconnect_now(peer.Link, CallAgain);
        Attach(link, peer.Id);
        peer.Link = link;
        peer.From = link->address.host;
        peer.Taken = link->incomingDataTotal;
        const auto now = enet_time_get();
        const double secondsAway = (now - std::exchange(peer.Heard, now)) / 1000.0;
        // The answer goes first, then the kept messages in their order, and OnReturned comes last:
        // a message sent from there would otherwise be in Kept already and go out twice.
        Host::Send(link, std::move(answer));
        for (const auto& kept : peer.Talk->Kept())
            Host::Send(link, kept);
        OnReturned(peer.Id, secondsAway);
    }

    // For one more of an address. Who is away keeps his place there, until somebody needs it.
    bool Server::MakeRoom(Address address)
    {
        const auto& limits = state_->Limits;
        const size_t most = IsThisMachine(address) ? limits.PeersOfThisMachine : limits.PeersOfAnAddress;
        size_t count = 0;
        Peer* longestAway = nullptr;
        for (auto& [id, peer] : state_->Peers)
        {
            if (peer.From != address || !peer.Talk || peer.IsOver)
                continue;
            ++count;
            // The signed difference stays right when the 32-bit clock wraps: 4294967290 against 10
            // gives -16, so the first is the earlier, though it is the larger number.
            if (!peer.Link && (!longestAway || static_cast<int32_t>(peer.Heard - longestAway->Heard) < 0))
                longestAway = &peer;
        }
        // The newcomer is in the count. With a limit of 32 he may be the 33rd if somebody is away,
        // who then gives up his place; if nobody is, Greet ends the newcomer.
        if (count > most && longestAway)
            End(*longestAway);
        return count <= most || longestAway;
    }

    void Server::Handle(Peer& peer, const Message& message)
    {
        const auto id = peer.Id;
        if (message.Code == Operation::Authenticate && !peer.IsAuthenticated)
        {
            peer.IsAuthenticated = IsWelcome(message.Parameters);
            Reply(id, message.Code, peer.IsAuthenticated ? 0 : InvalidAuthentication, {}, {});
        }
        else if (message.Code == Operation::JoinLobby && peer.IsAuthenticated)
        {
            // The flag is set before OnEntered, so OnLeft will follow even if he is ended in
            // there. What OnEntered sends him goes ahead of the reply; joining again brings only a
            // reply.
            if (!std::exchange(peer.IsInLobby, true))
                OnEntered(id);
            Reply(id, message.Code, 0, {}, {});
        }
        else if (peer.IsInLobby)
            OnRequest(id, message);
        else
            End(peer);
    }

    void Server::Reply(PeerId peer, uint8_t operation, int16_t returnCode, const std::string& debugText,
                       Table parameters)
    {
        Send(peer, {EMessage::Reply, operation, returnCode, debugText, std::move(parameters)});
    }

    void Server::SendEvent(PeerId peer, uint8_t code, Table parameters)
    {
        Send(peer, {EMessage::Event, code, 0, {}, std::move(parameters)});
    }

    // Who is away counts as present: his messages are still sealed and kept, and TakeBack sends
    // them. Only who is over, leaving or without a conversation is passed over.
    Server::Peer* Server::FindPresent(PeerId peer)
    {
        const auto found = state_->Peers.find(peer);
        const bool isThere = found != state_->Peers.end() && !found->second.IsOver && !found->second.IsLeaving;
        return isThere && found->second.Talk ? &found->second : nullptr;
    }

    void Server::Send(PeerId peer, const Message& message)
    {
        auto* to = FindPresent(peer);
        if (!to)
            return;
        if (to->Talk->Backlog() > state_->Limits.Backlog)
            return Drop(*to, "he does not read what he is sent");
        const auto sealed = to->Talk->Say(Write(message));
        // The length that counts is the sealed one. By then the message has its number, so it
        // can't just be left out: the other end would wait for it.
        if (sealed->size() > LongestAnswer)
            return Drop(*to, "a message for him is too long");
        Transmit(*to, sealed);
    }

    // What a link can't take waits for the next one.
    void Server::Transmit(Peer& peer, const std::shared_ptr<const Bytes>& sealed)
    {
        // A link that is closing is no failure, and the message is not queued there. When a
        // connected one refuses it, the peer is ended, as later messages would leave a gap.
        if (peer.Link && peer.Link->state == ENET_PEER_STATE_CONNECTED && !Host::Send(peer.Link, sealed))
            Drop(peer, "a message for him cannot be queued");
    }

    void Server::Flush()
    {
        state_->Port.Flush();
    }

    void Server::Disconnect(PeerId peer)
    {
        auto* leaving = FindPresent(peer);
        if (!leaving)
            return;
        Transmit(*leaving, leaving->Talk->SayGoodbye());
        leaving->IsLeaving = true;
        // Came starts anew, so Sweep gives him GreetingTakes, 10 seconds by default, to answer the
        // goodbye. His answer or the loss of his link ends it sooner, and FindPresent lets nothing
        // more be sent to him.
        leaving->Came = enet_time_get();
    }
}
