#include "platform/network/Server.h"

#include <chrono>
#include <optional>
#include <stdexcept>
#include <unordered_map>

#include "platform/network/Host.h"

namespace Trelvane::Network
{
    struct Server::Peer
    {
        PeerId Id = 0;
        ENetPeer* Link = nullptr; // none once he is dropped
        uint32_t Came = 0;
        std::shared_ptr<size_t> Backlog = std::make_shared<size_t>(0);
        std::optional<Cipher> Secret;
        bool IsAuthenticated = false;
        bool IsInLobby = false;
    };

    struct Server::State
    {
        Host Port;
        ServerKeys Keys;
        Network::Limits Limits;
        std::unordered_map<PeerId, Peer> Peers;
        std::vector<PeerId> Dropped;
        uint32_t LastSweep = 0;
        bool HasMore = false; // than the last turn had time for
        PeerId Last = 0;
    };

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
                enet_peer_disconnect_now(peer.Link, 0);
    }

    void Server::Service(int milliseconds)
    {
        DropSlowGreeters();
        for (const auto dropped : std::exchange(state_->Dropped, {}))
            Forget(dropped);
        if (std::exchange(state_->HasMore, false))
            state_->Port.TakeIn();
        // A crowd that never pauses does not keep the caller from his other work.
        constexpr auto longest = std::chrono::milliseconds(20);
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
                event.Peer->data = reinterpret_cast<void*>(id);
                auto& peer = state_->Peers[id];
                peer.Id = id;
                peer.Link = event.Peer;
                peer.Came = enet_time_get();
                continue;
            }
            const auto found = state_->Peers.find(reinterpret_cast<PeerId>(event.Peer->data));
            if (found == state_->Peers.end() || !found->second.Link)
                continue;
            if (event.Kind == ENET_EVENT_TYPE_RECEIVE)
                Receive(found->second, event.Data);
            else
                Forget(found->first);
        }
        state_->HasMore = true;
    }

    void Server::Forget(PeerId id)
    {
        const auto gone = state_->Peers.extract(id);
        if (gone && gone.mapped().IsInLobby)
            OnLeft(id);
    }

    // His place is free at once: who does not read would not answer a goodbye either.
    void Server::Drop(Peer& peer, const std::string& why)
    {
        enet_peer_disconnect_now(std::exchange(peer.Link, nullptr), 0);
        state_->Dropped.push_back(peer.Id);
        OnDropped(peer.Id, why);
    }

    void Server::DropSlowGreeters()
    {
        constexpr uint32_t interval = 100;
        const auto now = enet_time_get();
        if (now - state_->LastSweep < interval)
            return;
        state_->LastSweep = now;
        for (auto& [id, peer] : state_->Peers)
            if (peer.Link && !peer.IsInLobby && now - peer.Came > state_->Limits.GreetingTakes)
                Drop(peer, "he does not greet");
    }

    Address Server::AddressOf(PeerId peer) const
    {
        const auto found = state_->Peers.find(peer);
        return found != state_->Peers.end() && found->second.Link ? found->second.Link->address.host : 0;
    }

    size_t Server::BacklogOf(PeerId peer) const
    {
        const auto found = state_->Peers.find(peer);
        return found == state_->Peers.end() ? 0 : *found->second.Backlog;
    }

    // The first message is the greeting. Whoever then sends something that is not sealed with the agreed key is
    // not the peer that greeted, and is dropped.
    void Server::Receive(Peer& peer, const std::vector<uint8_t>& data)
    {
        if (!peer.Secret)
        {
            Bytes answer;
            auto secret = Cipher::Accept(state_->Keys, data, answer);
            if (!secret)
                return enet_peer_disconnect(peer.Link, 0);
            peer.Secret.emplace(*std::move(secret));
            Host::Send(peer.Link, answer);
            return;
        }
        const auto plain = peer.Secret->Unseal(data);
        const auto message = plain ? Read(*plain) : std::nullopt;
        if (!message || message->Kind != EMessage::Request)
            return enet_peer_disconnect(peer.Link, 0);
        Handle(peer, *message);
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
            if (!std::exchange(peer.IsInLobby, true))
                OnEntered(id);
            Reply(id, message.Code, 0, {}, {});
        }
        else if (peer.IsInLobby)
            OnRequest(id, message);
        else
            enet_peer_disconnect(peer.Link, 0);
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

    void Server::Send(PeerId peer, const Message& message)
    {
        const auto found = state_->Peers.find(peer);
        if (found == state_->Peers.end() || !found->second.Secret || !found->second.Link)
            return;
        auto& to = found->second;
        if (*to.Backlog > state_->Limits.Backlog)
            return Drop(to, "he does not read what he is sent");
        // A message that is left out would put the two ends out of step.
        const auto sealed = to.Secret->Seal(Write(message));
        if (sealed.size() > LongestAnswer)
            return Drop(to, "a message for him is too long");
        if (to.Link->state == ENET_PEER_STATE_CONNECTED && !Host::Send(to.Link, sealed, to.Backlog))
            Drop(to, "a message for him cannot be queued");
    }

    void Server::Flush()
    {
        state_->Port.Flush();
    }

    void Server::Disconnect(PeerId peer)
    {
        const auto found = state_->Peers.find(peer);
        if (found != state_->Peers.end() && found->second.Link)
            enet_peer_disconnect_later(found->second.Link, 0);
    }
}
