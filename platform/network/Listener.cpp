/*
 * Keeps a port open with ENet and completes the connections that peers begin, but throws away
 * whatever they send. Open makes the host; Service has to be called again and again, since the
 * library answers only while it is serviced. Answers plays the other side, as a client that tries
 * a single connection and is gone again.
 */
#include "platform/network/Listener.h"

#include <enet/enet.h>

namespace Trelvane::Network
{
    namespace
    {
        constexpr size_t MostPeers = 1024;
        constexpr size_t Channels = 2;

        bool StartLibrary()
        {
            static const bool isStarted = enet_initialize() == 0;
            return isStarted;
        }
    }

    struct Listener::State
    {
        ENetHost* Host = nullptr;

        ~State()
        {
            if (Host)
                enet_host_destroy(Host);
        }
    };

    Listener::Listener(std::unique_ptr<State> state) : state_(std::move(state)) {}

    Listener::~Listener() = default;

    Result<std::unique_ptr<Listener>> Listener::Open(const std::string& address, uint16_t port)
    {
        ENetAddress at{ENET_HOST_ANY, port};
        if (!StartLibrary() || enet_address_set_host(&at, address.c_str()) != 0)
            return Failure{"no such address: " + address};
        auto state = std::make_unique<State>();
        state->Host = enet_host_create(&at, MostPeers, Channels, 0, 0);
        if (!state->Host)
            return Failure{"port " + std::to_string(port) + " is taken"};
        return std::unique_ptr<Listener>(new Listener(std::move(state)));
    }

    void Listener::Service(int milliseconds)
    {
        ENetEvent event;
        auto wait = static_cast<enet_uint32>(milliseconds);
        // Only the first pass waits; after an event the wait is 0, so the loop takes what is there
        // and ends. A received packet belongs to the caller and would leak without the destroy.
        for (; enet_host_service(state_->Host, &event, wait) > 0; wait = 0)
            if (event.type == ENET_EVENT_TYPE_RECEIVE)
                enet_packet_destroy(event.packet);
    }

    bool Answers(const std::string& address, uint16_t port, int milliseconds)
    {
        ENetAddress at{0, port};
        if (!StartLibrary() || enet_address_set_host(&at, address.c_str()) != 0)
            return false;
        ENetHost* host = enet_host_create(nullptr, 1, Channels, 0, 0);
        if (!host)
            return false;
        ENetPeer* peer = enet_host_connect(host, &at, Channels, 0);
        ENetEvent event;
        const bool answers = peer && enet_host_service(host, &event, static_cast<enet_uint32>(milliseconds)) > 0 &&
                             event.type == ENET_EVENT_TYPE_CONNECT;
        // Tells the server at once, so that it need not wait for a timeout. The peer lives inside
        // the host, so this has to come before the host is destroyed.
        if (peer)
            enet_peer_disconnect_now(peer, 0);
        enet_host_destroy(host);
        return answers;
    }
}
