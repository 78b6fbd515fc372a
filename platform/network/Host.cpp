#include "platform/network/Host.h"

#include <algorithm>
#include <charconv>
#include <chrono>
#include <optional>
#include <stdexcept>

#include <poll.h>

#include "platform/network/Codes.h"

namespace Trelvane::Network
{
    namespace
    {
        constexpr uint32_t GoodbyeEnds = 500;     // milliseconds
        constexpr uint32_t DeadLinkEnds = 15'000; // its place at the server is free long before its peer is forgotten
        constexpr int ServerBuffer = 4 << 20;     // bytes: what a crowd sends while the server is busy is not dropped

        void StartLibrary()
        {
            static const bool isStarted = enet_initialize() == 0;
            if (!isStarted)
                throw std::runtime_error("the network library does not start");
        }

        // The library counts by the machine's clock. When somebody sets that, all peers would seem to have been silent.
        void KeepPace()
        {
            constexpr uint32_t jump = 1000; // milliseconds

            const auto run = std::chrono::steady_clock::now().time_since_epoch();
            const auto steady =
                static_cast<uint32_t>(std::chrono::duration_cast<std::chrono::milliseconds>(run).count());
            static const uint32_t before = enet_time_get() - steady;
            const uint32_t moved = enet_time_get() - steady - before;
            if (std::min(moved, 0 - moved) > jump)
                enet_time_set(before + steady);
        }

        thread_local const Limits* servedLimits = nullptr; // of the host that is being serviced

        // The library has one limit for all addresses, and applies it to connections that are only begun too: so it is
        // set anew for every datagram.
        int LimitAddress(ENetHost* host, ENetEvent*)
        {
            const bool isOwn = IsThisMachine(host->receivedAddress.host);
            const size_t peers = isOwn ? servedLimits->PeersOfThisMachine : servedLimits->PeersOfAnAddress;
            host->duplicatePeers = peers * 2; // who calls again may still hold his old link
            return 0;
        }

        ENetHost* Create(const ENetAddress* address, size_t peers, size_t longestMessage)
        {
            StartLibrary();
            ENetHost* host = enet_host_create(address, peers, Channels, 0, 0);
            if (host)
            {
                host->maximumPacketSize = longestMessage;
                host->maximumWaitingData = longestMessage * 2;
            }
            return host;
        }
    }

    std::optional<ENetAddress> Host::Find(const std::string& text)
    {
        ENetAddress address{};
        const auto colon = text.rfind(':');
        if (colon == std::string::npos)
            return std::nullopt;
        const char* end = text.data() + text.size();
        const auto port = std::from_chars(text.data() + colon + 1, end, address.port);
        if (port.ec != std::errc() || port.ptr != end ||
            enet_address_set_host(&address, text.substr(0, colon).c_str()) != 0)
            return std::nullopt;
        return address;
    }

    Host Host::ToServer(size_t longestMessage, uint32_t silenceEnds)
    {
        ENetHost* host = Create(nullptr, 1, longestMessage);
        if (!host)
            throw std::runtime_error("the system gives no socket");
        return {host, silenceEnds};
    }

    bool IsThisMachine(Address address)
    {
        return ENET_NET_TO_HOST_32(address) == INADDR_LOOPBACK;
    }

    Host Host::AtPort(const std::string& address, const Limits& limits)
    {
        StartLibrary();
        const auto at = Find(address);
        Host made(at ? Create(&*at, limits.Peers, LongestRequest) : nullptr, DeadLinkEnds);
        made.limits_ = limits;
        if (made)
        {
            enet_socket_set_option(made.host_->socket, ENET_SOCKOPT_RCVBUF, ServerBuffer);
            made.host_->intercept = &LimitAddress;
        }
        return made;
    }

    Host::~Host()
    {
        if (host_)
            enet_host_destroy(host_);
    }

    ENetPeer* Host::Call(const ENetAddress& address)
    {
        return enet_host_connect(host_, &address, Channels, 0);
    }

    Host::Event Host::Next(uint32_t milliseconds)
    {
        ENetEvent event{};
        int served = Serve(&event);
        if (served == 0 && milliseconds > 0)
        {
            pollfd socket{host_->socket, POLLIN, 0};
            ::poll(&socket, 1, static_cast<int>(milliseconds));
            served = Serve(&event);
        }
        if (served <= 0)
            return {};
        if (event.type == ENET_EVENT_TYPE_CONNECT)
            enet_peer_timeout(event.peer, 0, silenceEnds_, silenceEnds_);
        Event taken{event.type, event.peer};
        if (event.type == ENET_EVENT_TYPE_RECEIVE)
        {
            taken.Data.assign(event.packet->data, event.packet->data + event.packet->dataLength);
            enet_packet_destroy(event.packet);
        }
        taken.IsOver = event.type == ENET_EVENT_TYPE_DISCONNECT && event.data == Over;
        return taken;
    }

    void Host::TakeIn()
    {
        Serve(nullptr);
    }

    int Host::Serve(ENetEvent* event)
    {
        servedLimits = &limits_;
        KeepPace();
        if (!event || enet_list_empty(&host_->dispatchQueue)) // else it only hands over what has arrived before
            GiveTime();
        return enet_host_service(host_, event, 0);
    }

    // The library repeats what is not confirmed in the time that this took when it was sent. But a long answer fills a
    // slow line for seconds: all of it would be repeated many times, and what follows would wait behind that. So what
    // is on its way gets the time that confirmations take by now. But not much: some of it may be lost, and all that
    // follows waits for that.
    void Host::GiveTime()
    {
        constexpr uint32_t patience = 250; // milliseconds: a slow line takes so long for one datagram
        constexpr uint32_t longest = 3000;

        auto connected = host_->connectedPeers;
        for (auto* peer = host_->peers; connected > 0 && peer < host_->peers + host_->peerCount; ++peer)
        {
            if (peer->state != ENET_PEER_STATE_CONNECTED && peer->state != ENET_PEER_STATE_DISCONNECT_LATER)
                continue;
            --connected;
            const auto time = std::min(peer->roundTripTime + 4 * peer->roundTripTimeVariance + patience, longest);
            auto* const end = enet_list_end(&peer->sentReliableCommands);
            for (auto* sent = enet_list_previous(end); sent != end; sent = enet_list_previous(sent))
            {
                auto& timeout = reinterpret_cast<ENetOutgoingCommand*>(sent)->roundTripTimeout;
                if (timeout >= time) // and so have nearly all before it
                    break;
                timeout = time;
            }
        }
    }

    void Host::Wait(int other, int milliseconds)
    {
        pollfd both[] = {{host_->socket, POLLIN, 0}, {other, POLLIN, 0}};
        ::poll(both, 2, milliseconds);
    }

    bool Host::Send(ENetPeer* peer, const std::shared_ptr<const Bytes>& data)
    {
        using Holder = std::shared_ptr<const Bytes>;
        ENetPacket* packet = enet_packet_create(const_cast<uint8_t*>(data->data()), data->size(),
                                                ENET_PACKET_FLAG_RELIABLE | ENET_PACKET_FLAG_NO_ALLOCATE);
        if (!packet)
            return false;
        packet->userData = new Holder(data);
        packet->freeCallback = [](ENetPacket* done) { delete static_cast<Holder*>(done->userData); };
        // The library has one longest message for both directions; ours is for what is taken.
        const auto longestTaken = std::exchange(peer->host->maximumPacketSize, data->size());
        const bool isQueued = enet_peer_send(peer, 0, packet) == 0;
        peer->host->maximumPacketSize = longestTaken;
        if (!isQueued)
            enet_packet_destroy(packet);
        return isQueued;
    }

    void Host::Leave(ENetPeer* peer)
    {
        enet_peer_disconnect_later(peer, Over);
        const auto start = enet_time_get();
        while (enet_time_get() - start < GoodbyeEnds)
            if (Next(10).Kind == ENET_EVENT_TYPE_DISCONNECT)
                return;
        enet_peer_reset(peer);
    }
}
