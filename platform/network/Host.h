#pragma once

#include <memory>
#include <string>

#include <enet/enet.h>

#include "platform/network/Limits.h"
#include "platform/network/Table.h"

namespace Trelvane::Network
{
    // The library's host with the settings that both ends share. For the .cpp files of this folder only.
    class Host
    {
    public:
        struct Event
        {
            ENetEventType Kind = ENET_EVENT_TYPE_NONE;
            ENetPeer* Peer = nullptr;
            Bytes Data{};
        };

        static Host ToServer(size_t longestMessage, uint32_t silenceEnds);
        // Without a host when the port is taken.
        static Host AtPort(const std::string& address, const Limits& limits);
        ~Host();
        Host(Host&& other) noexcept
            : host_(std::exchange(other.host_, nullptr)), silenceEnds_(other.silenceEnds_), limits_(other.limits_)
        {
        }

        explicit operator bool() const { return host_ != nullptr; }

        // Begins a connection; nullptr for an address that cannot be.
        ENetPeer* Call(const std::string& address);
        Event Next(uint32_t milliseconds);

        // Takes in what has arrived. Next does so only when it has nothing left to tell: who sends much would keep
        // everybody else's out. After this the peers have their turns.
        void TakeIn();

        // Sleeps until something arrives or the other descriptor can be read, at most so long.
        void Wait(int other, int milliseconds);

        // The counter holds the size of what the other end has not confirmed yet. False when it cannot be queued.
        static bool Send(ENetPeer* peer, const Bytes& data, const std::shared_ptr<size_t>& backlog = nullptr);
        void Flush() { enet_host_flush(host_); }
        // Delivers what is queued, then ends the connection.
        void Leave(ENetPeer* peer);

    private:
        Host(ENetHost* host, uint32_t silenceEnds) : host_(host), silenceEnds_(silenceEnds) {}

        ENetHost* host_;
        uint32_t silenceEnds_; // milliseconds
        Limits limits_;
    };
}
