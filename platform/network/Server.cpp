#include "platform/network/Server.h"

#include <optional>
#include <stdexcept>
#include <unordered_map>

#include "platform/network/Host.h"

namespace Trelvane::Network
{
    struct Server::Peer
    {
        PeerId Id = 0;
        ENetPeer* Link = nullptr;
        std::optional<Cipher> Secret;
        bool IsAuthenticated = false;
        bool IsInLobby = false;
    };

    struct Server::State
    {
        Host Port;
        ServerKeys Keys;
        std::unordered_map<PeerId, Peer> Peers;
        PeerId Last = 0;
    };

    Server::Server(const std::string& address, const ServerKeys& keys, size_t mostPeers)
        : state_(new State{Host::AtPort(address, mostPeers, LongestRequest), keys})
    {
        if (!state_->Port)
            throw std::runtime_error("nobody can listen at " + address +
                                     ": it is taken, or no address of this machine");
    }

    Server::~Server()
    {
        for (const auto& [id, peer] : state_->Peers)
            enet_peer_disconnect_now(peer.Link, 0);
    }

    void Server::Service(int milliseconds)
    {
        constexpr int mostEvents = 1000; // a crowd that never pauses does not keep the caller from his other work
        for (int count = 0; count < mostEvents; ++count)
        {
            const auto event = state_->Port.Next(count == 0 ? static_cast<uint32_t>(milliseconds) : 0);
            if (event.Kind == ENET_EVENT_TYPE_NONE)
                return;
            if (event.Kind == ENET_EVENT_TYPE_CONNECT)
            {
                const auto id = ++state_->Last;
                event.Peer->data = reinterpret_cast<void*>(id);
                auto& peer = state_->Peers[id];
                peer.Id = id;
                peer.Link = event.Peer;
                continue;
            }
            const auto found = state_->Peers.find(reinterpret_cast<PeerId>(event.Peer->data));
            if (found == state_->Peers.end())
                continue;
            if (event.Kind == ENET_EVENT_TYPE_RECEIVE)
                Receive(found->second, event.Data);
            else
            {
                const auto id = found->first;
                const bool wasInLobby = found->second.IsInLobby;
                state_->Peers.erase(found);
                if (wasInLobby)
                    OnLeft(id);
            }
        }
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
            return Host::Send(peer.Link, answer);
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
            peer.IsInLobby = true;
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
        if (found != state_->Peers.end() && found->second.Secret)
            Host::Send(found->second.Link, found->second.Secret->Seal(Write(message)));
    }

    void Server::Flush()
    {
        state_->Port.Flush();
    }

    void Server::Disconnect(PeerId peer)
    {
        const auto found = state_->Peers.find(peer);
        if (found != state_->Peers.end())
            enet_peer_disconnect_later(found->second.Link, 0);
    }
}
